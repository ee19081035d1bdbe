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
    /// <summary>A copy for one tick: a death may change the battle's list, or end the battle.</summary>
    readonly List<PlayerDataNode> playersOfTick = [];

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
        if (CloseDamge || CharacterManager.GetAllPlayersServer() is not { } players) return;
        var bots = BattleHelper.GetNetManager<AIManager>() as SurvivalAIManager;
        playersOfTick.AddRange(players.Values);
        foreach (var player in playersOfTick)
        {
            // The survivor has won: he must not die of the tick that killed his last enemy.
            if (serverRoutines.Count == 0) break;
            if (!player.CharCore.IsAlive() || player.IsDied) continue;
            if (player.IsAI && bots?.GetSparedAI(player.NetID) != null) continue;
            Poison(player.CharCore);
        }
        playersOfTick.Clear();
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
