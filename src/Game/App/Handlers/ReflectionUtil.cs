using System.Reflection;

namespace Tavrin.App;

/// <summary>Makes objects of classes that are known by name only.</summary>
public static class ReflectionUtil
{
    static readonly Dictionary<Assembly, Dictionary<string, Type>> byName = [];

    public static T? Create<T>(params object?[] args) => Create<T>(typeof(T), args);

    public static T? Create<T>(Type type, params object?[] args) => (T?)Activator.CreateInstance(type, args);

    /// <summary>
    /// Makes an object of a class named "Some.Name" or "Some.Name,Module"; null when there is none. Where no class has
    /// the whole name, one with its last part will do.
    /// </summary>
    public static T? Create<T>(string typeDef, params object?[] args) => Find(typeDef) is { } type ? Create<T>(type, args) : default;

    static Type? Find(string typeDef)
    {
        var parts = typeDef.Split(',');
        var assembly = parts.Length == 1
            ? typeof(ReflectionUtil).Assembly
            : AppDomain.CurrentDomain.GetAssemblies().FirstOrDefault(a => a.GetName().Name == parts[1].Trim());
        if (assembly == null) return null;
        if (!byName.TryGetValue(assembly, out var types))
        {
            byName[assembly] = types = [];
            foreach (var type in assembly.GetTypes())
                if (type is { IsNested: false, IsAbstract: false }) types[type.Name] = type;
        }
        return assembly.GetType(parts[0]) ?? types.GetValueOrDefault(parts[0][(parts[0].LastIndexOf('.') + 1)..]);
    }
}
