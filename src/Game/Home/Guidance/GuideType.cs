namespace Tavrin.Home;

/// <summary>A hint for a new player; its value is its row in the Guidance table.</summary>
public enum GuideType
{
    Move = 1,
    Rotate = 2,
    Parachuting = 3,
    ParachutingOp = 4,
    AirshipAllow = 5,
    Explore = 6,
    Shrink = 7,
    Fire = 8,
    ChangeWeapon = 9,
    Kill = 10,
    KilledBox = 11,
    PickupBox = 12,
    UseItem = 13,
    GetOffWeapon = 14,
    Rescue = 15,
    RescueOp = 16,
    Pickup = 17,
    OilDrum = 18,
    ActiveSkill = 19,
    BananaTree = 20,
    EnergyCharge = 21,
}
