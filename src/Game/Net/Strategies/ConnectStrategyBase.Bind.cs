using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

// Giving a connection its character.
public abstract partial class ConnectStrategyBase
{
    readonly HashSet<Connection> binding = [];

    public void OnRequestConnectPlayer(Connection connection, string playerId)
    {
        if (binding.Add(connection)) netMgr.StartRoutine(BindWhenCreated(connection, playerId));
    }

    /// <summary>For the connection that holds this player's session.</summary>
    protected abstract ServerErrorCode Bind(Connection connection, string playerId, CharacterNetCore core);

    /// <summary>The old connection may still be open. It is told that it loses the object, and its end changes nothing.</summary>
    protected static void MakePlayerObject(Connection connection, NetworkIdentity identity)
    {
        if (identity.Owner is { } last && last != connection)
        {
            last.Send(default(PlayerConnectMessage) with { code = ServerErrorCode.PlayedElsewhere });
            identity.ForgetOwner();
        }
        NetworkServer.SetPlayerObject(connection, identity);
    }

    protected static void AnnounceLink(Connection connection, CharacterNetCore core) => EventCenter.fire(Events.SERVER_PLAYER_LINKED, core.NetId, connection.Id);

    /// <summary>A small map is loaded sooner than the backend answers. That ends, since every request has its time-out.</summary>
    IEnumerator BindWhenCreated(Connection connection, string playerId)
    {
        while (creating.ContainsKey(playerId)) yield return null;
        binding.Remove(connection);
        if (!connection.IsOpen) yield break;

        var isHis = PassOf(connection) is { } pass && pass.MayPlay(playerId) && pass.Owns(SessionOf(playerId));
        var core = isHis ? CharacterManager.GetCharacterDataServerByPlayerUID(playerId)?.CharCore : null;
        connection.Send(new ConnectPlayerRspMessage(core.IsAlive() ? Bind(connection, playerId, core) : ServerErrorCode.NoPlayerIdentity));
    }
}
