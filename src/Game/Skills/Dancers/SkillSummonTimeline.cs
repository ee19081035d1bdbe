using Tavrin.Config;

namespace Tavrin.Skills;

/// <summary>One side's clock of a summon. It enters one state a frame at most.</summary>
struct SkillSummonTimeline
{
    float runMilliseconds;

    public SkillSummonStateType State { get; private set; }

    /// <returns>Whether it has entered the next state.</returns>
    public bool Advance(Configs.SkillSummonItem row, float milliseconds)
    {
        runMilliseconds += milliseconds;
        var end = State == SkillSummonStateType.WAIT_STATE ? row.ActiveDelayTime : row.ActiveDelayTime + row.ActiveTime;
        if (State == SkillSummonStateType.END_STATE || runMilliseconds < end) return false;
        State++;
        return true;
    }
}
