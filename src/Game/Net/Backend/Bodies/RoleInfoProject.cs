namespace Tavrin.Net;

/// <summary>Who a player is. <see cref="UID"/> is his id in the battle.</summary>
public sealed class RoleInfoProject
{
    public string? RoleId;
    public string? UID;
    public string? RoleName;
    public int Sex;
    public int Level;
    public int UpLvNeedExp;
    public string? HeadImg;
    public int LvRankId;
    public int CompleteRoundNum;
}
