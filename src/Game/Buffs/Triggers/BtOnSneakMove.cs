/*
 * Fires and lets go with the owner's sneak events; the first check covers an owner who is sneaking
 * already, without waiting for an event.
 */
namespace Tavrin.Buffs;

/// <summary>While he sneaks.</summary>
public sealed class BtOnSneakMove : BufferTriggerBase
{
    public override void OnCreate() =>
        Watch(manager => manager.OnSneakTrigger += triggerOnSneak, manager => manager.OnSneakTrigger -= triggerOnSneak);

    public override void OnFirstCheck()
    {
        if (Character is { CharDataOwner.IsOnSneak: true }) callOnTrigger(null);
    }

    void triggerOnSneak(uint netId, bool isOnSneak)
    {
        if (netId == ownerNetId) Follow(isOnSneak);
    }
}
