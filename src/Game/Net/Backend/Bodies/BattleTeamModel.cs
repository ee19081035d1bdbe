namespace Tavrin.Net;

/// <summary>A team in a battle's report.</summary>
public sealed class BattleTeamModel
{
    public string? TeamId;
    public List<BattlePlayeModel>? Players;
}
