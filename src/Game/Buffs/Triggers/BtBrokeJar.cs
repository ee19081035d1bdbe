namespace Tavrin.Buffs;

/// <summary>When he breaks a box. Passes himself, the box and its row.</summary>
public sealed class BtBrokeJar : BufferTriggerBase
{
    public override void OnCreate() =>
        Watch(manager => manager.OnBrokeJar += triggerBrokeJar, manager => manager.OnBrokeJar -= triggerBrokeJar);

    void triggerBrokeJar(uint playerNetId, uint boxNetId, int jarNetId)
    {
        if (playerNetId == ownerNetId) callOnTrigger([playerNetId, boxNetId, jarNetId]);
    }
}
