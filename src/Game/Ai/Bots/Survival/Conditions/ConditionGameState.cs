using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>The battle is in a phase.</summary>
public sealed class ConditionGameState(eGameState targetState) : ICondition
{
    public bool Check() => BattleHelper.GetNetManager<BattleManager>()?.CurrState == targetState;

    public void OnTriggered() { }
}
