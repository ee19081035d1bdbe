namespace Tavrin.World;

/// <summary>How a player comes down from the airship.</summary>
public enum FlyLevel
{
    JumpPara = 0,
    OpenPara = 1,
}
