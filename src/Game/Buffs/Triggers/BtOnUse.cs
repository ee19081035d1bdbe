namespace Tavrin.Buffs;

/// <summary>When he uses his active buff skill; for the milliseconds of its argument, if it has one.</summary>
public sealed class BtOnUse : BufferTriggerBase
{
    int liftTime;

    public override void OnCreate()
    {
        liftTime = BuffValues.Whole(triggerArgs, 0);
        Watch(manager => manager.OnUseSkillTrigger += triggerOnUse, manager => manager.OnUseSkillTrigger -= triggerOnUse);
    }

    void triggerOnUse(uint netId)
    {
        if (netId != ownerNetId) return;
        callOnTrigger(null);
        if (liftTime > 0) ReleaseAfter(liftTime);
    }
}
