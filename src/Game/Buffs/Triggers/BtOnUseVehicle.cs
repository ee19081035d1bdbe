namespace Tavrin.Buffs;

/// <summary>While he is in a vehicle. Nothing reports that.</summary>
public sealed class BtOnUseVehicle : BufferTriggerBase
{
    public override void OnCreate() =>
        Watch(manager => manager.OnUseVehicleTrigger += triggerOnUseVehicle, manager => manager.OnUseVehicleTrigger -= triggerOnUseVehicle);

    void triggerOnUseVehicle(uint netId, bool isOnUseVehicle)
    {
        if (netId == ownerNetId) Follow(isOnUseVehicle);
    }
}
