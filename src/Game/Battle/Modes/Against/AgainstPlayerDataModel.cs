namespace Tavrin.Battle;

/// <summary>A player's line on the score board of a battle of two teams.</summary>
public sealed class AgainstPlayerDataModel
{
    /// <summary>The order of joining, from 1. Whoever takes over the record keeps it.</summary>
    public uint index;
    public int rank;
    public int teamRank;
    public int rankScore;
    public uint netID;
    public string? teamID;
    public string? nickName;
    public int level;
    public string? headImg;
    public uint killNum;
    public uint deadNum;
    public uint assistNum;

    /// <summary>Kills per death.</summary>
    public float kd;
}
