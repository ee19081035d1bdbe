namespace Tavrin.Net;

/// <summary>The teams of a simulated round.</summary>
public sealed class DebugRoundDataRsp
{
    public int BattleMapId;
    public List<DebugRoundTeamData>? TeamList;
}
