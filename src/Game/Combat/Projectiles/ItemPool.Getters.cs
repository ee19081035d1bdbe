using System.Numerics;
using Tavrin.Battle;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Combat;

public sealed partial class ItemPool
{
    /// <summary>An item for the ground, shown; null when it cannot be made.</summary>
    public T? Get<T>(int itemId) where T : Item
    {
        var item = (T?)Take<OnGroundGoodsBehaviour>(itemId);
        if (item != null) item.SceneObject.Active = true;
        return item;
    }

    /// <summary>An item for a player's bag, still hidden.</summary>
    public T? BagGet<T>(int itemId) where T : Item => Take<OnPlayerGoodsBehaviour>(itemId) as T;

    /// <summary>A projectile by the path of its template, shown.</summary>
    public T? Get<T>(string modelURL) where T : ProjectileBase
    {
        if (!_projectilePool.TryGetValue(modelURL, out var queue)) _projectilePool[modelURL] = queue = [];
        var missing = queue.Count <= 1 ? onceCacheCount : 0;
        for (var i = 0; i < missing; i++)
        {
            if (BattleHelper.CreateResourcePrefab(modelURL) is not { } made) break;
            NetworkServer.Spawn(made);
            made.Transform.SetParent(itemPoolRoot);
            made.Transform.LocalPosition = cachePos;
            if (made.Get<ProjectileBase>() is { } projectile) queue.Enqueue(projectile);
            made.Active = false;
        }
        if (!queue.TryDequeue(out var taken)) return null;
        taken.SceneObject.Active = true;
        return (T)taken;
    }

    Item? Take<TGoods>(int itemId) where TGoods : GoodsBehaviour
    {
        if (!_pool.TryGetValue(itemId, out var queue)) _pool[itemId] = queue = [];
        var missing = queue.Count <= 1 ? onceCacheCount : 0;
        for (var i = 0; i < missing; i++)
        {
            if (GoodsCreator.SpawnGoods<TGoods>(itemId, cachePos, Vector3.Zero, 1) is not { } made) break;
            made.Transform.SetParent(itemPoolRoot);
            if (made.Get<Item>() is { } item) queue.Enqueue(item);
            made.Active = false;
        }
        return queue.TryDequeue(out var taken) ? taken : null;
    }
}
