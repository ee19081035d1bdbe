/*
 * Carries one player's Against figures to the backend as the RivalryBattleRecode of a
 * BattlePlayeModel, which goes out as JSON within a BattleAllData.
 */
namespace Tavrin.Net;

/// <summary>A player's figures in Against.</summary>
public sealed class AgainstSettlePlayerDataModel
{
    public PlayerWeapon[]? Weapons;
    public int KillNum;
    public int AssistNum;
    public int DeathNum;
    public int MaxConsecutiveKillNum;
    public int TTL;
    public int HitNum;
    public int HitHeadNum;
    public int TotalShotNum;
    public int RivalryTeamRank;
    public int RivalryTotalRank;
    public ERivalryResult RivalryResult;
}
