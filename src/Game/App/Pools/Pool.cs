using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// Idle objects of any kind, by a sign; what came last goes first. A pool begins with the first request for its sign;
/// before that nothing is kept.
/// </summary>
public static class Pool
{
    static readonly Dictionary<string, Stack<object>> poolDict = [];
    /// <summary>Everything that lies in a pool, so that nothing gets in twice.</summary>
    static readonly HashSet<object> idle = new(ReferenceEqualityComparer.Instance);

    static Pool() => Statics.OnReset(() =>
    {
        poolDict.Clear();
        idle.Clear();
    });

    public static Stack<object>? GetPoolBySign(string sign) => poolDict.GetValueOrDefault(sign);

    public static Stack<object> getOrCreateContainer(string sign) =>
        GetPoolBySign(sign) ?? (poolDict[sign] = new Stack<object>());

    /// <summary>Whether an object lies in a pool.</summary>
    public static bool IsIdle(object item) => idle.Contains(item);

    /// <summary>The object that came last; null when there is none, or when it is no <typeparamref name="T"/>.</summary>
    public static T? GetItem<T>(string sign) where T : class
    {
        var pool = getOrCreateContainer(sign);
        while (pool.TryPop(out var item))
        {
            idle.Remove(item);
            if (item is not SceneObject { IsDestroyed: true } and not SceneObject { IsDoomed: true }) return item as T;
        }
        return null;
    }

    public static T? GetItemByCreateFunc<T>(string sign, CallBackR<T?> createFunc) where T : class => GetItem<T>(sign) ?? createFunc();

    public static T GetItemByClass<T>(string sign) where T : class, new() => GetItem<T>(sign) ?? new T();

    /// <summary>Gives an idle object at once. Without one, <paramref name="createFunc"/> has to deliver later.</summary>
    public static void GetItemByCreateFuncAsync<T>(string sign, CallBack createFunc, CallBack<T> returnFunc) where T : class
    {
        if (GetItem<T>(sign) is { } item) returnFunc(item);
        else createFunc();
    }

    /// <summary>Puts an object back, once. Where the sign has no pool, <paramref name="recoverFailedFunc"/> gets it.</summary>
    public static void Recover(string sign, object? item, CallBack<object>? recoverFailedFunc = null)
    {
        if (item == null) return;
        if (GetPoolBySign(sign) is not { } pool) recoverFailedFunc?.Invoke(item);
        else if (idle.Add(item)) pool.Push(item);
    }

    /// <summary>Ends a pool and adds what was in it to a list, the latest first.</summary>
    public static void ClearBySign(string sign, List<object> clearList) => ClearBySign(sign, clearList.Add);

    /// <summary>Ends a pool and hands over what was in it, the latest first.</summary>
    public static void ClearBySign(string sign, CallBack<object>? clearFunc)
    {
        if (!poolDict.Remove(sign, out var pool)) return;
        foreach (var item in pool)
        {
            idle.Remove(item);
            clearFunc?.Invoke(item);
        }
    }
}
