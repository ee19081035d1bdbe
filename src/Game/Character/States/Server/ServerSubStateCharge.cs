/*
 * Times a charge and slows the character meanwhile, at a rate chosen by the weapon in his hand.
 * The exit stores the length and sets the speed rate back to 0. TakeChargedSeconds hands that
 * length out and clears it, so it has to be called after the charge has been left.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Character;

/// <summary>Drawing the bow or charging the energy sword, which slows him.</summary>
public sealed class ServerSubStateCharge : ServerSubStateBase
{
    double beganAt;
    float chargedSeconds;

    /// <summary>How long the last charge lasted. It is good for one release.</summary>
    public float TakeChargedSeconds()
    {
        var seconds = chargedSeconds;
        chargedSeconds = 0;
        return seconds;
    }

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        // Set before the weapon is checked, because the exit measures from here even if he holds
        // none.
        beganAt = Time.Now;
        if (charCore.ItemNetComp.GetActiveWeapon() is not { } weapon) return;
        var settings = GameSettings.Instance.BattleSetting;
        if (weapon.ConfigId == Const.EnergySwordId) charCore.CharDataOwner.SetSpeedRate(settings.Sword_MoveSpeedReduceRate);
        else if (BattleHelper.IsBowSpecialType(weapon.ConfigId)) charCore.CharDataOwner.SetSpeedRate(settings.Bow_MoveSpeedReduceRate);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        // Stored on success and failure alike: begun at 10.0 and left at 11.5, it is 1.5 seconds.
        chargedSeconds = (float)(Time.Now - beganAt);
        charCore.CharDataOwner.SetSpeedRate(0);
    }

    public override void onCharacterDisconnect() => Cancel();
}
