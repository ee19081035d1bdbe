/*
 * Numbers the bones of a character from 0 to 25 without a gap, so that a bone's value can index an
 * array of Max entries.
 */
namespace Tavrin.Character;

/// <summary>A bone of the character skeleton that things can be attached to.</summary>
public enum CharacterBonePartType
{
    /// <summary>
    /// Lies below that range, so rule it out before indexing.
    /// </summary>
    None = -1,
    Footsteps = 0,
    Pelvis = 1,
    LeftThigh = 2,
    RightThigh = 3,
    LeftCalf = 4,
    RightCalf = 5,
    LeftFoot = 6,
    RightFoot = 7,
    LeftToe0 = 8,
    RightToe0 = 9,
    Spine = 10,
    Spine1 = 11,
    ButtDummy = 12,
    Neck = 13,
    Head = 14,
    HeadNub = 15,
    LeftClavicle = 16,
    RightClavicle = 17,
    LeftUpperArm = 18,
    RightUpperArm = 19,
    LeftForearm = 20,
    RightForearm = 21,
    LeftHand = 22,
    RightHand = 23,
    LeftWeaponDummy = 24,
    RightWeaponDummy = 25,
    Max = 26,
}
