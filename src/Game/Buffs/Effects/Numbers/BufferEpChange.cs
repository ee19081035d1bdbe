namespace Tavrin.Buffs;

/// <summary>Gives the energy of value2 at the beginning and at each interval.</summary>
public sealed class BufferEpChange : BufferEffectBase
{
    float epRecVal;

    public override void OnAdd() => epRecVal = BuffValues.Number(value2);

    public override void OnBeginExecute(List<object>? args) => OnIntervalExecute();

    public override void OnIntervalExecute()
    {
        if (epRecVal != 0) Data.EneryModify(epRecVal);
    }
}
