/*
 * Keeps one controller for the grenade slot and reuses it when another grenade takes the slot. Add
 * and swap both give the old model back, fill the controller from the record and start a load. The
 * weapons get the grenade only once its model has arrived.
 */
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>The grenade in hand.</summary>
public sealed class CharEqpNodeGrenade : CharEqpNodeBase
{
    GrenadeController? grenade;

    public override void OnEqpAdd(CharEqpItemBase itemData)
    {
        base.OnEqpAdd(itemData);
        OnEqpSwap(itemData);
    }

    public override void OnEqpSwap(CharEqpItemBase itemData)
    {
        GiveModelBack();
        // The model went back first, which also emptied the remembered path, so even a grenade
        // with the same path is loaded again.
        grenade ??= new GrenadeController(itemData.ItemID);
        grenade.SetId(itemData.ItemID);
        grenade.SetItemData(itemData);
        grenade.DataInit();
        BeginLoadModel();
    }

    public override void OnRemove(CharEqpItemBase? itemData)
    {
        OnDestory();
        Weapons?.UnEquipGrenade_Res();
    }

    public override void OnDestory()
    {
        base.OnDestory();
        GiveModelBack();
        grenade = null;
    }

    protected override string setModelUrl() => grenade?.GrenadeItem?.ModelUrl ?? "";

    protected override void onModelLoadOver(bool isSuccess, SceneObject? model)
    {
        base.onModelLoadOver(isSuccess, model);
        if (model == null) return;
        // The controller is there: where it is set to null, the pending load was given up just
        // before.
        grenade!.RenderInit(model);
        Weapons?.EquipGrenade_Res(grenade);
    }

    void GiveModelBack()
    {
        curModel.SetRenderVisible(true);
        recyleModel();
        grenade?.transform = null;
    }
}
