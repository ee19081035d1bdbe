using System.Linq.Expressions;
using System.Reflection;

namespace Tavrin.Scripting;

/// <summary>One way to use a member: the arguments it takes, and the call, which is compiled when it is first made.</summary>
sealed class Overload
{
    readonly Parameter[] arguments;
    readonly int first;
    readonly int required;
    readonly bool hasRest;
    readonly Func<Func<ScriptState, int>> compile;
    Func<ScriptState, int>? call;

    /// <param name="first">The place of the first argument on the stack.</param>
    Overload(Type? self, Parameter[] parameters, Func<Expression?, Expression[], Expression> body, int first = 1)
    {
        this.first = first;
        if (self != null) parameters = [new Parameter(self), .. parameters];
        arguments = [.. parameters.Where(parameter => !parameter.IsOut)];
        required = Array.FindLastIndex(arguments, argument => !argument.IsOptional && !argument.IsRest) + 1;
        hasRest = arguments is [.., { IsRest: true }];
        HasManyResults = parameters.Any(parameter => parameter.IsReference);
        compile = () => OverloadCompiler.Compile(parameters, first, isStruct: self is { IsValueType: true }, variables => self == null ? body(null, variables) : body(variables[0], variables[1..]));
    }

    /// <summary>Whether ref and out parameters follow the result.</summary>
    public bool HasManyResults { get; }

    public static Overload Of(MethodInfo method, Type owner) => new(
        method.IsStatic ? null : owner,
        Parameter.AllOf(method),
        (self, arguments) => Expression.Call(self, method, method.GetParameters().Select((parameter, i) => Parameter.Pass(arguments[i], parameter))));

    public static Overload Of(ConstructorInfo constructor) => new(
        null,
        Parameter.AllOf(constructor),
        (_, arguments) => Expression.New(constructor, arguments));

    /// <summary>A struct without arguments.</summary>
    public static Overload Empty(Type type) => new(null, [], (_, _) => Expression.Default(type));

    /// <summary>Takes what the type's own converter accepts, such as an enum's number.</summary>
    public static Overload Conversion(Type type) => new(null, [new Parameter(type)], (_, arguments) => arguments[0]);

    /// <summary>Gets a field or property. That of a static one is given the type's table, and passes over it.</summary>
    public static Overload Getter(MemberInfo member, Type owner, bool isStatic) => new(
        isStatic ? null : owner,
        [],
        (self, _) => Expression.MakeMemberAccess(self, member),
        isStatic ? 2 : 1);

    /// <inheritdoc cref="Getter"/>
    public static Overload Setter(MemberInfo member, Type owner, bool isStatic, Type type) => new(
        isStatic ? null : owner,
        [new Parameter(type)],
        (self, arguments) => Expression.Block(typeof(void), Expression.Assign(Expression.MakeMemberAccess(self, member), arguments[0])),
        isStatic ? 2 : 1);

    /// <param name="top">The place of the last argument on the stack.</param>
    public bool Accepts(ScriptState state, int top)
    {
        var count = top + 1 - first;
        if (count < required || (count > arguments.Length && !hasRest)) return false;
        for (var i = 0; i < count; i++)
        {
            if (!arguments[Math.Min(i, arguments.Length - 1)].Accepts(state, first + i)) return false;
        }
        return true;
    }

    /// <summary>How well accepted arguments fit; the best overload is called.</summary>
    public int Rate(ScriptState state, int top)
    {
        var count = top + 1 - first;
        var total = count == arguments.Length ? 1 : 0;
        for (var i = 0; i < count; i++) total += 2 * (int)arguments[Math.Min(i, arguments.Length - 1)].Rate(state, first + i);
        return total;
    }

    public int Call(ScriptState state) => (call ??= compile())(state);
}
