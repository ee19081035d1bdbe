/*
 * Forms the body that RequestBattleAIDataModel reuses for all its tries.
 */
namespace Tavrin.Net;

/// <summary>Asks for bots.</summary>
public sealed class MultiAIDataReq
{
    public string? RoundId;
    public int AiCount;
    public int BattleType;
}
