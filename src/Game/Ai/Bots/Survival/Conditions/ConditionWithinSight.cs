namespace Tavrin.Ai;

/// <summary>The bot sees an enemy in its range.</summary>
public sealed class ConditionWithinSight(SurvivalAIController controller) : ConditionBase<SurvivalAIController>(controller)
{
    public override bool Check() => Owner.SearchTarget() != null;
}
