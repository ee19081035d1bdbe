namespace Tavrin.World;

/// <summary>Survival and Training: whatever is dropped can be taken again.</summary>
public sealed class SurvivalPickDropHandler : PickDropGirdHandler
{
    public override void PickUp() => goodsGridChecker.RemoveFromGirdAndUpdate();

    public override void PutDown() => goodsGridChecker.AddToGird();
}
