using System.Linq.Expressions;
using System.Reflection;

namespace Tavrin.Scripting;

/// <summary>One way to use a member: the arguments it takes, and the call, which is compiled when it is first made.</summary>
sealed class Overload
{
    readonly Parameter[] arguments;
    readonly int required;
    readonly Func<Func<ScriptState, int>> compile;
    Func<ScriptState, int>? call;

    Overload(Type? self, Parameter[] parameters, Func<Expression?, Expression[], Expression> body)
    {
        if (self != null) parameters = [new Parameter(self), .. parameters];
        arguments = [.. parameters.Where(parameter => !parameter.IsOut)];
        required = Array.FindLastIndex(arguments, argument => !argument.IsOptional) + 1;
        HasManyResults = parameters.Any(parameter => parameter.IsReference);
        compile = () => OverloadCompiler.Compile(parameters, variables => self == null ? body(null, variables) : body(variables[0], variables[1..]));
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
        isStatic ? typeof(object) : owner,
        [],
        (self, _) => Expression.MakeMemberAccess(isStatic ? null : self, member));

    public static Overload Setter(MemberInfo member, Type owner, bool isStatic, Type type) => new(
        isStatic ? typeof(object) : owner,
        [new Parameter(type)],
        (self, arguments) => Expression.Block(typeof(void), Expression.Assign(Expression.MakeMemberAccess(isStatic ? null : self, member), arguments[0])));

    public bool Accepts(ScriptState state, int count)
    {
        if (count < required || count > arguments.Length) return false;
        for (var i = 0; i < count; i++)
        {
            if (!arguments[i].Accepts(state, i + 1)) return false;
        }
        return true;
    }

    /// <summary>How well accepted arguments fit; the best overload is called.</summary>
    public int Rate(ScriptState state, int count)
    {
        var total = count == arguments.Length ? 1 : 0;
        for (var i = 0; i < count; i++) total += 2 * (int)arguments[i].Rate(state, i + 1);
        return total;
    }

    public int Call(ScriptState state) => (call ??= compile())(state);
}
