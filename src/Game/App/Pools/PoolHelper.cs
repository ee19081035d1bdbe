using System.Collections;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// Scene objects that are used again and again: effects, models, marks. Load one by the path of its template, and
/// recycle it under the same path.
/// </summary>
public static partial class PoolHelper
{
    public const string sign = "sign_";

    /// <summary>The signs of templates by their names, in the order of their first use.</summary>
    static readonly Dictionary<string, string> signList = [];
    /// <summary>Hidden; idle objects hang below it.</summary>
    static SceneObject? tempRecyleRoot;

    static PoolHelper() => Statics.OnReset(() =>
    {
        signList.Clear();
        tempRecyleRoot = null;
        autoRecyleList.Clear();
        autoRecyleTimerIsRun = false;
    });

    /// <summary>Call it before anything is recycled.</summary>
    public static void InitPoolHelper()
    {
        if (tempRecyleRoot.IsAlive()) return;
        tempRecyleRoot = new SceneObject(nameof(tempRecyleRoot)) { Active = false };
        tempRecyleRoot.KeepAcrossScenes();
    }

    /// <summary>An idle or new object, shown below <paramref name="parent"/>; null when there is no such template, or the parent is destroyed.</summary>
    /// <param name="loadFromResources">The template is built into the program.</param>
    public static SceneObject? LoadPrefabFromPool(string name, Transform? parent = null, bool loadFromResources = false)
    {
        if (parent is { IsDestroyed: true }) return null;
        var obj = TakeIdle(name) ?? (loadFromResources ? ResHelper.LoadBuiltIn(name) : ResHelper.LoadGameObject(name, parent));
        if (obj == null) return null;
        obj.Transform.SetParent(parent);
        obj.Active = true;
        return obj;
    }

    /// <summary>
    /// Gives an idle object at once, still hidden and without a parent: the caller shows and places it. Otherwise a new
    /// one comes later, below <paramref name="parent"/>, or null when there is no such template or the parent is destroyed.
    /// </summary>
    public static void LoadPrefabFromPoolAsync(string name, CallBack<SceneObject?> callBack, Transform? parent = null)
    {
        if (parent is { IsDestroyed: true }) callBack(null);
        else if (TakeIdle(name) is { } idle) callBack(idle);
        else ResHelper.LoadGameObjectAsync(name, parent, callBack);
    }

    /// <summary>The same as <see cref="LoadPrefabFromPool"/> for objects that the caller makes himself.</summary>
    public static SceneObject? LoadPrefabFromPoolByCreateFunc(string tagName, CallBackR<SceneObject?> createFunc, Transform? parent = null)
    {
        if (parent is { IsDestroyed: true }) return null;
        var obj = TakeIdle(tagName) ?? createFunc();
        if (obj == null) return null;
        if (parent != null) obj.Transform.SetParent(parent);
        obj.Active = true;
        return obj;
    }

    /// <summary>Fills a pool up to a number of objects.</summary>
    public static void PreloadPrefabToPool(string name, int count)
    {
        var missing = count - Pool.getOrCreateContainer(Sign(name)).Count;
        for (var i = 0; i < missing; i++) RecylePrefabToPool(name, ResHelper.LoadGameObject(name));
    }

    /// <summary>Hides an object and keeps it for the next load. One that is idle already stays as it is.</summary>
    public static void RecylePrefabToPool(string name, SceneObject? obj, Transform? recyleRoot = null)
    {
        if (!obj.IsAlive() || Pool.IsIdle(obj)) return;
        var root = recyleRoot ?? tempRecyleRoot?.Transform;
        if (!root.IsAlive()) return;
        CancelAutoRecyle(obj);
        obj.Active = false;
        obj.Transform.SetParent(root);
        Pool.Recover(signList.GetValueOrDefault(name) ?? sign + name, obj, Destroy);
    }

    /// <summary>Ends the pool of a template and destroys what is idle there.</summary>
    public static void ClearPrefabPool(string name) => Pool.ClearBySign(sign + name, Destroy);

    /// <summary>Ends the pools of all templates.</summary>
    public static void ClearAllPrefab()
    {
        Log.log("清除销毁所有预制对象");
        var clearList = new List<object>();
        foreach (var pool in signList.Values)
        {
            Log.log("清空prefab", pool);
            Pool.ClearBySign(pool, clearList);
        }
        signList.Clear();
        foreach (var item in clearList) Destroy(item);
    }

    /// <summary>Destroys many objects, 20 a second.</summary>
    public static IEnumerator clearPrefabsAsync(List<object> clearList)
    {
        for (var i = 0; i < clearList.Count; i++)
        {
            Destroy(clearList[i]);
            if (i % 20 == 19) yield return EngineConstant.wait1s;
        }
    }

    /// <summary>A plain object from the pool of a tag, or a new one. <see cref="ClassPoolHelper"/> takes it back.</summary>
    public static T? GetClassInsByCreateFunc<T>(string tag, CallBackR<T?> createFunc) where T : class => Pool.GetItemByCreateFunc(sign + tag, createFunc);

    /// <summary>It leaves the root that outlives all scenes, and ends with its scene as a new one does.</summary>
    static SceneObject? TakeIdle(string name)
    {
        var idle = Pool.GetItem<SceneObject>(Sign(name));
        idle?.MoveTo(Scenes.Active);
        return idle;
    }

    static string Sign(string name)
    {
        if (!signList.TryGetValue(name, out var full)) signList[name] = full = sign + name;
        return full;
    }

    static void Destroy(object item)
    {
        if (item is SceneObject obj && obj.IsAlive()) obj.Destroy();
    }
}
