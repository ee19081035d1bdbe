using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Combat;

/// <summary>A part for a gun. Only a scope shows on the model; the others change numbers.</summary>
public sealed class SlotController(int itemId) : BaseController(itemId)
{
    public Configs.Slot_PropertiesItem? SlotProperty;
    public Configs.Battle_BagItem? BagItem;
    public WeaponPartType PartType;
    public uint NetId;
    public CharEqpItemType EqpItemType;
    /// <summary>The root of its model, while it has one.</summary>
    public Transform? transform;

    /// <summary>A magnifying scope has two models: "FPSRender" to look through, and "GroundRender" to look at.</summary>
    public static void ShowScopeView(Transform scope, bool firstPerson)
    {
        scope.Find("FPSRender").SafeSetActive(firstPerson);
        scope.Find("GroundRender").SafeSetActive(!firstPerson);
    }

    public void SetItemData(CharEqpItemBase record)
    {
        NetId = record.NetID;
        EqpItemType = record.EqpType;
    }

    public override void DataInit()
    {
        if (Configs.Slot_Properties.TryGetValue(ConfigId, out var properties)) SlotProperty = properties;
        else Log.logError($"-------------Vesktest-------------Weapon Slot is Null:{ConfigId}");

        BagItem = Configs.Battle_Bag.GetValueOrDefault(ConfigId) ?? BagItem;
        if (BagItem != null) PartType = ItemConfigUtils.GetWeaponPartType(BagItem.Type);
        else Log.logError($"-------------Vesktest-------------BagItem is Null:{ConfigId}");
    }

    public override void RenderInit(SceneObject model)
    {
        transform = model.Transform;
        model.SetRenderVisible(true);
    }

    /// <summary>Leaves the model as the next taker expects to find it in the pool, and forgets it.</summary>
    public void ReleaseModel()
    {
        if (transform.IsAlive())
        {
            SetScopeLayer(false);
            Tweens.Kill(transform);
            transform.SceneObject.SetLayerOfAll(ELayer.Default);
            transform.SceneObject.SetRenderVisible(true);
        }
        transform = null;
    }

    /// <summary>Mounts a scope on a gun, in the place of its iron sights.</summary>
    public void Equip(WeaponController? weapon)
    {
        if (weapon == null || PartType != WeaponPartType.Scope || !transform.IsAlive() || !weapon.ScopePoint.IsAlive()) return;
        weapon.SetSeparateVisible(false);
        var isGunDrawn = weapon.WeaponActivate();
        transform.SceneObject.ShowBelow(weapon.ScopePoint);
        transform.SceneObject.SetRenderVisible(isGunDrawn);
    }

    /// <summary>Switches a scope between the view through it and the view from outside.</summary>
    public void SetScopeLayer(bool on)
    {
        if (!transform.IsAlive()) return;
        if (CommonTool.IsMultipyScope(ConfigId)) ShowScopeView(transform, firstPerson: on);
        CommonTool.SetScopeLayer(transform.SceneObject, (int)(on ? ELayer.Scope : ELayer.Default));
    }
}
