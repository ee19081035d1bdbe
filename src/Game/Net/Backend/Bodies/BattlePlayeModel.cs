namespace Tavrin.Net;

/// <summary>A player in a battle's report, with the figures of Survival or those of Against.</summary>
public sealed class BattlePlayeModel
{
    public string? PlayerId;
    public int BeginTime;
    public int EndTime;
    public PickupItem[]? PickupItems;
    public BattlePlayerDataModel? BattleData;
    public AgainstSettlePlayerDataModel? RivalryBattleRecode;
}
