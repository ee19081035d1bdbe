/*
 * Checks the answers of Admission to a player who asks to connect, create or bind, for the
 * survival and the against mode. Each row names the facts that are true, and the words become the
 * flags of one Admission that both modes are asked about.
 */
using static Tavrin.Net.ServerErrorCode;
using Tavrin.Net;

namespace Tavrin.Battle.Tests.Modes;

public sealed class AdmissionTests
{
    [Theory]
    [InlineData("ready", OK, OK, OK, OK, OK)]
    [InlineData("ready known", ReConnect, OK, OK, OK, OK)]
    [InlineData("", ServerNotReady, OK, OK, OK, OK)]
    [InlineData("begun", ServerNotReady, OK, NotConnectBeforeBattleStart, ServerNotReady, NotConnectBeforeBattleStart)]
    [InlineData("ready begun", OK, OK, NotConnectBeforeBattleStart, BattleHasBegin, NotConnectBeforeBattleStart)]
    [InlineData("ready begun welcome", OK, OK, NotConnectBeforeBattleStart, OK, NotConnectBeforeBattleStart)]
    [InlineData("ready begun known", ReConnect, OK, OK, BattleHasEnd, ServerDisableConnect)]
    [InlineData("ready begun known welcome", ReConnect, OK, OK, OK, OK)]
    [InlineData("ready begun known welcome ended", BattleHasEnd, BattleHasEnd, BattleHasEnd, BattleHasEnd, BattleHasEnd)]
    public void Each_mode_answers_by_how_the_battle_stands(
        string facts, ServerErrorCode connect, ServerErrorCode create, ServerErrorCode bind, ServerErrorCode againstConnect, ServerErrorCode againstBind)
    {
        var asked = new Admission(
            HasBegun: facts.Contains("begun"), HasEnded: facts.Contains("ended"), IsServerReady: facts.Contains("ready"),
            IsKnown: facts.Contains("known"), MayReturn: facts.Contains("welcome"));
        Assert.Equal((connect, create, bind), (asked.SurvivalConnect(), asked.SurvivalCreate(), asked.SurvivalBind()));
        Assert.Equal((againstConnect, againstBind), (asked.AgainstConnect(), asked.AgainstBind()));
    }
}
