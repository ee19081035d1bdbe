using Md;

namespace Tavrin.Services.Lobby;

/// <summary>A request that is answered with a status code in place of a message.</summary>
sealed class LobbyRefusal(STATUS_CODE status, string reason = "") : Exception(reason)
{
    public STATUS_CODE Status => status;
}
