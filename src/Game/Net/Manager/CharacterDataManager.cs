using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Net;

/// <summary>Holds what the lobby's match reply said.</summary>
public sealed class CharacterDataManager : Component
{
    public static CharacterDataManager? instance { get; private set; }

    /// <summary>The backend's access token; empty until the scripts set it. No log holds it.</summary>
    public string HttpToken { get; private set; } = "";

    public string PlayerUID { get; private set; } = "";
    public string RoundId { get; private set; } = "";
    public string TeamId { get; private set; } = "";

    /// <summary>The ids of a simulated round.</summary>
    public void SetDebugRoundData(string playerId, string roundId, string teamId) => (PlayerUID, RoundId, TeamId) = (playerId, roundId, teamId);

    public void SetHttpToken(string token)
    {
        HttpToken = token;
        Log.log("设置httpToken");
    }

    protected override void OnCreated() => instance = this;

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }
}
