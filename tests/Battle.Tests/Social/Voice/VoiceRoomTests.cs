/*
 * Plays a battle's voice chat through without a real voice service and checks which rooms get
 * joined, who is heard, whether the microphone is open and what the player reads. Round and team
 * events make the manager ask for rooms. The tests then supply the service's answers through
 * Report or Admit, and the outcome is read back from the test voice and the talk model. Answers
 * come only when a test reports them, so the order of the calls is itself what many tests examine.
 * Where the game must react by itself, game time is run before the check.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Social;

namespace Tavrin.Battle.Tests;

public sealed class VoiceRoomTests
{
    /// <summary>
    /// xUnit constructs the class anew for each test case, so each case reports to and reads from
    /// its own test voice.
    /// </summary>
    readonly TestVoice voice = new();

    static TalkRealTimeMgr Manager => TalkRealTimeMgr.instance;
    static TalkSubModel Model => TalkSubModel.Instance;

    /// <summary>
    /// The round is announced before the team, and Joins is expected in that order. The default ids
    /// are also the room names that the tests look for.
    /// </summary>
    static void EnterBattle(string round = "round", string team = "team")
    {
        EventCenter.fire(Events.CLIENT_ROUND_ID_CHANGE_EVENT, "", round);
        EventCenter.fire(Events.CLIENT_TEAM_ID_CHANGE_EVENT, "", team);
    }

    /// <summary>
    /// Lets 0.3 seconds of game time pass before reading. If no message view stands by then, the
    /// lookup throws, so a missing message fails the test as well.
    /// </summary>
    static string Message()
    {
        GameWorld.Run(seconds: 0.3);
        return HudRig.FindView("FlowMsgView/text")!.Get<Text>()!.Value;
    }

    /// <summary>A squad's battle, with its voice rooms open.</summary>
    TestBattle EnterSquad()
    {
        var battle = TestBattle.Survival(teamSize: 4);
        voice.Admit();
        return battle;
    }

    /// <summary>
    /// The first pair of ids must lead to no join, the second joins both rooms and the third
    /// repeats them without effect, which leaves exactly two entries.
    /// </summary>
    [Fact]
    public void A_test_round_joins_nothing_and_a_room_is_joined_once()
    {
        EnterBattle("testRoundID", "testTeamID");
        EnterBattle();
        EnterBattle();
        Assert.Equal(["round", "team"], voice.Joins);
    }

    /// <summary>
    /// The round changes for the second battle but the team id does not. The manager must therefore
    /// forget the team's room on leaving, whether the join had succeeded or failed, or the last
    /// "team" would be missing from Joins.
    /// </summary>
    [Theory, InlineData(EVoiceEvent.Joined), InlineData(EVoiceEvent.JoinFailed)]
    public void The_same_team_gets_its_rooms_in_the_next_battle(EVoiceEvent outcome)
    {
        EnterBattle();
        voice.Report(outcome, "round");
        voice.Report(outcome, "team");
        Assert.True(Manager.LeaveAllRoom());
        voice.Report(EVoiceEvent.LeftAll);
        Assert.True(Manager.CheckIsOutRoom());

        EnterBattle("next");
        Assert.Equal(["round", "team", "next", "team"], voice.Joins);
    }

    /// <summary>
    /// LeaveAllRoom comes before the report of the lost team room. A loss that belongs to leaving
    /// must keep the chosen talk type, whereas losing a room in mid-battle can end in MUTE.
    /// </summary>
    [Fact]
    public void Whom_the_end_of_a_battle_takes_out_of_his_rooms_still_wants_to_talk()
    {
        EnterBattle();
        voice.Admit();
        Model.SetTalkType(TalkType.TEAM_TALK);
        Manager.LeaveAllRoom();
        voice.Report(EVoiceEvent.LeftOne, "team", error: EVoiceError.NoSuchRoom);
        voice.Report(EVoiceEvent.LeftAll);
        Assert.Equal(TalkType.TEAM_TALK, Model.m_TalkType);
    }

    [Fact]
    public void In_Survival_he_hears_everybody_until_he_has_landed_then_his_team_and_who_stands_near()
    {
        // The second pass shows that nothing of the first battle, such as its team-only listening
        // or its names, carries over into the next one.
        for (var time = 0; time < 2; time++)
        {
            var battle = EnterSquad();
            Model.SetListenerType(ListenerType.ALL_LISTENER, canBoo: false);
            Assert.Equal(IVoice.Everybody, HeardIn(battle));

            battle.AddPlayer("mate", team: TestBattle.PlayerId);
            var other = battle.AddPlayer("other");
            battle.Begin();
            // The other player is heard at 10 metres, lost at 40 and heard again at 10, so
            // distance is judged anew as he moves. The team mate stays audible throughout.
            foreach (var (metres, heard) in ((int, string)[])[(10, "mate|other"), (40, "mate"), (10, "mate|other")])
            {
                battle.Place(other, battle.Player.Transform.Position + Vector3.UnitX * metres);
                Assert.Equal(heard, HeardIn(battle));
            }
            battle.AddPlayer("late mate", team: TestBattle.PlayerId);
            Assert.Equal("late mate|mate|other", HeardIn(battle));
            // Read without running any game time, unlike the checks through HeardIn: a new
            // listener choice has to take effect at once.
            Model.SetListenerType(ListenerType.TEAM_LISTENER, canBoo: false);
            Assert.Equal("late mate|mate", voice.Heard);

            battle.Leave();
            // Leaving is complete only when the service confirms it, so this report must come
            // before the next pass opens new rooms.
            voice.Report(EVoiceEvent.LeftAll);
        }

        string HeardIn(TestBattle battle)
        {
            battle.Run(seconds: 1.5);
            return voice.Heard;
        }
    }

    /// <summary>
    /// In the second row the player chose his team but the service reports the round's room: the
    /// text follows the report while the choice stays. A missing microphone, by contrast, sets the
    /// choice to MUTE.
    /// </summary>
    [Theory]
    [InlineData(EVoiceEvent.SpeaksToRoom, "team", EVoiceError.None, "Voice chat: your team", TalkType.TEAM_TALK)]
    [InlineData(EVoiceEvent.SpeaksToRoom, "round", EVoiceError.None, "Voice chat: everyone", TalkType.TEAM_TALK)]
    [InlineData(EVoiceEvent.SpeakFailed, "team", EVoiceError.NoMicrophone, "No microphone was found", TalkType.MUTE)]
    public void A_player_reads_to_whom_he_talks_and_why_he_cannot(EVoiceEvent what, string room, EVoiceError error, string text, TalkType then)
    {
        EnterBattle();
        voice.Admit();
        Model.SetTalkType(TalkType.TEAM_TALK);
        // The same report comes twice and must produce the same text and state again, also when
        // the first one has already muted him.
        for (var again = 0; again < 2; again++)
        {
            voice.Report(what, room, error: error);
            Assert.Equal((text, then), (Message(), Model.m_TalkType));
        }
    }

    [Fact]
    public void In_Team_battle_he_hears_both_sides_or_his_own_with_a_mate_who_came_later()
    {
        TestBattle.Against().Begin();
        voice.Admit();
        GameWorld.Run(seconds: 2);
        Assert.Equal(IVoice.Everybody, voice.Heard);
        Model.SetListenerType(ListenerType.TEAM_LISTENER, canBoo: false);
        // The mate is written straight into the team's data after listening was narrowed to the
        // team, so he is heard only if the manager looks at the team again within the second that
        // follows.
        CharacterManager.GetLocalTeamModel()!.TeamData[999] = new TeamData { PlayerID = "late", NetId = 999 };
        GameWorld.Run(seconds: 1);
        Assert.Contains("late", voice.Heard);
    }

    [Fact]
    public void A_spectator_hears_his_team_alone()
    {
        var battle = EnterSquad();
        var mate = battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var other = battle.AddPlayer("other");
        battle.Begin();
        // Both players stand on the very same spot, so distance cannot be why only the mate is
        // still heard once the player spectates.
        foreach (var player in (CharacterNetCore[])[mate, other]) battle.Place(player, battle.Player.Transform.Position + Vector3.UnitX);
        battle.Run(seconds: 1);
        Assert.Equal("mate|other", voice.Heard);

        Arena.Fell(battle.Player, by: other);
        battle.Run(seconds: 0.1);
        Arena.Fell(battle.Player, by: other);
        TestBattle.RunUntil(CharacterManager.CheckLocalIsWatchBattleState, "the player to watch his mate");
        battle.Run(seconds: 1);
        Assert.Equal("mate", voice.Heard);
    }

    /// <summary>
    /// Choosing a lost room mutes him and asks for that room again without the wait of the ordinary
    /// retry; for "team" Joins becomes round, team, team. The choice is kept in mind meanwhile and
    /// takes effect when the service reports the join.
    /// </summary>
    [Theory, InlineData("round", TalkType.ALL_TALK, "Could not switch to everyone"), InlineData("team", TalkType.TEAM_TALK, "Could not switch to the team")]
    public void Who_talks_to_a_lost_room_joins_it_at_once_and_is_heard_then(string room, TalkType choice, string text)
    {
        EnterBattle();
        voice.Admit();
        voice.Report(EVoiceEvent.LeftOne, room, error: EVoiceError.Unreachable);
        Model.ChooseTalk(choice);
        Assert.Equal((TalkType.MUTE, true, text), (Model.m_TalkType, voice.IsMicrophoneMute, Message()));
        Assert.Equal(["round", "team", room], voice.Joins);

        voice.Report(EVoiceEvent.Joined, room);
        Assert.Equal((room, choice, false), (voice.SpeakRoom, Model.m_TalkType, voice.IsMicrophoneMute));
    }

    [Fact]
    public void A_refusal_mutes_him_and_is_told_with_its_code()
    {
        EnterBattle();
        voice.Admit();
        // This first choice is accepted, so the mute state found at the end comes from the later
        // refusal.
        Model.SetTalkType(TalkType.ALL_TALK);
        voice.SpeakAnswer = EVoiceError.Refused;
        Model.SetTalkType(TalkType.TEAM_TALK);
        Assert.Equal((TalkType.MUTE, true, "Voice error, code -11"), (Model.m_TalkType, voice.IsMicrophoneMute, Message()));
    }

    /// <summary>
    /// The first six seconds bring both rooms back once. After that "round" is refused and dropped,
    /// while "team" is merely unreachable and gets one more attempt, which makes five joins.
    /// </summary>
    [Fact]
    public void A_lost_room_is_joined_again_and_again_unless_it_refuses_him()
    {
        EnterBattle();
        voice.Admit();
        voice.Report(EVoiceEvent.LeftOne, "round", error: EVoiceError.Unreachable);
        voice.Report(EVoiceEvent.LeftOne, "team", error: EVoiceError.Unreachable);
        GameWorld.Run(seconds: 6);
        voice.Report(EVoiceEvent.JoinFailed, "round", error: EVoiceError.Refused);
        voice.Report(EVoiceEvent.JoinFailed, "team", error: EVoiceError.Unreachable);
        GameWorld.Run(seconds: 6);
        Assert.Equal(["round", "team", "round", "team", "team"], voice.Joins);
    }

    /// <summary>
    /// This team id opens no room, so only the round's room exists. Choosing the team must close
    /// the microphone that was open to everyone, or his words would still reach the whole round.
    /// </summary>
    [Fact]
    public void Words_for_a_team_without_a_room_do_not_go_to_everybody()
    {
        EnterBattle(team: "testTeamID");
        voice.Admit();
        Model.SetTalkType(TalkType.ALL_TALK);
        Assert.False(voice.IsMicrophoneMute);
        Model.SetTalkType(TalkType.TEAM_TALK);
        Assert.Equal((true, TalkType.MUTE), (voice.IsMicrophoneMute, Model.m_TalkType));
        Assert.Contains(HudRig.FindView("FlowMsgView")!.GetAllInChildren<Text>(), static line => line.Value == LanguageUtil.GetDescTextByKey(294));
    }

    [Fact]
    public void The_rooms_pause_with_the_game_and_resume_also_when_the_pause_is_reported_late()
    {
        Application.SetPaused(true);
        Assert.True(voice.IsPaused);
        Application.SetPaused(false);
        // The report of the pause arrives after the game has resumed, and must not leave the rooms
        // paused.
        voice.Report(EVoiceEvent.Paused);
        Assert.False(voice.IsPaused);
    }

    /// <summary>
    /// Volumes set before the service has started must be kept and applied on Started. Zero is a
    /// volume like any other: it must survive the join and not be taken for "not set".
    /// </summary>
    [Fact]
    public void The_players_volumes_hold_from_before_the_start_and_over_a_join()
    {
        Manager.Init();
        Manager.SetMicrouphoneVolume(37);
        Manager.SetVoiceVolume(62);
        voice.Report(EVoiceEvent.Started);
        Assert.Equal((37u, 62u), (voice.MicrophoneVolume, voice.SpeakerVolume));
        Manager.SetVoiceVolume(0);

        EnterBattle();
        voice.Admit();
        GameWorld.Run(seconds: 2);
        Assert.Equal((37u, 0u), (voice.MicrophoneVolume, voice.SpeakerVolume));
    }

    [Fact]
    public void Only_a_team_mate_gets_a_speaking_mark_and_a_broken_report_is_ignored()
    {
        var mate = EnterSquad().AddPlayer("mate", team: TestBattle.PlayerId).NetId;
        var marks = new List<(uint, bool)>();
        EventCenter.register(Events.CLIENT_TEAM_NUMBER_SPEAK, (netId, isSpeaking) => marks.Add((netId, isSpeaking)));
        // Only the last two reports are complete and concern the team's room. The others name the
        // round's room, lack a field or hold "x" where a number belongs, and none of them may
        // throw or add a mark.
        foreach (var report in (string[])["20,0,round,stranger", "20,0,mate", "20,x,team,mate", "20,0,team,mate", "21,0,team,mate"]) Manager.OnEvent(report);
        Assert.Equal([(mate, true), (mate, false)], marks);
    }

    /// <summary>
    /// A fresh model reads back what an earlier one stored under the player's name. Another player,
    /// a file that is not valid JSON and a name with path parts in it all end in the default, true.
    /// </summary>
    [Theory]
    [InlineData("ann", "ann", null, false)]
    [InlineData("ann", "bob", null, true)]
    [InlineData("ann", "ann", "{ broken", true)]
    [InlineData("/../ann", "/../ann", null, true)]
    public void The_first_talk_is_remembered_for_each_player(string talker, string next, string? spoiledFile, bool isFirst)
    {
        StartAs(talker).SetFirstOpenBoo(false);
        var file = $"{Folders.Data}{talker}_Talk.json";
        if (spoiledFile != null) File.WriteAllText(file, spoiledFile);
        Assert.Equal(isFirst, StartAs(next).GetFirstOpenBoo());

        static TalkSubModel StartAs(string player)
        {
            // The player's id has to be in place before Init, since the stored answer is looked up
            // by player.
            CharacterDataManager.instance!.SetDebugRoundData(player, "", "");
            var model = new TalkSubModel();
            model.Init();
            return model;
        }
    }
}
