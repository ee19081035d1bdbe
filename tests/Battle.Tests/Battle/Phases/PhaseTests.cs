/*
 * Checks how a battle passes from warm-up to fight in Survival, how Training skips the warm-up,
 * and what is left when either ends. The constructor opens the lobby and starts the event trace
 * before a battle exists, so that the events of its start are caught. Tests then create a battle,
 * move it on with Run or Begin, and compare the lines that trace.Take hands over. Take also
 * empties the trace, so each call covers only what came since the one before.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle.Tests.Phases;

public sealed class PhaseTests
{
    readonly EventTrace trace;

    public PhaseTests()
    {
        TestBattle.OpenLobby();
        trace = new EventTrace()
            .Of(Events.SERVER_START_BATTLE, Events.GAME_STATE_BATTLE_SERVER_INIT, Events.GAME_STATE_PREBATTLE_CLIENT_CLEAR, Events.STATEVIEW_RESETINFO)
            .Of(Events.SERVER_STATE_CHANGE)
            .Of(Events.ROOM_STATE_CHANGE);
    }

    [Fact]
    public void Survival_warms_up_until_enough_have_come_and_then_counts_down_to_the_battle()
    {
        // The override has to stand before the battle is created, which then starts with a minimum
        // of three.
        Assert.True(ConfigOverrides.Add("ServerConfig.minPlayersOneRoom=3"));
        var battle = TestBattle.Survival();
        var warmUp = Assert.IsType<GameStatePreBattle>(battle.Manager.StateManager.CurStateIns);
        Assert.Equal(["SERVER_STATE_CHANGE GameStatePreBattle", "STATEVIEW_RESETINFO"], trace.Take());
        Assert.Equal(eGameState.Undefined, battle.Manager.CurrState);

        var countdown = new EventTrace().Of(Events.STATEVIEW_COUNTDOWN);
        var second = battle.AddPlayer("second");
        battle.AddBot("bot");
        battle.Run(seconds: 2);
        // The host's player and "second" make two of the three needed. The bot does not count, or
        // the countdown would have begun.
        Assert.Empty(countdown.Lines);
        Assert.Equal(EStateType.Ready, second.StateComp.CurStateType);

        // Both values are read before the third player comes, since his arrival starts the
        // countdown.
        var (seconds, start) = (warmUp.remainTime, Time.Now);
        battle.AddPlayer("third");
        // A fourth player must not start the count anew: the time and the lines checked below
        // allow for one countdown only.
        battle.AddPlayer("fourth");
        battle.Begin().Run(seconds: 0.1);
        Assert.InRange(Time.Now - start, seconds, seconds + 1);
        // The count begins one below the full time and tells zero twice: for 5 seconds the lines
        // are 4, 3, 2, 1, 0, 0.
        Assert.Equal(Enumerable.Range(0, seconds).Reverse().Append(0).Select(left => $"STATEVIEW_COUNTDOWN {left}"), countdown.Lines);
        Assert.Equal(
            [
                "GAME_STATE_PREBATTLE_CLIENT_CLEAR", "SERVER_STATE_CHANGE GameStateBattle", "ROOM_STATE_CHANGE Undefined GameStateBattle",
                "SERVER_START_BATTLE", "GAME_STATE_BATTLE_SERVER_INIT",
            ],
            trace.Take());
        Assert.False(warmUp.IsAlive());
        Assert.Equal(EStateType.Alive, second.StateComp.CurStateType);
        AssertAtStartPoint(battle.Player);
    }

    [Fact]
    public void Training_starts_its_player_alive_at_the_start_point_and_never_reports()
    {
        var battle = TestBattle.Training();
        battle.Run(seconds: 1.2);
        Assert.Equal(["SERVER_STATE_CHANGE GameStateTraining", "SERVER_START_BATTLE"], trace.Take());
        // CurrState and battleHasBegin stay at their first values in Training, although
        // SERVER_START_BATTLE has been fired.
        Assert.Equal((eGameState.Undefined, false), (battle.Manager.CurrState, battle.Manager.CurGameMode!.battleHasBegin));
        // The ids show the order of spawning: manager, state, game mode.
        Assert.Equal([1u, 2u, 3u], [battle.Manager.NetId, battle.Manager.StateManager.CurStateIns!.NetId, battle.Manager.CurGameMode.NetId]);
        AssertAtStartPoint(battle.Player);

        battle.Leave();
        // The only request of the whole session is the one for the character data; a battle report
        // would add a path here.
        Assert.Equal([ServerHttpManager.url_requestCharacterData], battle.Backend.Posts.Select(post => post.Path));
    }

    [Fact]
    public void Nobody_stays_down_in_Training()
    {
        var battle = TestBattle.Training();
        battle.Player.StateComp.ChangeCharState(EStateType.FallDown);
        EventCenter.fire(Events.ON_PLAYER_WEAK_TO_DIE, battle.Player.NetId);
        battle.Run(seconds: 0.1);
        Assert.Equal(EStateType.Alive, battle.Player.StateComp.CurStateType);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_fall_of_five_seconds_ends_on_a_ready_position_in_the_warm_up_only(bool hasBegun)
    {
        const float High = 2000;
        var battle = TestBattle.Survival();
        if (hasBegun) battle.Begin().Run(seconds: 0.1);
        var player = battle.Player.Transform;
        battle.Place(battle.Player, player.Position with { Y = High });
        battle.Run(seconds: 4.8);
        // After 4.8 s he must still be high up in both cases, so he is not brought back before the
        // five seconds are over.
        Assert.InRange(player.Position.Y, High / 2, High - 10);

        battle.Run(seconds: 0.7);
        // At 5.5 s the warm-up has put him back on the ground, while in a begun battle he goes on
        // falling.
        Assert.Equal(hasBegun, player.Position.Y > High / 2);
        Assert.All(GameWorld.TakeErrors(), error => Assert.Contains("拉回出生点", error));
    }

    [Fact]
    public void The_ready_area_has_its_circle_during_the_warm_up_only()
    {
        var node = new SceneObject("Dummy_001", new SceneObject("ReadyPlane"));
        // The plane is made before the battle, so it must outlive the change of scene to be found
        // there.
        node.Parent!.KeepAcrossScenes();
        var battle = TestBattle.Survival();
        // The circle is loaded over some frames, so the test waits until it hangs under the node.
        TestBattle.RunUntil(() => Scenes.FindObject("ReadyPlane/Dummy_001")!.Transform.ChildCount == 1, "the circle");
        var circle = Scenes.FindObject("ReadyPlane/Dummy_001")!.Transform.GetChild(0);
        battle.Begin().Run(seconds: 0.1);
        Assert.False(circle.IsAlive());
    }

    [Fact]
    public void Who_leaves_while_the_circle_of_the_ready_area_loads_leaves_no_error()
    {
        var battle = TestBattle.Survival();
        var plane = new SceneObject("ReadyPlane");
        _ = new SceneObject("Dummy_001", plane);
        // The state has started already, without a plane. Starting its client part again, now that
        // there is one, sets off the loading of the circle.
        battle.Manager.StateManager.CurStateIns!.onClientStart();
        // The parent goes while the load is under way; the second that follows lets the load
        // finish and meet the missing node.
        plane.DestroyNow();
        battle.Run(seconds: 1);
        Assert.Empty(GameWorld.TakeErrors());
    }

    [Fact]
    public void A_battle_begins_as_the_first_did_whatever_the_process_has_played_since()
    {
        var first = PlayTraining();

        // This battle differs in mode, teams and a death, so that anything it leaves in static
        // state shows up in the second description.
        var survival = TestBattle.Survival(teamSize: 2);
        var rival = survival.AddPlayer("rival");
        survival.Begin();
        rival.CharDataOwner.Suicide();
        survival.Leave();

        // Listening starts after the Survival battle has been left, so a line here could only come
        // from a call that outlived it.
        var lateCalls = new EventTrace().Of(Events.CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE);
        Assert.Equal(first, PlayTraining());
        Assert.Empty(lateCalls.Lines);
    }

    static void AssertAtStartPoint(CharacterNetCore player)
    {
        // Height is left out: only the distance on the ground has to be within half a metre.
        var away = player.Transform.Position - BattleHelper.GetNetManager<MapManager>()!.StartPoint!.Position;
        Assert.InRange((away with { Y = 0 }).Length(), 0, 0.5f);
    }

    /// <summary>The events of its start, then what there is and who listens to what.</summary>
    string[] PlayTraining()
    {
        // Drops the lines of earlier battles, so that the description holds this start alone.
        trace.Take();
        var battle = TestBattle.Training();
        battle.Run(seconds: 4);
        var registries = battle.Manager.DataManager;
        // The events keep their order, as it is part of what is compared. Objects and listeners
        // are sorted, because the order in which they are listed does not matter.
        string[] description =
        [
            .. trace.Take(),
            $"{registries.GetAllPlayer().Count} players, {registries.GetVisibleCharacters().Count} seen, {registries.GetAllDamageableTarget().Count} targets",
            .. NetworkServer.Objects.Select(o => $"{o.Name} is seen: {o.IsSeenByLocalClient}").Order(),
            .. EventCenter.theRouter.SelectMany(entry => entry.Value.Select(listener => $"{listener.Method.DeclaringType!.Name} hears {entry.Key}"))
                .Where(line => !line.Contains("DisplayClass")).Order(),
        ];
        battle.Leave();
        // The manager must be gone before the next battle is created, or that one could find the
        // old one.
        Assert.Null(BattleHelper.GetNetManager<BattleManager>());
        return description;
    }
}
