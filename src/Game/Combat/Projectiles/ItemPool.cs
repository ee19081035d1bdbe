using System.Numerics;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Combat;

/// <summary>The server's idle items and projectiles, already known to all clients.</summary>
public sealed partial class ItemPool
{
    static ItemPool? instance;

    /// <summary>By config id.</summary>
    public readonly Dictionary<int, Queue<Item>> _pool = [];
    /// <summary>By the path of their template.</summary>
    public readonly Dictionary<string, Queue<ProjectileBase>> _projectilePool = [];
    /// <summary>How many are made when one runs short.</summary>
    public uint onceCacheCount = 1;
    /// <summary>Where idle ones wait.</summary>
    public Vector3 cachePos = new(0, -10000, 0);
    public Transform? itemPoolRoot;

    static ItemPool() => Statics.OnReset(() => instance = null);

    public static ItemPool Instance => instance ??= new ItemPool();
}
