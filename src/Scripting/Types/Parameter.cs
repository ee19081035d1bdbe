using System.Linq.Expressions;
using System.Reflection;

namespace Tavrin.Scripting;

/// <summary>A parameter of a program member, as the scripts meet it.</summary>
sealed class Parameter
{
    readonly Converter converter;
    /// <summary>Of the single values that fill up a last array, "params"; null for other parameters.</summary>
    readonly Converter? element;

    public Parameter(Type type)
    {
        Type = type;
        converter = Converters.Get(type);
    }

    Parameter(ParameterInfo parameter) : this(GetCarried(parameter.ParameterType))
    {
        IsReference = parameter.ParameterType.IsByRef && !parameter.IsIn;
        IsOut = parameter.IsOut;
        IsOptional = parameter.HasDefaultValue;
        Default = parameter.HasDefaultValue ? parameter.DefaultValue : null;
        if (parameter.IsDefined(typeof(ParamArrayAttribute))) element = Converters.Get(Type.GetElementType()!);
    }

    public Type Type { get; }
    /// <summary>Comes back to the script as a result.</summary>
    public bool IsReference { get; }
    /// <summary>Is a result only.</summary>
    public bool IsOut { get; }
    /// <summary>May be left out or nil; then <see cref="Default"/> holds.</summary>
    public bool IsOptional { get; }
    public object? Default { get; }
    /// <summary>Takes all arguments that are left, or one array.</summary>
    public bool IsRest => element != null;

    public static Parameter[] AllOf(MethodBase method) => [.. method.GetParameters().Select(parameter => new Parameter(parameter))];

    /// <summary>Whether values of a type can cross the border. A span of letters travels as text.</summary>
    public static bool CanCarry(Type type) => GetCarried(type) is { IsByRefLike: false, IsPointer: false, IsFunctionPointer: false };

    /// <summary>The value as the program's member takes it.</summary>
    public static Expression Pass(Expression value, ParameterInfo parameter) =>
        parameter.ParameterType == typeof(ReadOnlySpan<char>) ? Expression.Convert(value, parameter.ParameterType) : value;

    public bool Accepts(ScriptState state, int index) =>
        IsOptional && Lua.TypeOf(state.Stack, index) == ELuaType.Nil || converter.Accepts(state, index) || element?.Accepts(state, index) == true;

    public EMatch Rate(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.Nil ? EMatch.Anything : (element ?? converter).Rate(state, index);

    static Type GetCarried(Type type)
    {
        if (type == typeof(ReadOnlySpan<char>)) return typeof(string);
        return type.IsByRef ? type.GetElementType()! : type;
    }
}
