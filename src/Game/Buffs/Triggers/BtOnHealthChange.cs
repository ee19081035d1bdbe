namespace Tavrin.Buffs;

/// <summary>While he lacks at least the percentage of his health that its argument names.</summary>
public sealed class BtOnHealthChange : BufferTriggerBase
{
    /// <summary>In floats 20 of 100 is more than 1 − 0.8.</summary>
    const float Rounding = 1e-6f;

    float _HealthRate;

    public override void OnCreate()
    {
        if (triggerArgs is [var percent]) _HealthRate = BuffValues.Share(percent);
        Watch(
            manager => manager.OnHealthChangeTrigger += triggerOnNoFullHealth,
            manager => manager.OnHealthChangeTrigger -= triggerOnNoFullHealth);
    }

    void triggerOnNoFullHealth(uint netId, bool isOnHaveBoo, float rate)
    {
        if (netId == ownerNetId) Follow(isOnHaveBoo && rate <= 1 - _HealthRate + Rounding);
    }
}
