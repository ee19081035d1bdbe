using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>A bot's finger on the trigger. It is held until the weapon reports one shot or swing.</summary>
sealed class BotTrigger(AIController bot, Action afterShot)
{
    /// <summary>A gun that is empty or busy does not fire.</summary>
    const float LongestPullSeconds = 1;

    CharacterActor actor = null!;
    /// <summary>The fire loop that is listened to while the trigger is held.</summary>
    WeaponBase? pulled;
    Routine? hold;
    bool hasFired;

    public bool IsHeld => pulled != null;

    /// <param name="aim">Called in each frame until the shot.</param>
    public void Pull(CharacterActor shooter, WeaponBase weapon, Action aim)
    {
        actor = shooter;
        pulled = weapon;
        hasFired = false;
        weapon.evtOnFire += OnShot;
        weapon.evtOnAttack += OnShot;
        EventCenter.targetFire(actor, Events.ACTION_START_FIRE);
        hold = bot.StartRoutine(Hold(aim));
    }

    public void Release()
    {
        if (pulled is not { } weapon) return;
        pulled = null;
        bot.StopRoutine(hold);
        weapon.evtOnFire -= OnShot;
        weapon.evtOnAttack -= OnShot;
        // As the button's release, which also has the bolt of a sniper rifle worked.
        if (actor.IsAlive() && actor.HasAuthority) EventCenter.targetFire(actor, Events.ACTION_STOP_FIRE);
        else if (weapon.IsAlive()) weapon.StopFire();
    }

    IEnumerator Hold(Action aim)
    {
        var inHand = bot.WeaponInHand;
        var end = Time.Now + LongestPullSeconds;
        while (!hasFired && Time.Now < end && bot.WeaponInHand == inHand && bot.GetCurrentWeapon() == pulled)
        {
            aim();
            yield return null;
        }
        Release();
    }

    void OnShot()
    {
        hasFired = true;
        afterShot();
    }
}
