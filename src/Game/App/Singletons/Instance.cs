using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Holds the one object of a class that knows nothing of being single.</summary>
public static class Instance<T> where T : class, new()
{
    static T? instance;

    static Instance() => Statics.OnReset(() => instance = null);

    public static T GetInstance() => instance ??= new T();
}
