namespace Tavrin.Buffs;

/// <summary>A buff without triggers and clock, which is told what to do.</summary>
public sealed class BufferItemClient : BufferItemBase
{
    public void ExecuteBuffer() => enterExecuteState(null, doAlways: true);

    public void StopBuffer() => quitExecuteState(null);

    public void IntervalBuffer() => TellEffects(static effect => effect.OnIntervalExecute());
}
