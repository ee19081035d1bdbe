using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;

namespace Tavrin.Character;

// The one place that tells everybody of a downing or a death, whatever caused it.
public sealed partial class CharacterDataOwner
{
    /// <summary>What the last change of his health did.</summary>
    HitOutcome outcome;

    /// <summary>Before his state changes, since a death can end the battle. Who gets the credit is known already.</summary>
    void Fall(HitOutcome how, BattleDamageType type, uint causerId, bool head)
    {
        outcome = how;
        var isDowned = how == HitOutcome.Downed;
        var cause = KillFeedRules.CauseOf(type);
        EventCenter.fire(Events.SERVER_BATTLE_HURT_INFO, new BattleHurtInfo
        {
            // Nobody strikes the last blow when he bleeds out.
            attackNetID = cause == KillDamageType.BLOOD && !isDowned ? killerId : causerId,
            hitNetID = NetId,
            damageType = cause,
            dieType = KillFeedRules.EndOf(isDowned, head),
            weaponID = killerWeaponID,
        });
        if (isDowned)
        {
            TargetDotWeak(Core.PlayedBy, causerId, killerWeaponID);
            return;
        }
        // Her mate's was the last blow, but the kill is hers, and so is the gun beside her name.
        if (killerId != 0 && killerId != causerId && killerId == weakCauserId) killerWeaponID = weakCauserWeaponID;
        // What skills give for a kill is hers, too, also when the victim bled out.
        if (IsEnemy(killerId)) EventCenter.fire(Events.BUFFER_TRIGGER_ON_KILL, killerId, ItemConfigUtils.GetWeaponType(killerWeaponID), NetId);
        TargetDotKill(Core.PlayedBy, killerId, killerWeaponID);
    }
}
