using Tavrin.Battle;

namespace Tavrin.Services.Matching;

/// <summary>What the tables say of one kind of match.</summary>
/// <param name="Code">The rows of BattleModel and BattleMatch: "1001-9".</param>
/// <param name="MostPlayers">Humans and bots.</param>
sealed record MatchKind(string Code, string Name, EPlayMode Mode, int TeamSize, int MostPlayers, TimeSpan LongestWait, int BotLevel, int[] MapIds)
{
    public bool HasTwoSides => Mode == EPlayMode.AgainstMode;
}
