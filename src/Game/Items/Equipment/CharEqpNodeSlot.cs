using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>A part on a gun. A scope is fitted when its model is there, any other part at once.</summary>
public sealed class CharEqpNodeSlot : CharEqpNodeBase
{
    SlotController? weaponSlot;
    /// <summary>The net id of the part that the weapons know, which is still the old one while a new scope loads.</summary>
    uint fittedNetId;
    EqpNodeOp nodeOp;

    public override void OnEqpAdd(CharEqpItemBase itemData)
    {
        base.OnEqpAdd(itemData);
        Take(itemData, EqpNodeOp.ADD);
    }

    public override void OnEqpSwap(CharEqpItemBase itemData) => Take(itemData, EqpNodeOp.CHANGE);

    public override void OnRemove(CharEqpItemBase? itemData)
    {
        OnDestory();
        Unfit();
        if (weaponSlot?.PartType == WeaponPartType.Scope) ReportFirstLoad();
        weaponSlot = null;
    }

    public override void OnDestory()
    {
        base.OnDestory();
        nodeOp = EqpNodeOp.NONE;
        GiveModelBack();
    }

    protected override string setModelUrl() => weaponSlot?.SlotProperty?.ModelUrl ?? "";

    protected override void onModelLoadOver(bool isSuccess, SceneObject? model)
    {
        base.onModelLoadOver(isSuccess, model);
        if (model == null)
        {
            Unfit();
        }
        else
        {
            // It shows when it is mounted, which may have to wait for its gun.
            model.Active = false;
            weaponSlot!.RenderInit(model);
            Fit(weaponSlot);
        }
        ReportFirstLoad();
    }

    void Take(CharEqpItemBase record, EqpNodeOp op)
    {
        nodeOp = op;
        GiveModelBack();
        var part = weaponSlot = new SlotController(record.ItemID);
        part.SetItemData(record);
        part.DataInit();
        if (part.PartType == WeaponPartType.Scope) BeginLoadModel();
        else Fit(part);

        if (IsPickedUpByLocalPlayer && CharCore.CharData.GetEqpData<CharEqpItemGun>(BattleHelper.GetWeaponSyncType(part.EqpItemType)) is { } gun)
            CharCore.TellPlayer(Events.MSG_PICKUP_SLOT_EQUIP, part, gun.WeaponIndex);
    }

    void Fit(SlotController part)
    {
        fittedNetId = part.NetId;
        if (nodeOp == EqpNodeOp.ADD) Weapons?.AddWeaponSlot(part);
        else Weapons?.SwitchWeaponSlot(part);
    }

    void Unfit()
    {
        if (fittedNetId != 0) Weapons?.RemoveWeaponSlot(fittedNetId);
        fittedNetId = 0;
    }

    void GiveModelBack()
    {
        weaponSlot?.ReleaseModel();
        recyleModel();
    }
}
