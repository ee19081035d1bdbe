using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Ai;

// Staged deaths: fights between bots that nobody sees, but for the kill feed.
public sealed partial class SurvivalAIManager
{
    /// <summary>A draw of 0 to 100 below the first is a blow, below the second a grenade, and else a shot.</summary>
    const float MeleeBelow = 10, GrenadeBelow = 30;

    /// <summary>Whoever is left would win without having met anybody, so this one comes himself.</summary>
    bool IsSpareTheLastEnemy => NextVictim is { } victim && GameModeSurvival.IsLastEnemy(victim);

    CharacterNetCore? NextVictim => dataMgr.GetSparedAI(dataMgr.SparedAICount - 1)?.Get<CharacterNetCore>();

    /// <summary>The last spare bot is killed by another; one without an enemy among them, by its own grenade. Null without spare bots.</summary>
    public NetworkIdentity? RandomAINotifyDeath()
    {
        var spares = dataMgr.SparedAICount;
        if (NextVictim is not { } victim) return null;
        var killer = KillerOf(victim);
        if (!victim.StateComp.CheckCurState(EStateType.Alive)) victim.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Normal);

        var counts = $"Spared:{spares} Player:{dataMgr.PlayerCount}";
        var draw = Randoms.Range(0f, 100f);
        if (killer == victim || draw is >= MeleeBelow and < GrenadeBelow)
        {
            Log.log($"公告板AI死亡（手雷方式）, {counts}");
            victim.CharDataOwner.TakeDamageByOther(2 * victim.CharDataOwner.currentHealth, BattleDamageType.GrenadeDamege, killer.NetId, 0, DamagePart.Body);
        }
        else if (draw < MeleeBelow || killerWeaponId.Count == 0)
        {
            Log.log($"公告板AI死亡（拳击方式）, {counts}");
            Strike(victim, killer, Const.RiotId);
        }
        else
        {
            var weaponId = killerWeaponId.RandomPick();
            Log.log($"公告板AI死亡（枪支方式）, {counts}, WeaponID:{weaponId}");
            Strike(victim, killer, weaponId);
        }
        return victim.Identity;
    }

    /// <summary>Another spare bot, but no mate, who could not hurt him. Without one, he himself.</summary>
    CharacterNetCore KillerOf(CharacterNetCore victim)
    {
        var enemies = Enumerable.Range(0, dataMgr.SparedAICount).Select(index => dataMgr.GetSparedAI(index)!.Get<CharacterNetCore>()!)
            .Where(other => other != victim && (MatchRules.IsSolo || other.CharData.TeamId != victim.CharData.TeamId)).ToList();
        return enemies.RandomPick() ?? victim;
    }

    static void Strike(CharacterNetCore victim, CharacterNetCore killer, int weaponId)
    {
        victim.CharDataOwner.HPModify(1 - victim.CharDataOwner.currentHealth, 0, BattleDamageType.None, DamagePart.Body);
        victim.SyncNetComp.TakeDamage(victim.Transform.Position, DamagePart.Body, killer.NetId, weaponId, finalDamageRate: 1);
    }
}
