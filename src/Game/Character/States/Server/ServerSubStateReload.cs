/*
 * Runs a reload on the server, one timer at a time. A magazine is filled once at the end; with
 * SingleMode, which must be set before entry, StartNextCartridge and LoadCartridge take turns
 * until the count is reached or no ammunition goes in.
 */
using Tavrin.App;
using Tavrin.Combat;

namespace Tavrin.Character;

/// <summary>Loading the gun in hand: the whole magazine at the end, or one cartridge after the other.</summary>
public sealed class ServerSubStateReload : ServerTimedSubState
{
    public bool SingleMode;

    /// <summary>
    /// Kept from entry, so that the exit event names the same gun even if another is active by
    /// then.
    /// </summary>
    WeaponController? weapon;
    int loaded;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        weapon = charCore.ItemNetComp.GetActiveWeapon();
        loaded = 0;
        TellBuffs(isReloading: true);
        var seconds = charCore.StateComp.ReloadTime;
        if (SingleMode) After(weapon == null ? 0 : ReloadPlan.OpeningSeconds(weapon.Row, seconds), StartNextCartridge);
        else After(seconds, FillMagazine);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        TellBuffs(isReloading: false);
    }

    public override void onCharacterDisconnect() => Cancel();

    void FillMagazine()
    {
        charCore.ItemNetComp.OnReloaded();
        Finish();
    }

    void StartNextCartridge()
    {
        // A ReloadCount of 3 gives three waits of ReloadTime; 0 finishes right after the opening.
        if (loaded >= charCore.StateComp.ReloadCount) Finish();
        else After(charCore.StateComp.ReloadTime, LoadCartridge);
    }

    void LoadCartridge()
    {
        loaded++;
        if (charCore.ItemNetComp.ReloadAmmo(1) > 0) StartNextCartridge();
        else Finish();
    }

    void TellBuffs(bool isReloading)
    {
        if (weapon != null) EventCenter.fire(Events.BUFFER_TRIGGER_ON_RELOAD, charCore.NetId, weapon.weaponType, isReloading);
    }
}
