using Tavrin.Battle;
using Tavrin.Net;

namespace Tavrin.Character;

/// <summary>What the rules of a character ask about the running match.</summary>
static class MatchRules
{
    /// <summary>Every team has one member.</summary>
    public static bool IsSolo => TavrinNetworkManager.Instance is { IsSingleMode: true };

    public static bool IsSurvival => Battle?.CurGameModelType == eGameModel.GameModelSurvival;

    public static bool IsTraining => Battle?.CurGameModelType == eGameModel.GameModelTraning;

    /// <summary>On the server: the players wait for the battle to begin, and nobody can hurt another. Training begins at once.</summary>
    public static bool IsWarmUp => Battle?.CurGameMode is { battleHasBegin: false } && !IsTraining;

    /// <summary>Also on clients: the players can hurt each other.</summary>
    public static bool IsFight => Battle?.CurrState is eGameState.GameStateBattle or eGameState.GameStateAgainstBattle;

    public static bool IsSettled => Battle?.CurGameMode is { IsSettle: true };

    public static bool TakesTestCommands => ServerConst.enableTestCommands;

    static BattleManager? Battle => BattleHelper.GetNetManager<BattleManager>();
}
