namespace Tavrin.Ai;

/// <summary>A condition made of callbacks. Without a check it never holds.</summary>
public sealed class ConditionFunc(ConditionFunc.CheckDelegate? checkFunc, ConditionFunc.TriggerDelegate? triggerFunc = null) : ICondition
{
    public delegate bool CheckDelegate();

    public delegate void TriggerDelegate();

    public bool Check() => checkFunc?.Invoke() == true;

    public void OnTriggered() => triggerFunc?.Invoke();
}
