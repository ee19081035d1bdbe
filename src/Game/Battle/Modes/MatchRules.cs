using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Battle;

/// <summary>What is asked about the running match.</summary>
static class MatchRules
{
    /// <summary>Every team has one member.</summary>
    public static bool IsSolo => TavrinNetworkManager.Instance is { IsSingleMode: true };

    /// <summary>Others may be in his team, who hear and read what he says.</summary>
    public static bool HasTeams => !IsSolo && !IsTraining;

    public static bool IsSurvival => Mode == EPlayMode.SurvivalMode;

    public static bool IsTraining => Mode == EPlayMode.TrainingMode;

    public static bool IsTeamBattle => Mode == EPlayMode.AgainstMode;

    /// <summary>On the server: the players wait for the battle to begin, and nobody can hurt another. Training begins at once.</summary>
    public static bool IsWarmUp => Battle?.CurGameMode is { battleHasBegin: false } && !IsTraining;

    /// <summary>Also on clients: the players can hurt each other.</summary>
    public static bool IsFight => Battle?.CurrState is eGameState.GameStateBattle or eGameState.GameStateAgainstBattle;

    /// <summary>Also on clients: a player fights in Survival, and neither waits nor flies any more.</summary>
    public static bool HasLanded(CharacterNetCore player) =>
        Battle?.CurrState == eGameState.GameStateBattle && player.StateComp.CurStateType is not (EStateType.Ready or EStateType.ParachutingState);

    public static bool IsSettled => Battle?.CurGameMode is { IsSettle: true };

    public static bool TakesTestCommands => ServerConst.Settings.enableTestCommands;

    static EPlayMode? Mode => TavrinNetworkManager.Instance?.curPlayMode;

    static BattleManager? Battle => BattleHelper.GetNetManager<BattleManager>();
}
