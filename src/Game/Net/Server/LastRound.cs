using System.Collections;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>How a server goes that was asked to: its round may run on for a while, is reported, and leaves no player standing.</summary>
static class LastRound
{
    /// <summary>For the players to see the end and leave by themselves.</summary>
    const double FarewellSeconds = 10;
    const double WordSeconds = 1, ReportSeconds = 5;

    /// <summary>Ends the process when all is done.</summary>
    /// <param name="graceSeconds">The whole time that the server has. The last of it is kept for the farewell.</param>
    public static IEnumerator Run(ServerPlatformBase platform, double graceSeconds)
    {
        EngineLog.Info($"The server was asked to end. It takes no new round; one that runs has {graceSeconds} s.");
        yield return Until(() => !IsPlayed(platform), graceSeconds - FarewellSeconds - ReportSeconds);
        if (IsPlayed(platform))
        {
            EngineLog.Info("The time is over: the round ends as it stands.");
            if (BattleHelper.GetNetManager<BattleManager>()?.CurGameMode is { battleHasBegin: true, battleHasEnd: false } mode)
            {
                mode.EndAsItStands();
                yield return Until(() => !IsPlayed(platform), FarewellSeconds);
            }
            TavrinNetworkManager.Instance?.SendEverybodyAway();
            yield return Until(() => !IsPlayed(platform), WordSeconds);
        }
        platform.stopServerAndDestory();
        yield return Until(static () => !WebRequest.IsAnyUnderWay, ReportSeconds);
        FrameLoop.Quit();
    }

    /// <summary>Ends the process as soon as its players have heard of it.</summary>
    public static IEnumerator Close()
    {
        TavrinNetworkManager.Instance?.SendEverybodyAway();
        yield return Until(static () => NetworkServer.Connections.Count == 0, WordSeconds);
        FrameLoop.Quit();
    }

    /// <summary>Players are in the battle, or the fleet has sent them and they are on their way.</summary>
    static bool IsPlayed(ServerPlatformBase platform) =>
        platform.checkInBattle && (NetworkServer.Connections.Count > 0 || ServerConst.Settings.runOnGSE && TavrinNetworkManager.Instance is { IsDeserted: false });

    static Wait Until(Func<bool> isOver, double seconds)
    {
        var end = Time.Real + seconds;
        return Wait.Until(() => isOver() || Time.Real >= end);
    }
}
