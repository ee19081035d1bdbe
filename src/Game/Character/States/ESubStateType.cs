/*
 * Numbers the second-level states, of which a main state on the server allows some. None is the
 * neutral one that it takes when created and when left.
 */
namespace Tavrin.Character;

/// <summary>The second level of a character's state.</summary>
public enum ESubStateType
{
    None = 100,
    Airplane = 101,
    AirshipJump = 102,
    AirshipOpen = 103,
    ToGround = 104,
    Normal = 105,
    Rescue = 106,
    Reload = 107,
    ManualReload = 108,
    UseItem = 109,
    Draw = 110,
    Display = 111,
    Charge = 112,
    Skill = 113,
    Invincible = 114,
    Weak = 115,
    Rescued = 116,
    SurvivalDead = 117,
    AgainstDead = 118,
}
