namespace Tavrin.Engine;

/// <summary>Succeeds so many times out of so many.</summary>
public sealed class ChanceTask : ConditionalTask
{
    public SharedFloat Times = new();
    public SharedFloat OutOf = new(1);

    protected override bool Holds() => Times.Value > 0 && Randoms.Range(0, OutOf.Value) <= Times.Value;
}
