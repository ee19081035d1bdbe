/*
 * Keeps named values in one inner dictionary per value type. A read tries its own table, then
 * climbs the parents, and yields the caller's default where the chain ends. StateMachine sets the
 * parent when a machine becomes a state of another, so writes in the inner one shadow the outer
 * value without changing it.
 */
using System.Numerics;

namespace Tavrin.Ai;

/// <summary>Values by type and name: a float and an int of one name are two entries.</summary>
public sealed class Parameters
{
    readonly Dictionary<Type, object> args = [];

    /// <summary>Is asked for what this table lacks. It is never written.</summary>
    public Parameters? parentParameters { get; set; }

    public void Set<T>(string name, T value)
    {
        // Keyed by the static T, which keeps the cast below valid.
        if (!args.TryGetValue(typeof(T), out var table)) args[typeof(T)] = table = new Dictionary<string, T>();
        ((Dictionary<string, T>)table)[name] = value;
    }

    public T Get<T>(string name, T defaultValue)
    {
        // A stored 0 or false counts as found: with 0 here and 5 in the parent, GetFloat gives 0.
        if (args.GetValueOrDefault(typeof(T)) is Dictionary<string, T> table && table.TryGetValue(name, out var value)) return value;
        return parentParameters == null ? defaultValue : parentParameters.Get(name, defaultValue);
    }

    public void SetFloat(string name, float value) => Set(name, value);

    public float GetFloat(string name, float defaultValue = 0) => Get(name, defaultValue);

    public void SetInt(string name, int value) => Set(name, value);

    public int GetInt(string name, int defaultValue = 0) => Get(name, defaultValue);

    public void SetVector3(string name, Vector3 value) => Set(name, value);

    public Vector3 GetVector3(string name, Vector3 defaultValue = default) => Get(name, defaultValue);

    public void SetBool(string name, bool value) => Set(name, value);

    public bool GetBool(string name, bool defaultValue = false) => Get(name, defaultValue);
}
