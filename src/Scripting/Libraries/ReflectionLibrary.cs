namespace Tavrin.Scripting;

/// <summary>The module "reflection": the way to types of the game that are not registered.</summary>
static class ReflectionLibrary
{
    public static readonly Dictionary<string, Func<ScriptState, int>> Functions = new()
    {
        ["find"] = state =>
        {
            var name = state.Read<string>(1);
            if (Find(state, name) is not { } type) throw new ScriptException($"The program has no type {name}.");
            state.PushType(type);
            return 1;
        },
    };

    /// <summary>Only the game's own types. That fences nothing in: scripts have "os", "io" and "ffi" as well.</summary>
    static Type? Find(ScriptState state, string name)
    {
        if (state.FindLazyType(name) is { } lazy) return lazy;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
            if (assembly.GetName().Name!.StartsWith("Tavrin.", StringComparison.Ordinal) && assembly.GetType(name) is { } type) return type;
        return null;
    }
}
