using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>
/// How a client shows goods. The server names the class in <c>Item.GoodsBehaviorType</c>, so the names of its
/// subclasses travel. This base can load the item's model and give it a pick collider.
/// </summary>
public abstract class GoodsBehaviour : Component
{
    /// <summary>How far above or below the player goods can be taken, in metres.</summary>
    public const float BaseCheckHigh = 2;

    const float DefaultReachMetres = 0.9f;

    /// <summary>Clothes and grenades are modelled as they are worn and held, and tipped over to lie.</summary>
    static readonly Quaternion Tipped = Maths.Euler(new Vector3(-90, 0, 0));

    /// <summary>The config id of the item.</summary>
    public int Id;
    public ItemType Type;

    SceneObject? colliderObj;

    static GoodsBehaviour() => Statics.OnReset(() => BaseCheckDistace = DefaultReachMetres);

    /// <summary>How far along the ground goods can be taken, in metres. Goods copy it when they are made.</summary>
    public static float BaseCheckDistace { get; set; } = DefaultReachMetres;

    /// <summary>The model; null while it loads, and for goods that show none.</summary>
    public SceneObject? showObj => Model.Shown;

    /// <summary>Called once, with the next model that is loaded.</summary>
    public CallBack<SceneObject>? onDisplayLoaded { get; set; }

    protected bool hasDestory { get; private set; }

    PooledModel Model => field ??= new PooledModel(Transform, OnGameobjectLoaded);

    /// <summary>The display class of a name from the wire; null for any other name.</summary>
    public static ComponentType? FindClass(string? name) =>
        name != null && ComponentType.Find(name) is { } found && found.Type.IsSubclassOf(typeof(GoodsBehaviour)) ? found : null;

    /// <summary>Gives an object back to its pool.</summary>
    public static void RecyleObj(string url, SceneObject? obj)
    {
        if (url.Length > 0) PoolHelper.RecylePrefabToPool(url, obj);
    }

    /// <summary>Begins to show an item.</summary>
    public void Create(int id, ItemType type)
    {
        Id = id;
        Type = type;
        OnInit();
        OnDisplay(id);
    }

    /// <summary>Gives back all that it shows, and goes. Unlike <c>Destroy</c> this works on goods that were never active.</summary>
    public void Remove()
    {
        End();
        DestroyNow();
    }

    public SceneObject? GetShowObj() => showObj;

    /// <summary>The host's player is too far away to see the goods.</summary>
    public virtual void HostRecyleModelToPool() => recyleItemShowObj();

    /// <summary>The host's player sees the goods again.</summary>
    public virtual void HostShowModel() => loadItemShowObj();

    /// <summary>No display needs it: a client's goods come and go with their object, and a host's by the two calls above.</summary>
    public virtual void ShowOrRecyle(bool flag) { }

    protected virtual void OnInit() { }

    protected virtual void OnDisplay(int id) { }

    /// <summary>The model hangs below the goods now.</summary>
    protected virtual void OnGameobjectLoaded(SceneObject model)
    {
        model.Layer = ELayer.Goods;
        if (Type is ItemType.Clothes or ItemType.Grenade) model.Transform.LocalRotation = Tipped;
        colliderObj ??= GoodsColliderPool.Instance.Get(Id, SceneObject);
        var loaded = onDisplayLoaded;
        onDisplayLoaded = null;
        loaded?.Invoke(model);
    }

    /// <summary>The display is replaced or destroyed; once.</summary>
    protected virtual void OnRemoved() => HostRecyleModelToPool();

    protected sealed override void OnDestroyed() => End();

    protected void setModelUrl() => Model.Url = ItemConfigUtils.GetItemConfigModelUrl(Id) ?? "";

    protected void loadItemShowObj()
    {
        if (!hasDestory) Model.Show();
    }

    void recyleItemShowObj()
    {
        // The same models are held and worn, where they must be as they were made.
        if (showObj is { } model && model.IsAlive())
        {
            if (Type is ItemType.Weapon or ItemType.WeaponSlot) model.SetRenderVisible(true);
            model.SetLayerOfAll(ELayer.Default);
            model.SwitchShadow(true);
            model.Transform.LocalScale = Vector3.One;
        }
        Model.Return();
        if (colliderObj != null) GoodsColliderPool.Return(Id, colliderObj);
        colliderObj = null;
    }

    void End()
    {
        if (hasDestory) return;
        hasDestory = true;
        OnRemoved();
    }
}
