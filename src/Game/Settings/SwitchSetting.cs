using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Settings;

/// <summary>What the player has switched on or off.</summary>
public sealed class SwitchSetting : IBaseSetting
{
    /// <summary>A weapon part that a better one replaces is dropped instead of kept.</summary>
    public bool AutoAbandonSlot { get; set; }
    public bool SniperPressFire { get; set; }
    public bool ShotGunPressFire { get; set; }
    public bool AimAssist { get; set; }
    public bool WeaponBarrierTip { get; set; }
    public bool OpenLeftFireBtn { get; set; }
    public bool CanBeWatchBattle { get; set; }
    public bool ShowRankOnWatchBattle { get; set; }
    public bool ShowAvatarWatchBattle { get; set; }
    public bool MirrorSelectOpenBoo { get; set; } = true;
    public bool IsShowMark { get; set; }
    /// <summary>From the warm-up on he follows the first of his team, and jumps when that one does.</summary>
    public bool FollowsByDefault { get; set; }
    /// <summary>The player uses fingers, or wants to see what they would.</summary>
    public bool HasTouchControls
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            // The HUD makes room for them.
            EventCenter.fire(Events.Custom_Setting);
        }
    }

    /// <summary>The server has to know these.</summary>
    (bool, bool, bool, bool) ForServer => (AutoAbandonSlot, CanBeWatchBattle, ShowRankOnWatchBattle, ShowAvatarWatchBattle);

    public SettingType _GetType() => SettingType.Switch;

    public void Initialize() { }

    public void UnInitialize() { }

    public void SetSenSity(Dictionary<int, SettingInfo> table)
    {
        if (Find(110) is { } touch) HasTouchControls = touch;
        if (Find(101) is { } aimAssist) AimAssist = aimAssist;
        if (Find(102) is { } barrierTip)
        {
            WeaponBarrierTip = barrierTip;
            EventCenter.fire(Events.MSG_WEAPON_BARRIER_STATE, WeaponBarrierTip);
        }
        if (Find(103) is { } leftFire)
        {
            OpenLeftFireBtn = leftFire;
            EventCenter.fire(Events.MSG_FIRELEFT_BTN_STATE, OpenLeftFireBtn);
        }
        var known = ForServer;
        if (Find(112) is { } canBeWatched) CanBeWatchBattle = canBeWatched;
        if (Find(113) is { } showRank) ShowRankOnWatchBattle = showRank;
        if (Find(111) is { } showAvatar) ShowAvatarWatchBattle = showAvatar;
        if (Find(114) is { } abandon) AutoAbandonSlot = abandon;
        if (ForServer != known) SyncServer();
        if (Find(105) is { } mirrors)
        {
            MirrorSelectOpenBoo = mirrors;
            EventCenter.fire(Events.BAG_MIRROR_LIST_UPDATE);
        }
        // The screen asks for "fire on press". These two mean the opposite: hold to aim, and fire on release.
        if (Find(108) is { } shotgunOnPress) ShotGunPressFire = !shotgunOnPress;
        if (Find(109) is { } sniperOnPress) SniperPressFire = !sniperOnPress;
        if (Find(106) is { } follows) FollowsByDefault = follows;
        if (Find(104) is { } showMark)
        {
            // The key presses this button, so only a finger can do without.
            IsShowMark = showMark || !HasTouchControls;
            EventCenter.fire(Events.IS_SHOW_MARK, IsShowMark);
        }

        bool? Find(int id) => table.TryGetValue(id, out var info) ? info.IsOn : null;
    }

    public void SyncServer()
    {
        if (CharacterManager.GetLocalCharacter() is not { } player) return;
        player.ItemNetComp?.Cmd_AutoAbandonModify(AutoAbandonSlot);
        player.CharData.Cmd_ChangeWatchSettings(CanBeWatchBattle, ShowRankOnWatchBattle, ShowAvatarWatchBattle);
    }
}
