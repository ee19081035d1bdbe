using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Social;

namespace Tavrin.Battle.Tests;

public sealed class VoiceRoomTests
{
    readonly TestVoice voice = new();

    static TalkRealTimeMgr Manager => TalkRealTimeMgr.instance;
    static TalkSubModel Model => TalkSubModel.Instance;

    static void EnterBattle(string round = "round", string team = "team")
    {
        EventCenter.fire(Events.CLIENT_ROUND_ID_CHANGE_EVENT, "", round);
        EventCenter.fire(Events.CLIENT_TEAM_ID_CHANGE_EVENT, "", team);
    }

    static void HaveMates(params string[] mates) => EventCenter.fire(Events.UPDATE_TEAM_INFO,
        [.. mates.Prepend(TestBattle.PlayerId).Select(static (id, slot) => new TeamData { PlayerID = id, Num = slot, NetId = 100 + (uint)slot })]);

    [Fact]
    public void A_test_round_joins_nothing_and_a_room_is_joined_once()
    {
        EnterBattle("testRoundID", "testTeamID");
        EnterBattle();
        EnterBattle();
        Assert.Equal(["round", "team"], voice.Joins);
    }

    [Theory, InlineData(EVoiceEvent.Joined), InlineData(EVoiceEvent.JoinFailed)]
    public void The_same_team_gets_its_rooms_in_the_next_battle(EVoiceEvent outcome)
    {
        EnterBattle();
        voice.Report(outcome, "round");
        voice.Report(outcome, "team");
        Assert.True(Manager.LeaveAllRoom());
        if (outcome == EVoiceEvent.Joined) voice.Report(EVoiceEvent.LeftAll);
        Assert.True(Manager.CheckIsOutRoom());

        EnterBattle("next");
        Assert.Equal(["round", "team", "next", "team"], voice.Joins);
    }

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
    public void The_white_list_waits_for_the_room_follows_who_is_near_and_begins_anew_with_each_battle()
    {
        EnterBattle();
        HaveMates("a", "b");
        EventCenter.fire(Events.MSG_UPDATE_ROUND_LISTENER, []);
        Assert.Empty(voice.WhiteLists);

        voice.Admit();
        Model.SetTalkType(TalkType.ALL_TALK);
        EventCenter.fire(Events.MSG_UPDATE_ROUND_LISTENER, ["near"]);
        EventCenter.fire(Events.MSG_UPDATE_ROUND_LISTENER, ["near"]);
        Model.SetListenerType(ListenerType.TEAM_LISTENER, canBoo: false);
        HaveMates();

        Manager.LeaveAllRoom();
        voice.Report(EVoiceEvent.LeftAll);
        EnterBattle("next");
        voice.Report(EVoiceEvent.Joined, "next");
        Model.SetListenerType(ListenerType.ALL_LISTENER, canBoo: false);
        Assert.Equal(["a|b", "near|a|b", "a|b", "", "", "all"], voice.WhiteLists);
    }

    [Theory]
    [InlineData(EVoiceEvent.SpeaksToRoom, "team", EVoiceError.None, "You now talk to your team", TalkType.TEAM_TALK)]
    [InlineData(EVoiceEvent.SpeaksToRoom, "round", EVoiceError.None, "You now talk to everyone", TalkType.TEAM_TALK)]
    [InlineData(EVoiceEvent.SpeakFailed, "team", EVoiceError.NoMicrophone, "No microphone was found", TalkType.MUTE)]
    public void A_player_reads_to_whom_he_talks_and_why_he_cannot(EVoiceEvent what, string room, EVoiceError error, string text, TalkType then)
    {
        EnterBattle();
        voice.Admit();
        Model.SetTalkType(TalkType.TEAM_TALK);
        for (var again = 0; again < 2; again++)
        {
            voice.Report(what, room, error: error);
            GameWorld.Run(seconds: 0.3);
            Assert.Equal((text, then), (HudRig.FindView("FlowMsgView/text")!.Get<Text>()!.Value, Model.m_TalkType));
        }
    }

    [Fact]
    public void In_Team_battle_he_also_hears_a_mate_who_came_later()
    {
        TestBattle.Against().Begin();
        voice.Report(EVoiceEvent.Started);
        voice.Admit();
        Model.SetListenerType(ListenerType.TEAM_LISTENER, canBoo: false);
        CharacterManager.GetLocalTeamModel()!.TeamData[999] = new TeamData { PlayerID = "late", NetId = 999 };
        GameWorld.RunFrames(3);
        Assert.Contains("late", voice.WhiteLists[^1]);
    }

    [Fact]
    public void A_spectator_no_longer_hears_those_who_stood_near_him()
    {
        EnterBattle();
        HaveMates("a");
        voice.Admit();
        EventCenter.fire(Events.MSG_UPDATE_ROUND_LISTENER, ["near"]);
        EventCenter.fire(Events.CLIENT_ON_WATCHED_REPLACE_LOCAL, 7u);
        Assert.Equal(["all", "near|a", "a"], voice.WhiteLists);
    }

    [Fact]
    public void Speaking_to_a_lost_round_joins_it_again_and_speaks_then()
    {
        EnterBattle();
        voice.Admit();
        voice.Report(EVoiceEvent.LeftOne, "round");
        voice.SpeakAnswer = EVoiceError.NoSuchRoom;
        Assert.False(Manager.SpeakToRound());
        Assert.Equal(["round", "team", "round"], voice.Joins);
        GameWorld.Run(seconds: 0.3);
        Assert.Equal($"Voice error, code {(int)EVoiceError.NoSuchRoom}", HudRig.FindView("FlowMsgView/text")!.Get<Text>()!.Value);

        voice.SpeakAnswer = EVoiceError.None;
        voice.Report(EVoiceEvent.Joined, "round");
        Assert.Equal(("round", true), (voice.SpeakRoom, voice.IsMicrophoneMute));
    }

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
    public void A_mate_silenced_in_a_battle_without_rooms_is_heard_in_the_next()
    {
        HaveMates("a");
        voice.Silenced.Add("a");
        Manager.LeaveAllRoom();
        Assert.Empty(voice.Silenced);
    }

    [Fact]
    public void The_rooms_pause_with_the_game_and_resume_also_when_the_pause_is_reported_late()
    {
        Application.SetPaused(true);
        Assert.True(voice.IsPaused);
        Application.SetPaused(false);
        voice.Report(EVoiceEvent.Paused);
        Assert.False(voice.IsPaused);
    }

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
        EnterBattle();
        HaveMates("a");
        var marks = new List<(uint, bool)>();
        EventCenter.register(Events.CLIENT_TEAM_NUMBER_SPEAK, (netId, isSpeaking) => marks.Add((netId, isSpeaking)));
        foreach (var report in (string[])["20,0,round,stranger", "20,0,a", "20,x,team,a", "20,0,team,a", "21,0,team,a"]) Manager.OnEvent(report);
        Assert.Equal([(101u, true), (101u, false)], marks);
    }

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
            CharacterDataManager.instance!.SetDebugRoundData(player, "", "");
            var model = new TalkSubModel();
            model.Init();
            return model;
        }
    }
}
