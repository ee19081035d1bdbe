/*
 * Follows the owner's poison events, and on the first check fires at once if he is inside already,
 * so a buff gained there needs no new event.
 */
namespace Tavrin.Buffs;

/// <summary>While he is in the poison.</summary>
public sealed class BtOnPoisonArea : BufferTriggerBase
{
    public override void OnCreate() =>
        Watch(manager => manager.OnPosionAreaTrigger += triggerOnPoisonArea, manager => manager.OnPosionAreaTrigger -= triggerOnPoisonArea);

    public override void OnFirstCheck()
    {
        if (Character is { CharData.inPoisonArea: true }) callOnTrigger(null);
    }

    void triggerOnPoisonArea(uint netId, bool isOnPoisonArea)
    {
        if (netId == ownerNetId) Follow(isOnPoisonArea);
    }
}
