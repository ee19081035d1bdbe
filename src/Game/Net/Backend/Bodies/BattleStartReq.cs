namespace Tavrin.Net;

/// <summary>The battle proper has begun. All times of the backend are Unix seconds.</summary>
public sealed class BattleStartReq
{
    public string? RoundId;
    public int StartTime;
}
