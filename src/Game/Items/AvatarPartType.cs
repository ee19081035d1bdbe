/*
 * Numbers body parts so that the Part column of the avatar table casts straight to them.
 */
namespace Tavrin.Items;

/// <summary>A part of a character's looks.</summary>
public enum AvatarPartType
{
    all = -1,
    baseBody = 0,
    headWear = 1,
    face = 2,
    faceWear = 3,
    topCloth = 4,
    handWear = 5,
    downCloth = 6,
    shoe = 7,
    backWear = 8,
    footWear = 9,
    suit = 10,
    helmet = 11,
    armor = 12,
    bag = 13,
    fake = 14,
    /// <summary>
    /// One past the last part, 14; range checks use it as their exclusive upper bound.
    /// </summary>
    count = 15,
}
