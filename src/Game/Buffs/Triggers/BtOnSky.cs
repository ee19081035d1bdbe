using Tavrin.Character;

namespace Tavrin.Buffs;

/// <summary>While he is in the air, but not on his way down from the airship.</summary>
public sealed class BtOnSky : BufferTriggerBase
{
    public override void OnCreate() =>
        Watch(manager => manager.OnSkyTrigger += triggerOnSky, manager => manager.OnSkyTrigger -= triggerOnSky);

    public override void OnFirstCheck()
    {
        if (Character is { CharDataOwner.IsOnSky: true }) callOnTrigger(null);
    }

    void triggerOnSky(uint netId, bool isOnSky)
    {
        if (netId == ownerNetId && Character is { StateComp.CurStateType: not EStateType.ParachutingState }) Follow(isOnSky);
    }
}
