using Md;

namespace Tavrin.Services.Lobby;

/// <summary>How a round has ended for a player.</summary>
/// <param name="Teams">So many have played it.</param>
sealed record RoundResult(GetSummaryRsp Summary, int Teams);
