using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Trigger volumes in the shape of the goods' models, made once for each config id and used again within a battle.</summary>
public sealed class GoodsColliderPool : Component
{
    static GoodsColliderPool? instance;

    readonly Dictionary<int, Queue<SceneObject>> colliderCache = [];
    bool battleIsOver;

    static GoodsColliderPool() => Statics.OnReset(() => instance = null);

    public static GoodsColliderPool Instance
    {
        get
        {
            if (instance.IsAlive()) return instance;
            var root = new SceneObject("goodsColliderPoolRoot");
            root.KeepAcrossScenes();
            return instance = root.Add<GoodsColliderPool>();
        }
    }

    /// <summary>Like <see cref="Put"/>, but makes no pool where the program is ending.</summary>
    public static void Return(int id, SceneObject obj)
    {
        if (instance.IsAlive()) instance.Put(id, obj);
    }

    /// <summary>A collider for the model that hangs below the goods, placed on them.</summary>
    public SceneObject Get(int goodsId, SceneObject goods)
    {
        if (!colliderCache.TryGetValue(goodsId, out var idle)) colliderCache[goodsId] = idle = [];
        var collider = idle.TryDequeue(out var kept) && kept.IsAlive() ? kept : AddCollider(goods);
        collider.SetParent(goods);
        collider.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        collider.Active = true;
        return collider;
    }

    /// <summary>Takes a collider back. Once the battle is over it stays with its goods, and goes with them.</summary>
    public void Put(int id, SceneObject obj)
    {
        if (battleIsOver || !obj.IsAlive() || !colliderCache.TryGetValue(id, out var idle)) return;
        obj.Active = false;
        obj.SetParent(SceneObject);
        idle.Enqueue(obj);
    }

    public void Clear()
    {
        Log.log("清空物品网格缓存");
        foreach (var idle in colliderCache.Values)
            while (idle.TryDequeue(out var collider)) CommonExtension.Destroy(collider);
    }

    public void MarkBattleBegin() => battleIsOver = false;

    public void MarkBattleOver() => battleIsOver = true;

    /// <summary>A box around each mesh, in the space of the goods, so that it fits however the next ones lie.</summary>
    static SceneObject AddCollider(SceneObject goods)
    {
        var collider = new SceneObject("pickCollider") { Layer = ELayer.GoodsTrigger };
        var place = goods.Transform;
        var (position, rotation, scale) = (place.LocalPosition, place.LocalRotation, place.LocalScale);
        // Bounds follow the world's axes: they are only tight while the goods do.
        place.Rotation = Quaternion.Identity;
        foreach (var renderer in goods.Get<GoodsBehaviour>()?.showObj?.GetAllInChildren<Renderer>(hidden: true) ?? [])
        {
            if (renderer is not (MeshRenderer or SkinnedMeshRenderer)) continue;
            var box = collider.Add<BoxCollider>();
            box.IsTrigger = true;
            box.Center = place.InverseTransformPoint(renderer.Bounds.Center);
            box.Size = renderer.Bounds.Size / place.WorldScale;
        }
        place.SetLocal(position, rotation, scale);
        return collider;
    }
}
