/*
 * Lists the one lobby type as an array of LuaBinder.
 */
using Tavrin.Lobby;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] lobbyTypes =
    [
        typeof(LobbyAccess),
    ];
}
