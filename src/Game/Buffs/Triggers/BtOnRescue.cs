/*
 * Follows the flag of an event that names the owner as the one rescued; whether the rescue
 * succeeded makes no difference.
 */
namespace Tavrin.Buffs;

/// <summary>While he is being rescued. Nothing reports that.</summary>
public sealed class BtOnRescue : BufferTriggerBase
{
    public override void OnCreate() =>
        Watch(manager => manager.OnBeRescueTrigger += triggerOnBeRescue, manager => manager.OnBeRescueTrigger -= triggerOnBeRescue);

    void triggerOnBeRescue(uint netId, bool isOnBeRescue, bool isSuccess)
    {
        if (netId == ownerNetId) Follow(isOnBeRescue);
    }
}
