using System.Collections;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Battle;

// On the server: the one way from the battle to the result, for whoever dies, wins, leaves or has watched enough.
public sealed partial class GameModeSurvival
{
    /// <summary>How long a death is left on the screen where no kill-cam shows it.</summary>
    const float AfterDeathSeconds = 3;

    static float GazeSeconds => BattleHelper.GetNetManager<PlayerGazeManager>()?.GetWholeTime() / 1000f ?? AfterDeathSeconds;

    public override void EndAsItStands()
    {
        doServerSettle();
        AfterReports(Rpc_ClientEnterSettle);
    }

    /// <param name="isActiveQuit">He goes to his result now. Else the battle is over for everybody, and he may see the end.</param>
    void OnSettle(Connection connection, bool isActiveQuit)
    {
        if (!isActiveQuit) makePlayerToSettle(connection, isActiveQuit);
        // Whoever leaves the warm-up has played nothing.
        else if (battleHasBegin) StartRoutine(SendToResult(connection));
    }

    /// <summary>The last report may be of his death. His friends have fought on since, and are in his result too.</summary>
    IEnumerator SendToResult(Connection connection)
    {
        for (var i = 0; i < SettleDownFrames && !battleHasEnd; i++) yield return null;
        reportBattleDataToLobServer();
        AfterReports(() => makePlayerToSettle(connection, isActiveQuit: true));
    }
}
