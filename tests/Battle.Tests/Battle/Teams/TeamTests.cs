/*
 * Checks what teams share and what stays hidden from others: team data, markers over mates, map
 * marks, news of lost connections and invitations to jump together. The host's player belongs to
 * the team Ours, and others join it by passing that id to AddPlayer. Tests act through events,
 * commands or the team model, and read results on the host's side, which is the only client whose
 * events and views can be seen here. That is why a message meant for someone else shows as a
 * missing line.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle.Tests.Teams;

public sealed class TeamTests
{
    const string Ours = TestBattle.PlayerId;

    /// <summary>
    /// Looked up on each use, because the manager belongs to the battle that is running.
    /// </summary>
    static TeamManager Teams => BattleHelper.GetNetManager<TeamManager>()!;

    [Fact]
    public void A_solo_match_has_no_teams()
    {
        // The team id is passed on purpose: a solo match must ignore it.
        TestBattle.Survival().AddPlayer("other", Ours);
        Assert.Empty(Teams.teamDict);
        Assert.Equal("", CharacterManager.GetTeamID());
    }

    [Fact]
    public void A_team_is_sent_to_its_members_alone_and_a_host_hears_only_its_own()
    {
        var battle = TestBattle.Survival(teamSize: 4);
        var trace = new EventTrace().Of(Events.CLIENT_RESPON_TEAMMODEL, team => team.TeamID).Of(Events.UPDATE_TEAM_INFO, members => members[0].TeamID);
        var mate = battle.AddPlayer("mate", Ours);
        var rival = battle.AddPlayer("rival", "theirs");
        // The mate's connection now owns a character of the other team. That must not make him an
        // observer of that team, which the check of theirs below proves.
        battle.AddBot("bot", "theirs").Identity.AssignOwner(mate.PlayedBy!);
        var (ours, theirs) = (Teams.GetTeamModel(Ours)!, Teams.GetTeamModel("theirs")!);
        // The rival belongs to this team already; the call must bring in nobody else.
        theirs.EachOtherAddObs(rival.NetId);
        battle.Begin();

        Assert.Equal([(Ours, 0), ("mate", 1)], ours.GetAllTeamDataArr().Select(member => (member.PlayerID!, member.Num)));
        Assert.Equal([battle.Player.PlayedBy!, mate.PlayedBy!], Observers(ours));
        Assert.Equal([rival.PlayedBy!], Observers(theirs));
        Assert.Same(ours, CharacterManager.GetLocalTeamModel());
        // The events may come more than once, so repeats are dropped; what counts is that no line
        // names the other team.
        Assert.Equal([$"CLIENT_RESPON_TEAMMODEL {Ours}", $"UPDATE_TEAM_INFO {Ours}"], trace.Lines.Distinct().Order());
        // The team panel names him.
        Assert.Null(MarkerOf(mate));

        // A player of the other team can be let in to watch and must lose the view again when he
        // is taken out.
        var spectator = rival.PlayedBy!;
        ours.AddObsForSoul(spectator);
        Assert.Contains(spectator, Observers(ours));
        ours.RemoveSoulFromObs(spectator);
        Assert.DoesNotContain(spectator, Observers(ours));
    }

    [Fact]
    public void A_triangle_hangs_over_those_on_ones_side_whom_nothing_names()
    {
        var battle = TestBattle.Against(mates: 2, enemies: 1);
        var friend = battle.AddPlayer("friend", Ours);
        battle.Begin();
        // Takes the first of the team who is neither the host's player nor the friend, which
        // leaves a bot.
        var bot = TestBattle.Team(Ours).First(player => player != battle.Player && player != friend);
        Assert.Equal([null, null, null], new[] { battle.Player, friend, TestBattle.Team(TestBattle.Enemies)[0] }.Select(MarkerOf));
        // From near it stays small on the screen.
        battle.Place(bot, battle.Player.Transform.Position + battle.Player.Transform.Forward);
        battle.Run(seconds: 0.1);
        Assert.InRange(MarkerOf(bot)!.Transform.LocalScale.X, 0.1f, 0.9f);
        AgainstScoreTests.Kill(bot, by: TestBattle.Team(TestBattle.Enemies)[0]);
        battle.Run(seconds: 0.5);
        // After the death the marker still exists, but is switched off.
        Assert.False(MarkerOf(bot)!.Active);
    }

    /// <summary>
    /// Null means that no marker was made for this player, which differs from one that is inactive.
    /// </summary>
    static SceneObject? MarkerOf(CharacterNetCore player) => player.Get<TeammateIdentity>()!.objIdentityModel;

    [Fact]
    public void Marks_reach_the_own_team_and_nobody_marks_for_another()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var (mate, rival) = (battle.AddPlayer("mate", Ours), battle.AddPlayer("rival"));
        var marks = new List<(bool IsHide, uint Player, Vector2 Place)>();
        EventCenter.register(Events.TeamMate_Mark_Transfer, (isHide, player, place) => marks.Add((isHide, player, place)));
        var (me, place) = (battle.Player.NetId, new Vector2(3, 4));

        EventCenter.fire(Events.TeamMate_Mark, false, me, place);
        // The host's client may not mark in the name of his mate, so this one must not come back.
        EventCenter.fire(Events.TeamMate_Mark, false, mate.NetId, place);
        EventCenter.fire(Events.TeamMate_Mark, true, me, place);
        // The rival marks for himself, as his own client would. The mark is valid but belongs to
        // another team, so the host must not hear it.
        TestBattle.Command(rival.Get<TeamInteraction>()!, "CmdOnTeamMateMark", false, rival.NetId, place);
        battle.Run(seconds: 0.1);
        Assert.Equal([(false, me, place), (true, me, place)], marks);

        marks.Clear();
        EventCenter.fire(Events.Init_MTeam);
        // Starting the team map afresh hides the mark at its last place. No frame runs in between,
        // so this happens within the event itself.
        Assert.Equal([(true, me, place)], marks);
    }

    [Fact]
    public void A_mates_silence_is_told_and_so_is_his_return_but_none_after_he_has_left()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("Wren", Ours);
        battle.AddPlayer("enemy");
        battle.Begin();
        mate.Identity.ForgetOwner();
        // The mate gets a connection whose silence the test can set, so his old owner is dropped
        // first.
        var line = SilentClient.Play(mate.Identity);
        // The pair is played twice to show that a second loss is told like the first.
        foreach (var (unheard, news) in new[] { (3, "Wren has lost the connection"), (0, "Wren is back"), (3, "Wren has lost the connection"), (0, "Wren is back") })
        {
            line.SecondsUnheard = unheard;
            ExpectNews(news);
        }
        TestBattle.Command(mate.SyncNetComp, "Cmd_ActiveDied");
        ExpectNews("Wren has left the battle");

        void ExpectNews(string news)
        {
            battle.Run(seconds: 1);
            // If no message is shown, the null makes the comparison fail with the expected text
            // rather than throw.
            Assert.Equal(news, HudRig.FindView("FlowMsgView/text")?.Get<Text>()!.Value);
            battle.Run(seconds: 4);
        }
    }

    [Fact]
    public void Invitations_and_answers_are_relayed_until_one_of_the_two_has_jumped()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var friend = battle.AddPlayer("mate", Ours);
        var (me, mate) = (battle.Player.NetId, friend.NetId);
        var team = Teams.GetTeamModel<TeamSurvivalModel>(me)!;
        var trace = new EventTrace().Of(Events.PARACHUTING_RECEIVE_INVITE).Of(Events.PARACHUTING_RECEIVE_TRANSFER).Of(Events.PARACHUTING_RESPONSE_AGREE_INVITE);

        team.OnInvite(mate, me);
        // This one is for the mate's client, so it leaves no line in the host's trace.
        team.OnInvite(me, mate);
        team.OnResponseAgreeInvite(me, mate, isAgree: true);
        team.OnTransfer(mate, me);
        // Both ask for the default leader, yet only the mate ends up as a follower; the host's
        // player leads.
        foreach (var member in (CharacterNetCore[])[battle.Player, friend])
            TestBattle.Command(member.Get<ParachutingTeamInteraction>()!, "CmdDefaultFollow", member.NetId);
        friend.Get<ParachutingPlayerInteraction>()!.Jump();
        // After the friend's jump the same calls must be dropped. The trace therefore holds one
        // invitation and one answer, and the following stays as it was.
        team.OnInvite(mate, me);
        team.OnResponseAgreeInvite(me, mate, isAgree: true);
        battle.Run(seconds: 0.1);

        Assert.Equal([$"PARACHUTING_RECEIVE_INVITE {mate}", $"PARACHUTING_RESPONSE_AGREE_INVITE {mate} True", $"PARACHUTING_RECEIVE_TRANSFER {mate}"], trace.Lines);
        Assert.Equal([mate], team.GetTeamMemberParachutingData(me)!.Follow!);
    }

    /// <summary>
    /// Sorted by connection id, so that the comparisons do not depend on the order of the
    /// dictionary.
    /// </summary>
    static IEnumerable<Connection> Observers(TeamModel team) => team.Identity.Observers.Values.OrderBy(connection => connection.Id);
}
