namespace Tavrin.Social;

/// <summary>The game's own events. The analytics service knows them by these names.</summary>
public enum eDotEvent
{
    initSDK,
    guidance,
    clearance,
    Ad,
    Ping,
    AnimalDie,
    PullOutEnergySword,
    PickUpRefreshPointGoods,
    Kill,
    OnGround,
    Dead,
    FallDown,
    PickedAirdropGoods,
    DragonDead,
    OpenBox,
    BreatheAddHp,
}
