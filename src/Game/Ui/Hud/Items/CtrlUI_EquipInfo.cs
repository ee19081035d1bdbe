/*
 * Shows the wear and quality of the worn helmet and body armour, and the load and quality of the
 * bag. The values are read from BagModel whenever one of its events arrives, and once at the
 * start. Separately, the player's state decides whether the armour and the bag button can be seen
 * at all. A click on the button ends the aim and opens the bag view.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>The helmet, the body armour and the bag button. Each has its icons as child 0, a gauge as child 1, and then four pips.</summary>
public sealed class CtrlUI_EquipInfo : CtrlUI_Base
{
    const int BagSound = 30;
    /// <summary>
    /// Child indices in the template; the pips take 2 to 5, so BestQuality is also their number.
    /// </summary>
    const int Icons = 0, Gauge = 1, FirstPip = 2, BestQuality = 4;

    SceneObject amor = null!, helmet = null!, clothes = null!, bagBtn = null!;

    static BagModel Bag => BagModel.Instance;

    public override void onCreate()
    {
        base.onCreate();
        amor = Find("Amor");
        helmet = Find("Amor/helmet");
        clothes = Find("Amor/clothes");
        bagBtn = Find("BagBtn");
    }

    public override void onStart()
    {
        base.onStart();
        // The events tell only of changes, so the first picture has to be drawn here.
        _RefreshHeadWeaponInfo();
        _RefreshBodyWeaponInfo();
        _RefreshBagWeaponInfo();
    }

    public override void setRecInfo() => setRecInfo(eCustomSelectType.Bag, bagBtn.Rect!);

    public override void onAddListener()
    {
        base.onAddListener();
        bagBtn.Get<Button>()!.Clicked.Add(OnClickBagBtn);
        Listen(Events.HEAD_WEAPON_INFO_UPDATE, _RefreshHeadWeaponInfo);
        Listen(Events.BODY_WEAPON_INFO_UPDATE, _RefreshBodyWeaponInfo);
        Listen(Events.BAG_WEAPON_INFO_UPDATE, _RefreshBagWeaponInfo);
        // The gauge divides the load by the capacity, so a change of either has to redraw the bag.
        Listen(Events.BAG_BEAR_INFO_UPDATE, _RefreshBagWeaponInfo);
    }

    public override void onLocalPlayerCreated() => updateUIForStateChange();

    public override void onLocalPlayerStateChange(EStateType type, ESubStateType subType) => updateUIForStateChange();

    public override void onLocalPlayerClientStateChange(eActorState state) => ShowBagButton();

    public override void hideViewCompOnPlayerDied() => bagBtn.Active = false;

    public override void ShowViewCompOnPlayerReborn() => ShowBagButton();

    public override void onWatchdPlayerChanged(uint netId)
    {
        base.onWatchdPlayerChanged(netId);
        _RefreshHeadWeaponInfo();
        _RefreshBodyWeaponInfo();
    }

    /// <summary>
    /// Without a player nothing is touched, and the widgets keep their last state.
    /// </summary>
    void updateUIForStateChange()
    {
        if (player == null) return;
        amor.Active = !checkLocalPlayerState(EStateType.ParachutingState);
        ShowBagButton();
    }

    /// <summary>Nobody opens his bag in the flight, while he is down or dead, or while he watches.</summary>
    void ShowBagButton() =>
        bagBtn.Active = player is { IsLocalPlayer: true, PoseState: not eActorState.Weak } && !checkLocalPlayerState(EStateType.ParachutingState) && !checkLocalPlayerState(EStateType.Died);

    void _RefreshHeadWeaponInfo() => ShowArmour(helmet, Bag._HeadWeaponInfo);

    void _RefreshBodyWeaponInfo() => ShowArmour(clothes, Bag._BodyWeaponInfo);

    /// <summary>
    /// Id 0 means that nothing is worn and hides the display. Another id without a config row
    /// leaves the last picture.
    /// </summary>
    static void ShowArmour(SceneObject display, WeaponInfo worn)
    {
        if (worn.weaponID == 0) display.Active = false;
        if (!Configs.Battle_Bag.TryGetValue(worn.weaponID, out var row)) return;
        display.Active = true;
        // The gauge tells the wear, not what is left: 0 for a new piece, 1 for one that is used
        // up. A row without durability counts as new.
        display.Child(Gauge).Get<Image>()!.Fill = row.Durability > 0 ? 1 - worn.durability / row.Durability : 0;
        // Armour icons start at quality 1, so quality 1 shows icon 0.
        ShowQuality(display, row.Quality, icon: row.Quality - 1);
    }

    void _RefreshBagWeaponInfo()
    {
        var bagId = Bag._BagWeaponInfo.weaponID;
        var row = Configs.Battle_Bag.GetValueOrDefault(bagId);
        // Having no bag is a valid case and goes on with quality 0; only an unknown bag stops
        // here.
        if (bagId != 0 && row == null) return;
        // A load of 60 with room for 80 gives 0.75. No room at all gives 0 instead of a division
        // by zero.
        var load = Bag._BagTotalWeight > 0 ? (float)Bag.GetBagBeBear() / Bag._BagTotalWeight : 0;
        var gauge = bagBtn.Child(Gauge).Get<Image>()!;
        gauge.Fill = load;
        gauge.Color = load >= 1 ? UiLook.Foe : Color.White;
        var quality = row?.Quality ?? 0;
        // Unlike armour, the bag has an icon for quality 0, so the index is not shifted.
        ShowQuality(bagBtn, quality, icon: quality);
    }

    /// <summary>
    /// Quality 3 lights the pips 0 to 2 and puts out the last. An icon index that no child has,
    /// such as -1, hides all icons.
    /// </summary>
    static void ShowQuality(SceneObject display, int quality, int icon)
    {
        for (var pip = 0; pip < BestQuality; pip++) display.Child(FirstPip + pip).Active = quality > pip;
        display.Child(Icons).ShowOnlyChild(icon);
    }

    void OnClickBagBtn()
    {
        if (player is not { } actor) return;
        actor.LeaveAim();
        HudFeedback.PlaySound(BagSound);
        LuaHelper.CallOpenView("ViewType.BagView");
    }
}
