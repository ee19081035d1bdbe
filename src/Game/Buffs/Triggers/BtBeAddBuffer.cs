namespace Tavrin.Buffs;

/// <summary>When he is offered a listed buff, whether he takes it or not. Passes its id.</summary>
public sealed class BtBeAddBuffer : BufferTriggerBase
{
    List<int> motionBuffers = [];

    public override void OnCreate()
    {
        motionBuffers = BuffValues.Wholes(triggerArgs);
        Watch(manager => manager.OnBeAddBuffer += triggerrBeAddBuffer, manager => manager.OnBeAddBuffer -= triggerrBeAddBuffer);
    }

    void triggerrBeAddBuffer(uint netId, int bufferId)
    {
        if (netId == ownerNetId && motionBuffers.Contains(bufferId)) callOnTrigger([bufferId]);
    }
}
