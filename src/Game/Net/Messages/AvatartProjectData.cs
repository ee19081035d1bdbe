namespace Tavrin.Net;

/// <summary>One of a player's four appearance plans.</summary>
public sealed class AvatartProjectData
{
    public int index;
    public int[]? avatarIDArr;
    public int status;
}
