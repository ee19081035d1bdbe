using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>A plain object of which the process has one, made at its first use.</summary>
public abstract class Singleton<T> : IDisposable where T : Singleton<T>, new()
{
    static T? instance;

    static Singleton() => Statics.OnReset(() => instance = null);

    public static T Instance => instance ??= new T();

    public virtual void Dispose() => GC.SuppressFinalize(this);
}
