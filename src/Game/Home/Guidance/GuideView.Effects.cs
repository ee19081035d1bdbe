namespace Tavrin.Home;

// What points at the thing that a hint is about.
public sealed partial class GuideView
{
    const string path_MoveVFX = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_12.prefab";
    const string path_RotateVFX = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_13.prefab";
    const string path_RingVFX = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_14.prefab";
    const string path_ShrinkVFX = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_15.prefab";
    const string path_BigRingVFX = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_16.prefab";
    const string path_WeaponBgVFX = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_17.prefab";
    const string path_KilledBoxVFX = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_18.prefab";
    const string path_UseItemVFX = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_19.prefab";
    const string path_PickupBoxVFX = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_20.prefab";

    static string? EffectOf(GuideType type) => type switch
    {
        GuideType.Move => path_MoveVFX,
        GuideType.Rotate => path_RotateVFX,
        GuideType.Parachuting or GuideType.AirshipAllow => path_RingVFX,
        GuideType.Shrink => path_ShrinkVFX,
        GuideType.Fire or GuideType.EnergyCharge or GuideType.RescueOp => path_BigRingVFX,
        GuideType.ChangeWeapon or GuideType.GetOffWeapon => path_WeaponBgVFX,
        GuideType.KilledBox or GuideType.Rescue or GuideType.BananaTree or GuideType.OilDrum => path_KilledBoxVFX,
        GuideType.PickupBox => path_PickupBoxVFX,
        GuideType.UseItem => path_UseItemVFX,
        _ => null,
    };
}
