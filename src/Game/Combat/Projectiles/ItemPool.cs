using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Combat;

/// <summary>The server's idle items and projectiles. They stay spawned, far below the map.</summary>
public sealed partial class ItemPool
{
    /// <summary>How many of each kind <see cref="PreLoad"/> makes.</summary>
    const uint grenadeCount = 10;
    const uint projectileCount = 10;
    const int NoOwner = -1;

    static ItemPool? instance;

    /// <summary>Items for the ground, by config id. They show themselves, and those for a bag don't.</summary>
    public readonly Dictionary<int, Queue<Item>> _pool = [];
    readonly Dictionary<int, Queue<Item>> _bagPool = [];
    /// <summary>By the path of their template.</summary>
    public readonly Dictionary<string, Queue<ProjectileBase>> _projectilePool = [];
    /// <summary>How many are made when one runs short.</summary>
    public uint onceCacheCount = 1;
    /// <summary>Where idle ones wait.</summary>
    public Vector3 cachePos = new(0, -10000, 0);
    public Transform? itemPoolRoot;

    static ItemPool() => Statics.OnReset(() => instance = null);

    public static ItemPool Instance => instance ??= new ItemPool();

    /// <summary>Makes grenades and projectiles ahead of their use.</summary>
    public void PreLoad(Transform root)
    {
        itemPoolRoot = root;
        foreach (var id in Configs.Grenade.Keys) Fill(QueueOf(_pool, id), grenadeCount, () => SpawnItem<OnGroundGoodsBehaviour>(id));
        foreach (var path in (string[])[Arrow.TemplatePath, Shrapnel.TemplatePath])
            Fill(QueueOf(_projectilePool, path), projectileCount, () => SpawnProjectile(path));
    }

    /// <summary>Takes an item back. It stays active.</summary>
    public void Release(Item item)
    {
        if (!_pool.TryGetValue(item.ItemId, out var queue))
        {
            Log.logError($"Vesktest not preload itemPool: {item.ItemId}");
            return;
        }
        item.ownerId = NoOwner;
        Park(queue, item);
    }

    /// <summary>Takes a projectile back, and hides it.</summary>
    public void Release(ProjectileBase projectile)
    {
        var path = projectile.TemplateOfPool;
        if (!_projectilePool.TryGetValue(path, out var queue))
        {
            Log.logError($"Vesktest not preload projectilePool: {path}");
            return;
        }
        projectile.SceneObject.Active = false;
        Park(queue, projectile);
    }

    /// <summary>Forgets all that is idle. The objects go with their battle.</summary>
    public void Dispose()
    {
        _pool.Clear();
        _bagPool.Clear();
        _projectilePool.Clear();
        itemPoolRoot = null;
    }

    void Park<T>(Queue<T> queue, T idle) where T : Component
    {
        idle.Transform.Position = cachePos;
        if (!queue.Contains(idle)) queue.Enqueue(idle);
    }
}
