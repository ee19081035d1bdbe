using System.Numerics;

namespace Tavrin.Home;

// How each hint looks. Lengths are canvas units.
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

    static readonly Vector2 bottomMiddle = new(0.5f, 0);

    /// <summary>Shows <see cref="m_Data"/>.</summary>
    public void LoadView()
    {
        switch (m_Data?.GuideType)
        {
            case GuideType.Move: LoadMoveView(); break;
            case GuideType.Rotate: LoadRotateView(); break;
            case GuideType.Parachuting: LoadParachutingView(); break;
            case GuideType.ParachutingOp: LoadParachutingOpView(); break;
            case GuideType.AirshipAllow: LoadAirshipAllowView(); break;
            case GuideType.Explore: LoadExploreView(); break;
            case GuideType.Shrink: LoadShrinkView(); break;
            case GuideType.Fire: LoadFireView(); break;
            case GuideType.ChangeWeapon: LoadChangeWeaponView(); break;
            case GuideType.Kill: LoadKillView(); break;
            case GuideType.KilledBox or GuideType.Rescue: LoadKilledBoxView(); break;
            case GuideType.PickupBox: LoadPickupBoxView(); break;
            case GuideType.UseItem: LoadUseItemView(); break;
            case GuideType.GetOffWeapon: LoadGetOffWeaponView(); break;
            case GuideType.RescueOp: LoadRescueOpView(); break;
            case GuideType.Pickup: LoadPickupView(); break;
            case GuideType.BananaTree or GuideType.OilDrum: LoadBananaTreeView(); break;
            case GuideType.ActiveSkill: LoadActiveSkillView(); break;
            case GuideType.EnergyCharge: LoadEnergyChargeView(); break;
        }
    }

    void LoadMoveView() => ShowAt(InitCommonSubView(), size: new(330, 88), place: new(376, 446), anchor: Vector2.Zero, effect: path_MoveVFX);

    void LoadRotateView() => ShowAt(InitCommonSubView(), size: new(280, 88), place: new(670, 95), effect: path_RotateVFX);

    void LoadParachutingView() => ShowBesideControl(InitCommonBelowSubView(), size: new(150, 60), path_RingVFX);

    void LoadParachutingOpView() => ShowAt(InitCommonSubView(), size: new(420, 88), place: new(0, 200));

    void LoadAirshipAllowView() => ShowBesideControl(InitCommonBelowSubView(), size: new(360, 80), path_RingVFX);

    void LoadExploreView() => ShowAt(InitCommonSubView(), size: new(300, 88), place: new(300, 220), anchor: bottomMiddle);

    void LoadShrinkView() => ShowAt(InitCommonUpSubView(), size: new(280, 120), place: new(-242, -491), anchor: Vector2.One, effect: path_ShrinkVFX);

    void LoadFireView() => ShowBesideControl(InitCommonRightView(), size: new(280, 60), path_BigRingVFX);

    void LoadChangeWeaponView() => ShowBesideControl(InitCommonBelowSubView(), size: new(230, 60), path_WeaponBgVFX);

    void LoadKillView() => ShowAt(InitCommonSubView(), size: new(310, 88), place: new(300, 220), anchor: bottomMiddle);

    /// <summary>No words, only the marker in the world.</summary>
    void LoadKilledBoxView()
    {
        End();
        ShowEffect(path_KilledBoxVFX);
    }

    void LoadPickupBoxView() => ShowBesideControl(InitCommonUpSubView(), size: new(255, 60), path_PickupBoxVFX);

    void LoadUseItemView() => ShowBesideControl(InitCommonBelowSubView(), size: new(230, 60), path_UseItemVFX);

    void LoadGetOffWeaponView() => ShowBesideControl(InitCommonBelowSubView(), size: new(360, 80), path_WeaponBgVFX);

    void LoadRescueOpView() => ShowBesideControl(InitCommonBelowSubView(), size: new(180, 80), path_BigRingVFX);

    void LoadPickupView() => ShowBesideControl(InitCommonBelowSubView(), size: new(250, 80));

    void LoadBananaTreeView() => ShowAt(InitCommonSubView(), size: new(400, 88), place: new(240, -88), effect: path_KilledBoxVFX);

    void LoadActiveSkillView() => ShowBesideControl(InitCommonRightView(), size: new(240, 60));

    void LoadEnergyChargeView() => ShowBesideControl(InitCommonRightView(), size: new(360, 60), path_BigRingVFX);
}
