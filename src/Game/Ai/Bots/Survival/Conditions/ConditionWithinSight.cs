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

/// <summary>The bot sees an enemy in its range.</summary>
public sealed class ConditionWithinSight(SurvivalAIController controller) : ConditionBase<SurvivalAIController>(controller)
{
    public override bool Check() => Owner.SearchTarget() != null;
}
