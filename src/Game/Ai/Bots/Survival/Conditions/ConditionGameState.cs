using Tavrin.Battle;

namespace Tavrin.Ai;

/// <summary>The battle is in a phase.</summary>
public sealed class ConditionGameState(eGameState targetState) : ICondition
{
    public bool Check() => BattleHelper.GetNetManager<BattleManager>()?.CurrState == targetState;

    public void OnTriggered() { }
}
