namespace Tavrin.Battle;

/// <summary>A team as a plain record of the server's player entries.</summary>
public sealed class TeamDataNode(string teamId)
{
    public string TeamID { get; } = teamId;

    public Dictionary<uint, PlayerDataNode> playerDataDict { get; } = [];
}
