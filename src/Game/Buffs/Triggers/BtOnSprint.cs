/*
 * Follows the sprint event, though its handler is named triggerOnSneak, and on the first check
 * fires for an owner who is sprinting already.
 */
namespace Tavrin.Buffs;

/// <summary>While he sprints.</summary>
public sealed class BtOnSprint : BufferTriggerBase
{
    public override void OnCreate() =>
        Watch(manager => manager.OnSprintTrigger += triggerOnSneak, manager => manager.OnSprintTrigger -= triggerOnSneak);

    public override void OnFirstCheck()
    {
        if (Character is { CharDataOwner.IsOnSprint: true }) callOnTrigger(null);
    }

    void triggerOnSneak(uint netId, bool isOnSprint)
    {
        if (netId == ownerNetId) Follow(isOnSprint);
    }
}
