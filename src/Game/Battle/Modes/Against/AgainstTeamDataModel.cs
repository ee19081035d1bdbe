namespace Tavrin.Battle;

/// <summary>The score of a team in a battle of two teams.</summary>
public sealed class AgainstTeamDataModel
{
    public int teamScore;
}
