using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.World;

namespace Tavrin.Items;

public partial class Item
{
    /// <summary>From the ground to where the model lies well.</summary>
    public Vector3 offsetPos;

    /// <summary>The pitch, yaw and roll with which it lies.</summary>
    public Vector3 offsetRot;

    /// <summary>Server: a player has really taken the item.</summary>
    public event CallBack<Item>? OnItemCollected;

    /// <summary>Grenades have none: everybody sees them.</summary>
    protected NetworkServerGridChecker? serverchecker;

    public override void onServerInit()
    {
        base.onServerInit();
        serverchecker = Get<NetworkServerGridChecker>();
    }

    /// <summary>Makes it an item of that config id.</summary>
    public virtual void SetId(int uid)
    {
        ItemId = uid;
        if (Configs.BattleItemRefresh.TryGetValue(uid, out var row))
        {
            offsetPos = row.ModelPos.ToVector3('|');
            offsetRot = row.ModelRotate.ToVector3('|');
        }
        Init(ItemConfigUtils.GetItemType(uid), uid);
    }

    /// <summary>Gives it another id of the same kind.</summary>
    public void Switch(int skinId)
    {
        ItemId = skinId;
        ReInit(skinId);
        OnSwitch();
    }

    public virtual void OnSwitch() { }

    /// <summary>Whether nobody has it.</summary>
    public bool CheckCanCollect() => !ServerOff() && ownerId < 1;

    /// <summary>For an item that comes into being in a character's hand.</summary>
    public void OnCreateByCharacter(int ownerID)
    {
        if (!ServerOff()) ownerId = ownerID;
    }

    /// <summary>A new record of the item, for a bag or a slot.</summary>
    public virtual CharItemBase? GetItemData() => NewRecord<CharItemBase>();

    /// <summary>Takes over what became of the item while it was carried.</summary>
    public virtual void SetItemData(CharItemBase data)
    {
        if (!ServerOff()) Count = data.Count;
    }

    /// <summary>Takes the item out of the world for a player, and gives its record. The caller stores that.</summary>
    public CharItemBase? OnItemCollect(uint ownerNetID)
    {
        if (ServerOff()) return null;
        GoodsBehaviorType = nameof(OnPlayerGoodsBehaviour);
        ownerId = (int)ownerNetID;
        // For clients too, or they would hang it below its airdrop again wherever it is dropped.
        Parent = Nobody;
        Transform.SetParent(null);
        SceneObject.Active = false;
        if (IsClient) CollectOnHost();
        Rpc_onCollect(ownerId, throwId);
        serverchecker?.GoodsClear();
        if (!IsClient) Transform.Position = Const.OUT_POS;
        OnItemCollected?.Invoke(this);
        RequestDataManager.ReqReportCollect(ownerNetID, ItemId, Count);
        return GetItemData();
    }

    /// <summary>Lays the item on the ground below its owner.</summary>
    public void OnItemDrop(CharItemBase? data)
    {
        if (ServerOff()) return;
        if (CharacterManager.GetCharacterServer((uint)ownerId) is { } owner) OnItemDrop<OnGroundGoodsBehaviour>(data, SceneRaycastHelper.GetGroundBelow(owner.Transform));
        EventCenter.fire(Events.ON_GOODS_PUTDOWN, this);
    }

    /// <summary>Lays the item at a place, shown by a <typeparamref name="T"/>.</summary>
    public void OnItemDrop<T>(CharItemBase? data, Vector3 pos) where T : GoodsBehaviour
    {
        if (ServerOff()) return;
        dropItemAction(pos, data);
        GoodsBehaviorType = typeof(T).Name;
    }

    public void OnItemDropToBox(CharItemBase? data, Transform box) => OnItemDrop<ExpressBoxGoodsBehaviour>(data, box.Position);

    /// <summary>Shows the item where a throw begins. It stays its owner's, so that nobody takes it in the air.</summary>
    public void OnItemDropSpecial(CharItemBase? data, Vector3 pos)
    {
        LeaveOwnerAt(pos, data);
        GoodsBehaviorType = nameof(OnGroundGoodsBehaviour);
        serverchecker?.UpdateGoodsNeighboursObs();
    }

    /// <summary>The thrown item has landed, and is free.</summary>
    public void OnItemDropSpecialComplete(Vector3 pos, Quaternion rot)
    {
        Transform.SetPositionAndRotation(pos + offsetPos, rot);
        SetFree();
        EventCenter.fire(Events.ON_GOODS_PUTDOWN, this);
    }

    /// <summary>A record of any class, with the fields that all have.</summary>
    protected T? NewRecord<T>() where T : CharItemBase, new() =>
        ServerOff(nameof(GetItemData)) ? null : new T { NetID = NetId, OwnerNetID = (uint)ownerId, IType = mType, ItemID = ItemId, Count = Count };

    void dropItemAction(Vector3 pos, CharItemBase? data)
    {
        LeaveOwnerAt(pos, data);
        SetFree();
    }

    void LeaveOwnerAt(Vector3 pos, CharItemBase? data)
    {
        SceneObject.Active = true;
        Transform.SetPositionAndRotation(pos + offsetPos, Maths.Euler(offsetRot));
        throwId = ownerId;
        if (data != null) SetItemData(data);
    }

    void SetFree()
    {
        ownerId = Nobody;
        freeSince = Time.Now;
        if (mType == ItemType.Grenade) Identity.RebuildObservers();
        else serverchecker?.GoodsUpdateGird();
        Rpc_onDrop(Transform.Position, Transform.Euler, ownerId, throwId);
    }
}
