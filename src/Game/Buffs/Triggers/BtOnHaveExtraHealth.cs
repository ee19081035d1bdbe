/*
 * Hands the flag of its owner's event straight to Follow, so true fires and false lets go; no
 * health is compared here.
 */
namespace Tavrin.Buffs;

/// <summary>While he has at least his usual full health.</summary>
public sealed class BtOnHaveExtraHealth : BufferTriggerBase
{
    public override void OnCreate() =>
        Watch(
            manager => manager.OnHaveExtraHealthTrigger += triggerOnHaveExtraHealth,
            manager => manager.OnHaveExtraHealthTrigger -= triggerOnHaveExtraHealth);

    void triggerOnHaveExtraHealth(uint netId, bool isOnHaveBoo)
    {
        if (netId == ownerNetId) Follow(isOnHaveBoo);
    }
}
