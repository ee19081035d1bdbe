namespace Tavrin.Buffs;

/// <summary>When he picks something up. Passes the item and its id.</summary>
public sealed class BtOnItemPicked : BufferTriggerBase
{
    public override void OnCreate() =>
        Watch(manager => manager.OnItemPicked += triggerOnPicked, manager => manager.OnItemPicked -= triggerOnPicked);

    void triggerOnPicked(uint coreNetId, uint itemNetId, int configId)
    {
        if (coreNetId == ownerNetId) callOnTrigger([itemNetId, configId]);
    }
}
