using System.Reflection;

namespace Tavrin.Scripting;

/// <summary>
/// Finds members for the scripts: those of the type itself, which include its constructors as New, or those of its
/// objects. Border.lua asks once for each name.
/// </summary>
sealed class TypeMembers(Type type, bool ofType)
{
    readonly BindingFlags flags = BindingFlags.Public | (ofType ? BindingFlags.Static | BindingFlags.FlattenHierarchy : BindingFlags.Instance);

    /// <summary>Gives a member's kind, then its function, its getter and setter, or its value.</summary>
    public int Find(ScriptState state)
    {
        var name = Lua.TypeOf(state.Stack, 1) == ELuaType.String ? Lua.GetText(state.Stack, 1) : "";
        if (ofType && name == "New")
        {
            state.Push("one");
            state.PushProgramFunction(GetConstructor());
            return 2;
        }
        var members = type.GetMember(name, flags);
        return members.FirstOrDefault() switch
        {
            MethodInfo => PushMethod(state, name, members),
            FieldInfo { IsLiteral: true } field when field.FieldType != typeof(bool) => PushConstant(state, field),
            FieldInfo field => PushAccess(state, field, field.FieldType, canRead: true, canWrite: !field.IsInitOnly && !field.IsLiteral),
            PropertyInfo property => PushAccess(state, property, property.PropertyType,
                property.GetMethod is { IsPublic: true }, property.SetMethod is { IsPublic: true } && !IsInitOnly(property)),
            _ => throw Missing(state),
        };
    }

    /// <summary>A method by its name; null when scripts cannot call any of that name.</summary>
    public MemberCall? FindMethod(string name) => FindMethod(name, type.GetMember(name, MemberTypes.Method, flags));

    Func<ScriptState, int> GetConstructor()
    {
        if (type.IsSubclassOf(typeof(Delegate))) return ((IDelegateConverter)Converters.Get(type)).Construct;
        var overloads = type.IsAbstract ? [] : type.GetConstructors().Where(CanCall).Select(Overload.Of).ToList();
        if (type.IsEnum) overloads.Add(Overload.Conversion(type));
        else if (type.IsValueType) overloads.Add(Overload.Empty(type));
        return new MemberCall($"ctor method: {TypeNames.Of(type)}.New", hasSelf: false, [.. overloads]).Run;
    }

    int PushMethod(ScriptState state, string name, MemberInfo[] members)
    {
        var method = FindMethod(name, members) ?? throw Missing(state);
        state.Push(method.HasManyResults ? "several" : "one");
        state.PushProgramFunction(method.Run);
        return 2;
    }

    static int PushConstant(ScriptState state, FieldInfo field)
    {
        state.Push("constant");
        state.Push(field.GetValue(null));
        return 2;
    }

    int PushAccess(ScriptState state, MemberInfo member, Type valueType, bool canRead, bool canWrite)
    {
        var name = $"{TypeNames.Of(type)}.{member.Name}";
        state.Push("access");
        state.PushProgramFunction(canRead
            ? new MemberCall($"read {name}", hasSelf: true, [Overload.Getter(member, type, ofType)]).Run
            : _ => throw new ScriptException($"{name} cannot be read"));
        state.PushProgramFunction(canWrite
            ? new MemberCall($"set {name}", hasSelf: true, [Overload.Setter(member, type, ofType, valueType)]).Run
            : _ => throw new ScriptException($"{name} cannot be set"));
        return 3;
    }

    MemberCall? FindMethod(string name, MemberInfo[] members)
    {
        var overloads = members.OfType<MethodInfo>().Where(CanCall).OrderBy(CountCallbackArguments).Select(method => Overload.Of(method, type)).ToArray();
        return overloads.Length == 0 ? null : new MemberCall($"method: {TypeNames.Of(type)}.{name}", hasSelf: !ofType, overloads);
    }

    /// <summary>A plain script function fits callbacks of any shape. Of overloads that differ in nothing else it takes the plainest.</summary>
    static int CountCallbackArguments(MethodInfo method) => method.GetParameters()
        .Where(parameter => parameter.ParameterType.IsSubclassOf(typeof(MulticastDelegate)))
        .Sum(parameter => parameter.ParameterType.GetMethod("Invoke")!.GetParameters().Length);

    ScriptException Missing(ScriptState state) =>
        new($"{TypeNames.Of(type)} has no member {(Lua.TypeOf(state.Stack, 1) == ELuaType.String ? Lua.GetText(state.Stack, 1) : state.Describe(1))}");

    /// <summary>Generic methods and such that take spans or pointers stay in the program.</summary>
    static bool CanCall(MethodBase method) => !method.ContainsGenericParameters
        && method.GetParameters().All(parameter => Parameter.CanCarry(parameter.ParameterType))
        && method is not MethodInfo { ReturnType: { IsByRef: true } or { IsByRefLike: true } or { IsPointer: true } };

    static bool IsInitOnly(PropertyInfo property) =>
        property.SetMethod!.ReturnParameter.GetRequiredCustomModifiers().Any(modifier => modifier.Name == "IsExternalInit");
}
