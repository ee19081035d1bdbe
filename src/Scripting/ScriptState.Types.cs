using System.Collections.ObjectModel;

namespace Tavrin.Scripting;

/// <summary>The program types that the scripts see.</summary>
public sealed partial class ScriptState
{
    static readonly (string Event, string Method)[] operators =
    [
        ("__add", "op_Addition"), ("__sub", "op_Subtraction"), ("__mul", "op_Multiply"), ("__div", "op_Division"),
        ("__mod", "op_Modulus"), ("__unm", "op_UnaryNegation"), ("__lt", "op_LessThan"), ("__le", "op_LessThanOrEqual"),
    ];

    /// <summary>The language's own types are visible in every machine.</summary>
    readonly HashSet<Type> visible =
    [
        typeof(object), typeof(Array), typeof(List<>), typeof(List<>.Enumerator), typeof(KeyValuePair<,>), typeof(ReadOnlyCollection<>),
        typeof(Dictionary<,>), typeof(Dictionary<,>.Enumerator), typeof(Dictionary<,>.KeyCollection), typeof(Dictionary<,>.ValueCollection),
    ];

    readonly Dictionary<Type, int> metatables = [];
    readonly Dictionary<nint, Type> typeByTable = [];

    readonly Dictionary<Type, int> tableByType = [];
    readonly Dictionary<string, Type> lazyTypes = [];

    /// <summary>
    /// Makes a type visible to the scripts: its public members, and its constructors under the name New. It becomes a
    /// global table or, with a module such as "TcpSocket" or "A.B", a field there. Nothing is compiled before its
    /// first use. An open generic type shows the objects of all its forms.
    /// </summary>
    public void Register(Type type, string module = "")
    {
        Show(type);
        if (!type.IsGenericTypeDefinition) OpenType(type, module == "" ? TypeNames.Of(type) : $"{module}.{TypeNames.Of(type)}");
    }

    /// <summary>Makes a type visible when a script first requires it by its full name, which gives its table.</summary>
    public void RegisterLazily(Type type) => lazyTypes[type.FullName!] = type;

    /// <summary>A type that waits for its first <c>require</c>.</summary>
    internal Type? FindLazyType(string name) => lazyTypes.GetValueOrDefault(name);

    /// <summary>Pushes a type's table, whether the type is registered or not.</summary>
    internal void PushType(Type type)
    {
        if (!tableByType.TryGetValue(type, out var table))
        {
            Show(type);
            table = OpenType(type, null);
        }
        Lua.RawGet(Stack, Lua.Registry, table);
    }

    int OpenType(Type type, string? path)
    {
        using var top = Begin();
        PushHelper(EHelper.OpenType);
        Push(path);
        PushProgramFunction(new TypeMembers(type, ofType: true).Find);
        Call(top, results: 1);
        typeByTable[Lua.ToPointer(Stack, -1)] = type;
        return tableByType[type] = Lua.Ref(Stack, Lua.Registry);
    }

    /// <summary>Objects that scripts hold already show the new members too.</summary>
    void Show(Type type)
    {
        if (!visible.Add(type)) return;
        foreach (var known in metatables.Keys)
            if (known.IsAssignableTo(type)) metatables.Remove(known);
        DescribeAgain(type);
    }

    internal Type? FindType(nint table) => typeByTable.GetValueOrDefault(table);

    /// <summary>What an object shows of itself: the members of its nearest registered class.</summary>
    internal int GetMetatable(Type type)
    {
        if (metatables.TryGetValue(type, out var metatable)) return metatable;
        return metatables[type] = IsVisible(type) ? MakeMetatable(type) : GetMetatable(type.BaseType ?? typeof(object));
    }

    /// <summary>Callbacks always are: a script can call what it is given.</summary>
    bool IsVisible(Type type) =>
        visible.Contains(type) || type.IsSubclassOf(typeof(MulticastDelegate)) || type.IsGenericType && visible.Contains(type.GetGenericTypeDefinition());

    int MakeMetatable(Type type)
    {
        using var top = Begin();
        PushHelper(EHelper.Describe);
        PushProgramFunction(new TypeMembers(type, ofType: false).Find);
        // A plain value lies in its userdata, so its end concerns nobody.
        if (Converters.Get(type) is IValueConverter) Lua.PushNil(Stack);
        else PushProgramFunction(ReleaseObject);
        Lua.NewTable(Stack);
        AddEvent("__tostring", PushText);
        if (type.IsValueType) AddEvent("__eq", AreEqual);
        if (type.IsSubclassOf(typeof(Delegate))) AddEvent("__call", new TypeMembers(type, ofType: false).FindMethod("Invoke")!.Run);
        var members = new TypeMembers(type, ofType: true);
        foreach (var (name, method) in operators)
        {
            if (members.FindMethod(method) is { } call) AddEvent(name, call.Run);
        }
        Call(top, results: 1);
        return Lua.Ref(Stack, Lua.Registry);

        void AddEvent(string name, Func<ScriptState, int> run)
        {
            Push(name);
            PushProgramFunction(run);
            Lua.RawSet(Stack, -3);
        }
    }

    static int PushText(ScriptState state)
    {
        state.Push(AnyConverter.ReadObject(state, 1)?.ToString());
        return 1;
    }

    static int AreEqual(ScriptState state)
    {
        state.Push(Equals(AnyConverter.ReadObject(state, 1), AnyConverter.ReadObject(state, 2)));
        return 1;
    }
}
