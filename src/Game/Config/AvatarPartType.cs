namespace Tavrin.Config;

/// <summary>The part of the body that a piece of clothing covers.</summary>
public enum AvatarPartType
{
    all = -1,
    baseBody,
    headWear,
    face,
    faceWear,
    topCloth,
    handWear,
    downCloth,
    shoe,
    backWear,
    footWear,
    suit,
    helmet,
    armor,
    bag,
    /// <summary>The hair that shows below a hat. Nobody chooses it.</summary>
    fake,
    count,
}
