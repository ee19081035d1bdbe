using Tavrin.World;

namespace Tavrin.Items;

/// <summary>The energy sword, which is drawn from the ground instead of picked up.</summary>
public sealed class EnergyItem : Item
{
    const float ReachHeightMetres = 4;

    /// <summary>It gets no grid handler, which keeps it out of the list of near goods.</summary>
    public override void onClientInit() => CheckHigh = ReachHeightMetres;

    public override CharItemBase? GetItemData() => NewRecord<CharEqpItemGun>();

    /// <summary>Beside a death box it lies as ordinary goods, without a draw button: then it must be listed, or it is lost.</summary>
    protected override void OnDisplayChanged()
    {
        if (GoodsBehaviorType == nameof(OnGroundGoodsBehaviour)) base.onClientInit();
    }
}
