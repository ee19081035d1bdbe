using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>The services of the platform that the game runs on, by the names of their classes. The start adds what there is.</summary>
public static class PlatformClasses
{
    static readonly Dictionary<string, object> classes = [];

    static PlatformClasses() => Statics.OnReset(classes.Clear);

    public static void Add(string name, object platformClass) => classes[name] = platformClass;

    /// <summary>Null where the platform has none.</summary>
    public static T? Find<T>(string name) where T : class => classes.GetValueOrDefault(name) as T;
}
