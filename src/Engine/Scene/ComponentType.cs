using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tavrin.Engine;

/// <summary>What the engine knows of a component class: its name, values and callbacks.</summary>
public sealed class ComponentType
{
    static readonly Dictionary<Type, ComponentType> byType = [];
    static readonly Dictionary<string, ComponentType> byName = [];

    ECallbacks? callbacks;
    readonly Func<Component>? create;
    readonly Func<SavedField[]>? listFields;
    readonly Action<Component, Component>? copy;

    ComponentType(Type type, Func<Component>? create, Func<SavedField[]>? listFields, Action<Component, Component>? copy)
    {
        Type = type;
        this.create = create;
        this.listFields = listFields;
        this.copy = copy;
    }

    public Type Type { get; }
    public string Name => Type.Name;
    public IReadOnlyList<SavedField> Fields => field ??= listFields?.Invoke() ?? [];
    internal ECallbacks Callbacks => callbacks ??= FindCallbacks(Type);

    /// <summary>Called by generated code, once for each component class of an assembly.</summary>
    public static void Register<T>(Func<SavedField[]> fields, Action<Component, Component> copy) where T : Component, new()
    {
        lock (byType)
        {
            var type = new ComponentType(typeof(T), static () => new T(), fields, copy);
            byType[typeof(T)] = type;
            if (!byName.TryAdd(type.Name, type))
                EngineLog.Error($"Two components are named {type.Name}: {byName[type.Name].Type.FullName} and {typeof(T).FullName}.");
        }
    }

    /// <summary>Makes the components of an assembly known by name, even if none of them was used yet.</summary>
    public static void RegisterAll(Assembly assembly) => RuntimeHelpers.RunModuleConstructor(assembly.ManifestModule.ModuleHandle);

    public static ComponentType? Find(string name)
    {
        lock (byType) return byName.GetValueOrDefault(name);
    }

    public static ComponentType Of(Type type)
    {
        lock (byType)
        {
            if (!byType.TryGetValue(type, out var found)) byType[type] = found = new ComponentType(type, null, null, null);
            return found;
        }
    }

    public SavedField? FindField(string name)
    {
        foreach (var field in Fields)
            if (field.Name == name) return field;
        return null;
    }

    internal Component Create() =>
        create?.Invoke()
            ?? throw new InvalidOperationException($"{Type.FullName} is not registered as a component: it is abstract, generic, or hidden from its assembly.");

    /// <summary>Copies the saved values. What points into the copied tree points at the copies afterwards.</summary>
    internal void Copy(Component from, Component to) => copy?.Invoke(from, to);

    static ECallbacks FindCallbacks(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var found = ECallbacks.None;
        foreach (var callback in Enum.GetValues<ECallbacks>())
            for (var t = type; t != typeof(Component) && t != null; t = t.BaseType)
                foreach (var method in t.GetMember($"On{callback}", MemberTypes.Method, own))
                    if (((MethodInfo)method).GetBaseDefinition().DeclaringType == typeof(Component)) found |= callback;
        return found;
    }
}
