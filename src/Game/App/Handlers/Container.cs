using System.Reflection;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Objects bound to types, mostly interfaces.</summary>
public sealed class Container
{
    readonly Dictionary<Type, object> dict = [];

    /// <summary>Binds a new object, unless there is one.</summary>
    public void Bind<T>() where T : class, new()
    {
        if (!dict.ContainsKey(typeof(T))) dict[typeof(T)] = new T();
    }

    /// <summary>Binds an object in place of an earlier one.</summary>
    public void Bind<T>(T obj) where T : class => dict[typeof(T)] = obj;

    public void UnBind<T>() => dict.Remove(typeof(T));

    public void Clear() => dict.Clear();

    /// <summary>Fills the marked fields whose types are bound, and leaves the others.</summary>
    public void Inject(object obj)
    {
        foreach (var field in Marked(obj))
            if (dict.TryGetValue(field.FieldType, out var bound)) field.SetValue(obj, bound);
    }

    /// <summary>Fills the marked fields of the bound objects from one another; a related type will do where the exact one is missing.</summary>
    public void Inject()
    {
        foreach (var obj in dict.Values)
        {
            foreach (var field in Marked(obj))
            {
                if (dict.GetValueOrDefault(field.FieldType) is not { } bound)
                    bound = dict.LastOrDefault(pair => pair.Key.IsAssignableTo(field.FieldType) || field.FieldType.IsInstanceOfType(pair.Value)).Value;
                if (bound != null) field.SetValue(obj, bound);
                else EngineLog.Info("Inject failed" + field.Name);
            }
        }
    }

    static IEnumerable<FieldInfo> Marked(object obj) =>
        obj.GetType().GetFields().Where(static field => field.IsDefined(typeof(InjectAttribute)));
}
