using Md;

namespace Tavrin.Services.Lobby;

sealed class LobbyPlayer(UserInfo account)
{
    public readonly UserInfo Account = account;
    public RoleInfo? Role;

    public string MatchRequestId = "";
    public MATCH_STATUS MatchStatus;
    public string TeamId = "";
}
