using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>
/// Who a player or bot is. The client sends it with its ids, its team and its switches;
/// the server fills in the rest from the backend.
/// </summary>
public struct CreatePlayerMessage : INetworkMessage
{
    public bool IsRealPlayer;
    public string? PlayerID;
    public string? RoleName;
    public int Sex;
    public int Level;
    public string? HeadImg;
    public int LvRankId;
    public int CompleteRoundNum;
    public string? PlayerSessionID;
    public string? RoundId;
    public string? TeamId;
    public string? CustomTeamId;

    /// <summary>Seconds since 1970, UTC.</summary>
    public int joinTime;

    /// <summary>The appearance plan in use: an index into <see cref="avatartProjectData"/>.</summary>
    public int curUseIndex;
    public AvatartProjectData?[]? avatartProjectData;
    public int[]? CardSkillArr;
    public int[]? CardPropertyArr;
    public int[]? InitiativeSkillLevelIds;
    public int[]? MotionShowArr;
    public int[]? WeaponSkinArray;
    public bool canBeWatchBattle;
    public bool showRankOnWatchBattle;
    public bool showAvatarWatchBattle;
    public bool isOnBattle;

    /// <summary>For bots: 1 to be made now, 2 kept to fill a team later.</summary>
    public int playerType;
}
