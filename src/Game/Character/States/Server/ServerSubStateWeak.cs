/*
 * Takes health from a downed character once a second until he leaves the sub-state. GoDown sets up
 * a new downing, and Bleed re-arms its own timer on each tick.
 */
using Tavrin.App;
using Tavrin.Combat;

namespace Tavrin.Character;

/// <summary>Down and bleeding, faster with every downing.</summary>
public sealed class ServerSubStateWeak : ServerTimedSubState
{
    const float BleedSeconds = 1;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        // Back from a rescue that was broken off, he keeps his health and his WeakCount: it is
        // still the same downing.
        if (oldState != ESubStateType.Rescued) GoDown();
        EventCenter.fire(Events.ON_PLAYER_FALL_DOWN, charCore.NetId);
        After(BleedSeconds, Bleed);
    }

    void GoDown()
    {
        charCore.CharData.WeakCount++;
        if (charCore.CharData.GetCurRescueCfg() is { } rescue)
        {
            charCore.CharDataOwner.SetCurrentHealth(rescue.InitialHP);
            charCore.CharDataOwner.WeakMoveSpeed = rescue.FallingSpeed;
        }
        charCore.CharDataOwner.isMounting = false;
    }

    void Bleed()
    {
        // Set first: whatever ends this sub-state below stops it again.
        After(BleedSeconds, Bleed);
        var health = charCore.CharDataOwner;
        var damage = charCore.CharData.GetCurRescueCfg()?.FallingInjury ?? 0;
        // With 3 health and an injury of 5, listeners are asked first; if one raises him to 20,
        // this tick takes nothing.
        if (health.currentHealth <= damage)
        {
            // A listener may save him.
            EventCenter.fire(Events.ON_PLAYER_WEAK_TO_DIE, charCore.NetId);
            if (health.currentHealth > damage) return;
        }
        health.TakeDamage(damage, BattleDamageType.WeakDamage, 0, DamagePart.Body);
    }
}
