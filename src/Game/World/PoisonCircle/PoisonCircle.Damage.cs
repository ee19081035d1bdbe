using System.Collections;
using Tavrin.Ai;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.World;

// Server: what the poison does, once a second.
public sealed partial class PoisonCircle
{
    /// <summary>Server: the poison does nothing, for testers.</summary>
    public bool CloseDamge { get; set; }

    void StartPoison()
    {
        poisoning = true;
        serverRoutines.Add(StartRoutine(IECheckPoison()));
    }

    IEnumerator IECheckPoison()
    {
        for (var due = Time.Now + 1; ; due++)
        {
            while (Time.Now < due) yield return null;
            TakeDamge();
        }
    }

    void TakeDamge()
    {
        if (CloseDamge) return;
        var bots = BattleHelper.GetNetManager<AIManager>() as SurvivalAIManager;
        foreach (var player in CharacterManager.Players())
        {
            // The survivor has won: he must not die of the tick that killed his last enemy.
            if (serverRoutines.Count == 0) break;
            if (player.CharDataOwner.CheckIsDie() || bots?.GetSparedAI(player.NetId) != null) continue;
            Poison(player);
        }
    }

    void Poison(CharacterNetCore character)
    {
        var isOutside = !CheckInSafe(FromWorld(character.Transform.Position));
        if (character.CharData.InPoisonArea != isOutside) character.CharData.SetPoisonState(isOutside);
        if (!isOutside) return;
        character.CharDataOwner.TakeDamage(Level.PoisonDamage, BattleDamageType.PoisonDamage, causerId: 0, DamagePart.Body);
        character.SyncNetComp.Rpc_PoisonHitDamage();
    }
}
