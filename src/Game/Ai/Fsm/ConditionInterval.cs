using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Tests costly conditions at most once in so many real seconds. In between, all who ask get the last answer.</summary>
public sealed class ConditionInterval(float interval, params ICondition[] conditions) : ICondition
{
    readonly ConditionIntersection conditions = new(conditions);
    bool lastResult;
    double lastTime;

    public bool Check()
    {
        if (Time.Real - lastTime <= interval) return lastResult;
        lastResult = conditions.Check();
        lastTime = Time.Real;
        return lastResult;
    }

    public void OnTriggered() => conditions.OnTriggered();
}
