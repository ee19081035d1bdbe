namespace Tavrin.Buffs;

/// <summary>Changes his speeds from a firing until the buff's next interval, which also ends the execution.</summary>
public sealed class BufferHitOrBeHitMoveSpdChange : BufferMoveSpdChange
{
    bool m_AlwaysEffectBoo;

    public override void OnAlwaysBeginExecute(List<object>? args) => SetApplied(true);

    public override void OnBeginExecute(List<object>? args) { }

    public override void OnIntervalExecute()
    {
        if (m_AlwaysEffectBoo) Buff.QuitExecute();
    }

    public override void OnStopExecute(List<object>? args) => SetApplied(false);

    public override void OnRemove() => SetApplied(false);

    void SetApplied(bool applied)
    {
        if (applied == m_AlwaysEffectBoo) return;
        m_AlwaysEffectBoo = applied;
        Apply(applied ? 1 : -1);
    }
}
