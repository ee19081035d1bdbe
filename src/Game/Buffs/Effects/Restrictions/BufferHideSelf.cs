namespace Tavrin.Buffs;

/// <summary>His shots do not show on the maps of others.</summary>
public sealed class BufferHideSelf : LastingEffect
{
    public override void OnRemove() => Apply(-1);

    protected override void Apply(int sign) => Core.CharData.SetConcealState(sign > 0);
}
