using System.Numerics;

namespace Tavrin.Home;

/// <summary>How a hint is shown: the templates of its panel and its effect, and the panel's rectangle in canvas units.</summary>
/// <param name="Place">Null where the HUD puts the panel beside a control.</param>
public sealed record GuideLayout(string? Panel, Vector2 Size, string? Effect = null, Vector2? Place = null, Vector2? Anchor = null)
{
    const string commonPath = "Assets/GameAssets/UI/Prefab/viewItems/GuideCommon.prefab";
    const string commonBelowPath = "Assets/GameAssets/UI/Prefab/viewItems/GuideCommonBelow.prefab";
    const string commonUpPath = "Assets/GameAssets/UI/Prefab/viewItems/GuideCommonUp.prefab";
    const string commonRightPath = "Assets/GameAssets/UI/Prefab/viewItems/GuideCommonRight.prefab";
    const string Effects = "Assets/GameAssets/Effect/Prefabs/UIEffect/";
    const string path_MoveVFX = Effects + "fx_ui_12.prefab", path_RotateVFX = Effects + "fx_ui_13.prefab", path_RingVFX = Effects + "fx_ui_14.prefab";
    const string path_ShrinkVFX = Effects + "fx_ui_15.prefab", path_BigRingVFX = Effects + "fx_ui_16.prefab", path_WeaponBgVFX = Effects + "fx_ui_17.prefab";
    const string path_KilledBoxVFX = Effects + "fx_ui_18.prefab", path_UseItemVFX = Effects + "fx_ui_19.prefab", path_PickupBoxVFX = Effects + "fx_ui_20.prefab";

    /// <summary>Its effect stands in the world, and not on the HUD.</summary>
    public bool HasMarker => Effect == path_KilledBoxVFX;

    public static GuideLayout Of(GuideType type) => type switch
    {
        GuideType.Move => new(commonPath, new(330, 88), path_MoveVFX, Place: new(376, 446), Anchor: Vector2.Zero),
        GuideType.Rotate => new(commonPath, new(280, 88), path_RotateVFX, Place: new(670, 95)),
        GuideType.Parachuting => new(commonBelowPath, new(150, 60), path_RingVFX),
        GuideType.ParachutingOp => new(commonPath, new(420, 88), Place: new(0, 200)),
        GuideType.AirshipAllow => new(commonBelowPath, new(360, 80), path_RingVFX),
        GuideType.Explore => new(commonPath, new(300, 88), Place: new(300, 220), Anchor: new(0.5f, 0)),
        GuideType.Shrink => new(commonUpPath, new(280, 120), path_ShrinkVFX, Place: new(-242, -491), Anchor: Vector2.One),
        GuideType.Fire => new(commonRightPath, new(280, 60), path_BigRingVFX),
        GuideType.ChangeWeapon => new(commonBelowPath, new(230, 60), path_WeaponBgVFX),
        GuideType.Kill => new(commonPath, new(310, 88), Place: new(300, 220), Anchor: new(0.5f, 0)),
        GuideType.KilledBox or GuideType.Rescue => new(Panel: null, Vector2.Zero, path_KilledBoxVFX),
        GuideType.PickupBox => new(commonUpPath, new(255, 60), path_PickupBoxVFX),
        GuideType.UseItem => new(commonBelowPath, new(230, 60), path_UseItemVFX),
        GuideType.GetOffWeapon => new(commonBelowPath, new(360, 80), path_WeaponBgVFX),
        GuideType.RescueOp => new(commonBelowPath, new(180, 80), path_BigRingVFX),
        GuideType.Pickup => new(commonBelowPath, new(250, 80)),
        GuideType.OilDrum or GuideType.BananaTree => new(commonPath, new(400, 88), path_KilledBoxVFX, Place: new(240, -88)),
        GuideType.ActiveSkill => new(commonRightPath, new(240, 60)),
        GuideType.EnergyCharge => new(commonRightPath, new(360, 60), path_BigRingVFX),
        _ => new(Panel: null, Vector2.Zero),
    };
}
