using Tavrin.Ai;
using Tavrin.Battle;
using Tavrin.Character;

namespace Tavrin.Skills;

/// <summary>Server: what an area does to whoever is inside.</summary>
public abstract class RangeSkillBase : SkillLogicBase
{
    public abstract SkillAcountHandler GetAcountHandler();

    /// <summary>Stops or starts a bot's behaviour, so that it does not steer while it is carried.</summary>
    protected static void SetBotRunning(CharacterNetCore character, bool isRunning)
    {
        if (character.CharData.IsRealPlayer || BattleHelper.GetNetManager<AIManager>() is not { } bots) return;
        if (isRunning) bots.TargetStartStateMachine(character.SimulatedBy, character.NetId);
        else bots.TargetStopStateMachine(character.SimulatedBy, character.NetId);
    }

    /// <summary>Null for the dead.</summary>
    protected static CharacterNetCore? FindLiving(uint playerId) =>
        CharacterManager.GetCharacterServer(playerId) is { } character && !character.CharDataOwner.CheckIsDie() ? character : null;
}
