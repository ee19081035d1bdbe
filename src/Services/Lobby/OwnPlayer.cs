using System.Text.Json;
using Tavrin.App;
using Tavrin.Net;

namespace Tavrin.Services.Lobby;

/// <summary>The player of this machine, for the battles that he runs himself while no lobby can be reached.</summary>
public static class OwnPlayer
{
    /// <summary>Where the scripts keep his profile.</summary>
    const string Key = "Profile";

    /// <summary>Null for a player who has none yet.</summary>
    public static CharacterDataRsp? Read(string playerId)
    {
        try
        {
            return Profile.Read(Cache.GetString(Key) ?? "", new Catalog()).ToBattleData(playerId);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
