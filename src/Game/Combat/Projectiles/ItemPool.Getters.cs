using System.Numerics;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Combat;

public sealed partial class ItemPool
{
    /// <summary>An item for the ground, shown; null when it cannot be made.</summary>
    public T? Get<T>(int itemId) where T : Item => Shown((T?)Take(QueueOf(_pool, itemId), () => SpawnItem<OnGroundGoodsBehaviour>(itemId)));

    /// <summary>An item for a player's bag, still hidden.</summary>
    public T? BagGet<T>(int itemId) where T : Item => Take(QueueOf(_bagPool, itemId), () => SpawnItem<OnPlayerGoodsBehaviour>(itemId)) as T;

    /// <summary>A projectile by the path of its template, shown.</summary>
    public T? Get<T>(string modelURL) where T : ProjectileBase => Shown((T?)Take(QueueOf(_projectilePool, modelURL), () => SpawnProjectile(modelURL)));

    static T? Shown<T>(T? taken) where T : Component
    {
        taken?.SceneObject.Active = true;
        return taken;
    }

    static Queue<T> QueueOf<TKey, T>(Dictionary<TKey, Queue<T>> queues, TKey key) where TKey : notnull =>
        queues.TryGetValue(key, out var queue) ? queue : queues[key] = [];

    SceneObject? SpawnItem<TGoods>(int itemId) where TGoods : GoodsBehaviour => GoodsCreator.SpawnGoods<TGoods>(itemId, cachePos, Vector3.Zero, 1);

    static SceneObject? SpawnProjectile(string path)
    {
        var made = BattleHelper.CreateResourcePrefab(path);
        if (made == null) return null;
        made.Get<ProjectileBase>()?.TemplateOfPool = path;
        NetworkServer.Spawn(made);
        return made;
    }

    T? Take<T>(Queue<T> queue, Func<SceneObject?> spawn) where T : Component
    {
        // The pool outlives a battle, and its objects do not.
        while (queue.TryPeek(out var first) && !first.IsAlive()) queue.Dequeue();
        if (queue.Count <= 1) Fill(queue, onceCacheCount, spawn);
        return queue.TryDequeue(out var taken) ? taken : null;
    }

    void Fill<T>(Queue<T> queue, uint count, Func<SceneObject?> spawn) where T : Component
    {
        for (var i = 0; i < count && spawn() is { } made; i++)
        {
            made.Transform.SetParent(itemPoolRoot.IsAlive() ? itemPoolRoot : null);
            made.Active = false;
            if (made.Get<T>() is { } idle) Park(queue, idle);
        }
    }
}
