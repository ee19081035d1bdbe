using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Items;

// On a host the calls arrive a frame late, on the server's own object. There they leave its owner alone, and its place
// too if it has changed hands since: they would free an item that was just taken.
public partial class Item
{
    const int PickedUpText = 295;

    IPickDropGirdHandler? pickDropGirdHandler;

    /// <summary>Client: somebody has taken the item.</summary>
    public event CallBack? ClientPicked;

    /// <summary>Client: what the player calls it, in the language that he has chosen last.</summary>
    public new string Name => NameOf(ItemId);

    /// <summary>Client: what shows it.</summary>
    public GoodsBehaviour? ClientBehaviour { get; private set; }

    public virtual Type? ClientBehaviourType => ClientBehaviour?.GetType() ?? GoodsBehaviour.FindClass(GoodsBehaviorType)?.Type;

    /// <summary>Client: keeps the item's entry among the goods near the player. Null where it is never listed.</summary>
    public IPickDropGirdHandler? PickDropHandler => pickDropGirdHandler;

    /// <summary>Client: the player at this machine has it.</summary>
    public bool IsHeldByLocalPlayer => CharacterManager.GetLocalCharacter() is { IsLocalPlayer: true } player && player.NetId == ownerId;

    public override void onClientInit()
    {
        base.onClientInit();
        pickDropGirdHandler = Get<IPickDropGirdHandler>() ?? PickDropHandlerCreator.GetPickDropHandler(SceneObject);
    }

    public override void onClientClear()
    {
        base.onClientClear();
        RemoveDisplay();
    }

    /// <summary>Client: he has parted with it so shortly ago that he hardly wants it back.</summary>
    public bool IsJustLaidDownByLocalPlayer =>
        ownerId == Nobody && Time.Now < freeSince + ItemSyncComp.NoAutoPickupMilliseconds / 1000f && CharacterManager.GetLocalCharacter()?.NetId == throwId;

    /// <summary>The host's client has heard that the item was taken.</summary>
    public virtual void OnHostItemPicked() { }

    /// <summary>Client: it lies on a gun stall or a bench, which fills up again, and nobody has had it yet.</summary>
    public bool IsOnStall =>
        throwId == Nobody && mType != ItemType.Grenade && ClientBehaviourType == typeof(OnGroundGoodsBehaviour)
        && (MatchRules.IsTeamBattle || MatchRules.IsTraining);

    /// <summary>Client: the item may be taken where it lies now.</summary>
    public void SetPickupEnable()
    {
        if (!IsServer) ownerId = Nobody;
        pickDropGirdHandler?.UpdatePosition();
    }

    /// <summary>Client: <see cref="ClientBehaviour"/> is a new one.</summary>
    protected virtual void OnDisplayChanged() { }

    [ClientCall]
    void OnRpc_onCollect(int ownerID, int thorwID)
    {
        if (IsServer)
        {
            OnHostItemPicked();
            if (ownerId == ownerID && !SceneObject.Active) Transform.Position = Const.OUT_POS;
            return;
        }
        throwId = thorwID;
        ownerId = ownerID;
        ClientPicked?.Invoke();
        pickDropGirdHandler?.PickUp();
        Transform.Position = Const.OUT_POS;
        TellCollector();
    }

    [ClientCall]
    void OnRpc_onDrop(Vector3 pos, Vector3 rot, int ownerID, int thorwId)
    {
        if (!IsServer)
        {
            throwId = thorwId;
            ownerId = ownerID;
            freeSince = Time.Now;
        }
        if (ownerId > 0) return;
        Transform.SetPositionAndRotation(pos, Maths.Euler(rot));
        pickDropGirdHandler?.PutDown();
    }

    [ClientCall]
    void OnRpc_SetPickupEnable(Vector3 pos)
    {
        if (IsServer && ownerId > 0) return;
        if (Get<MotionParabola>() == null) Transform.Position = pos;
        SetPickupEnable();
    }

    /// <summary>At once, since a stack that merges is destroyed before the call arrives.</summary>
    void CollectOnHost()
    {
        ClientPicked?.Invoke();
        pickDropGirdHandler?.PickUp();
        if (Identity.Observers.Count > 0) TellCollector();
    }

    void TellCollector()
    {
        if (IsHeldByLocalPlayer) LuaHelper.CallShowFlowMsg(LanguageUtil.GetDescTextByKey(PickedUpText) + Name);
    }

    void OnCreate(int old, int now)
    {
        var type = ItemConfigUtils.GetItemType(now);
        if (type == mType) ReInit(now);
        else Init(type, now);
    }

    static string NameOf(int itemId) => Configs.NonCombatBag.TryGetValue(itemId, out var row)
        ? ItemConfigUtils.DisplayName(row.NameKey, row.Name)
        : ItemConfigUtils.GetItemConfigDisplayName(itemId) ?? "";

    void UpdateParent(int old, int parent)
    {
        if (parent < 0)
        {
            Transform.SetParent(null);
        }
        else if (BattleHelper.GetNetWorkIdentity((uint)parent) is { } above)
        {
            Transform.SetParent(above.Transform);
            Transform.LocalPosition = Vector3.Zero;
            Transform.LocalRotation = Quaternion.Identity;
        }
    }

    void UpdateGoodsBehavior(string? old, string? newType)
    {
        RemoveDisplay();
        if (GoodsBehaviour.FindClass(newType) is not { } type) return;
        ClientBehaviour = (GoodsBehaviour)SceneObject.Add(type);
        ClientBehaviour.Create(ItemId, mType);
        UpdateGlow();
        OnDisplayChanged();
    }

    void OnOwnerChanged(int old, int now) => UpdateGlow();

    /// <summary>A grenade in flight is shown as goods, but must not glow like something to be picked up.</summary>
    void UpdateGlow()
    {
        if (this is ItemGrenade && ClientBehaviour is OnGroundGoodsBehaviour goods) goods.SetGlowing(ownerId < 1);
    }

    void RemoveDisplay()
    {
        if (ClientBehaviour.IsAlive()) ClientBehaviour.Remove();
        ClientBehaviour = null;
    }

    void OnUpdateNeighbor(int old, int now)
    {
        if (now != 0) GoodsGridChecker.OnCountChanged(Identity);
    }
}
