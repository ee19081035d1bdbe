namespace Tavrin.Buffs;

/// <summary>At each breath of the <see cref="BreatheAddHPManager"/>. Passes himself.</summary>
public sealed class BtBreatheAddHP : BufferTriggerBase
{
    public override void OnCreate() =>
        Watch(manager => manager.OnBreatheAddHP += triggerBtBreatheAddHP, manager => manager.OnBreatheAddHP -= triggerBtBreatheAddHP);

    void triggerBtBreatheAddHP(uint playerNetId)
    {
        if (playerNetId == ownerNetId) callOnTrigger([ownerNetId]);
    }
}
