using System.Linq.Expressions;
using System.Runtime.CompilerServices;

namespace Tavrin.Scripting;

/// <summary>
/// Turns a use of a member into one piece of code: it reads the arguments from the stack, calls, and pushes the result
/// and whatever came back through ref and out parameters.
/// </summary>
static class OverloadCompiler
{
    static readonly ParameterExpression state = Expression.Parameter(typeof(ScriptState), "state");

    /// <param name="first">The place of the first argument on the stack.</param>
    /// <param name="isStruct">The first parameter is a struct whose member is used, which may change it.</param>
    public static Func<ScriptState, int> Compile(Parameter[] parameters, int first, bool isStruct, Func<Expression[], Expression> call)
    {
        var variables = parameters.Select(parameter => Expression.Variable(parameter.Type)).ToArray();
        var steps = new List<Expression>();
        var index = first;
        for (var i = 0; i < parameters.Length; i++)
        {
            if (!parameters[i].IsOut) steps.Add(Expression.Assign(variables[i], Read(parameters[i], index++)));
        }

        var results = 0;
        var value = call(variables);
        if (value.Type == typeof(void))
        {
            steps.Add(value);
        }
        else
        {
            var result = Expression.Variable(value.Type);
            variables = [.. variables, result];
            steps.Add(Expression.Assign(result, value));
            steps.Add(Push(result));
            results++;
        }

        for (var i = 0; i < parameters.Length; i++)
        {
            if (!parameters[i].IsReference) continue;
            steps.Add(Push(variables[i]));
            results++;
        }

        if (isStruct) steps.Add(Use(nameof(Replace), parameters[0].Type, Expression.Constant(1), variables[0]));

        steps.Add(Expression.Constant(results));
        return Expression.Lambda<Func<ScriptState, int>>(Expression.Block(variables, steps), state).Compile();
    }

    static Expression Read(Parameter parameter, int index)
    {
        var place = Expression.Constant(index);
        if (parameter.IsRest) return Expression.Call(typeof(OverloadCompiler), nameof(ReadRest), [parameter.Type.GetElementType()!], state, place);
        var given = Use(nameof(Read), parameter.Type, place);
        if (!parameter.IsOptional) return given;
        var missing = Expression.Call(typeof(Lua), nameof(Lua.IsMissing), null, Expression.Property(state, nameof(ScriptState.Stack)), place);
        Expression standard = parameter.Default == null
            ? Expression.Default(parameter.Type)
            : Expression.Convert(Expression.Constant(parameter.Default), parameter.Type);
        return Expression.Condition(missing, standard, given);
    }

    static T[] ReadRest<T>(ScriptState state, int index)
    {
        var count = Lua.GetTop(state.Stack) + 1 - index;
        if (count == 1 && state.GetObject(index) is T[] all) return all;
        var rest = new T[Math.Max(0, count)];
        for (var i = 0; i < rest.Length; i++) rest[i] = Converter<T>.Instance.Read(state, index + i);
        return rest;
    }

    static MethodCallExpression Push(Expression value) => Use(nameof(Push), value.Type, value);

    static MethodCallExpression Use(string method, Type type, params Expression[] arguments) =>
        Expression.Call(typeof(OverloadCompiler), method, [type], [state, .. arguments]);

    // The converters' own code stays out of the compiled calls, which would take several times as long to compile.

    [MethodImpl(MethodImplOptions.NoInlining)]
    static T Read<T>(ScriptState state, int index) => Converter<T>.Instance.Read(state, index);

    [MethodImpl(MethodImplOptions.NoInlining)]
    static void Push<T>(ScriptState state, T value) => Converter<T>.Instance.Push(state, value);

    [MethodImpl(MethodImplOptions.NoInlining)]
    static void Replace<T>(ScriptState state, int index, T value) => Converter<T>.Instance.Replace(state, index, value);
}
