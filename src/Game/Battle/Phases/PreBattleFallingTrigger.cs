using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Battle;

/// <summary>Asks the server to bring back a player who has fallen off the ready area.</summary>
public sealed class PreBattleFallingTrigger : ITriggerHandler
{
    const float LongFallSeconds = 5;

    float fallingTime;

    public bool IsTriggering { get; set; }

    public bool Check(CharacterActor actor) => actor.m_VelocityY < 0;

    public void HandleEnter(CharacterActor actor) => fallingTime = 0;

    public void HandleStay(CharacterActor actor)
    {
        fallingTime += Time.Delta;
        if (fallingTime >= LongFallSeconds && IsWarmUp()) actor.Core.SyncNetComp.Cmd_ResetToReadyPosition();
    }

    public void HandleExit(CharacterActor actor) => fallingTime = 0;

    /// <summary>By what the server publishes, since a pure client's own phase manager never changes.</summary>
    static bool IsWarmUp() =>
        MatchRules.IsSurvival && BattleHelper.GetNetManager<BattleManager>() is { CurrState: not eGameState.GameStateBattle };
}
