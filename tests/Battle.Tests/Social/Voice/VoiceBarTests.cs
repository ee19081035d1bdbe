using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Battle.Tests;

public sealed class VoiceBarTests
{
    const string Microphone = "MicrophoneBtn", TalkBox = Microphone + "/MicrophoneBox", Sound = "SoundBtn", SoundBox = Sound + "/SoundBox";

    readonly TestVoice voice = new();
    readonly HudRig hud;

    public VoiceBarTests()
    {
        hud = new HudRig(TestBattle.Survival(teamSize: 4));
        voice.Admit();
    }

    string IconsOf(string button) => string.Join(' ', hud[button].Transform.Children.Take(button == Sound ? 4 : 6)
        .Select(static child => child.SceneObject).Where(static icon => icon.Active).Select(static icon => icon.Name));

    static void Click(SceneObject control)
    {
        Assert.True(new KeyPointer(20).Tap(control), control.Name);
        GameWorld.Run(seconds: 0.5);
    }

    void Click(params string[] paths) => Array.ForEach(paths, path => Click(hud[path]));

    [Fact]
    public void A_choice_to_talk_counts_at_once_and_in_the_next_battle()
    {
        Assert.True(hud.Shows(Microphone + "/Tips"));
        Click(Microphone, TalkBox + "/AllTalkBtn");
        Assert.Equal(("All", false, false), (IconsOf(Microphone), voice.IsMicrophoneMute, hud.Shows(Microphone + "/Tips")));
        Click(Microphone, TalkBox + "/TeamTalkBtn");
        Assert.Equal(("Team", false, TestBattle.PlayerId), (IconsOf(Microphone), voice.IsMicrophoneMute, voice.SpeakRoom));

        hud.Battle.Leave();
        voice.Report(EVoiceEvent.LeftAll);
        var next = new HudRig(TestBattle.Survival(teamSize: 4));
        Assert.False(next.Shows(Microphone + "/Tips"));
        voice.Admit();
        Assert.Equal((TalkType.TEAM_TALK, false), (TalkSubModel.Instance.m_TalkType, voice.IsMicrophoneMute));
    }

    [Fact]
    public void After_a_broken_line_he_talks_again_unless_he_has_muted_himself_meanwhile()
    {
        Click(Microphone, TalkBox + "/TeamTalkBtn");
        foreach (var mutesHimself in (bool[])[false, true])
        {
            voice.Report(EVoiceEvent.LeftOne, TestBattle.PlayerId, error: EVoiceError.Unreachable);
            GameWorld.RunFrames(2);
            Assert.Equal(("Team Ban", true), (IconsOf(Microphone), voice.IsMicrophoneMute));
            if (mutesHimself) Click(Microphone, TalkBox + "/MuteBtn");
            voice.Report(EVoiceEvent.Joined, TestBattle.PlayerId);
            GameWorld.RunFrames(2);
            Assert.Equal((mutesHimself ? "Team Ban" : "Team", mutesHimself), (IconsOf(Microphone), voice.IsMicrophoneMute));
        }
    }

    [Fact]
    public void Who_plays_without_a_team_is_not_told_how_to_talk_to_it()
    {
        hud.Battle.Leave();
        Assert.False(new HudRig(TestBattle.Survival(teamSize: 1)).Shows(Microphone + "/Tips"));
    }

    [Fact]
    public void The_key_talks_to_the_team_at_once_and_its_end_opens_no_box()
    {
        foreach (var seconds in new[] { 0.1, 1 })
        {
            Assert.False(IsMarkedAsSpeaking());
            HudRig.Hold(EKey.V);
            GameWorld.Run(seconds);
            Assert.Equal((false, TestBattle.PlayerId, "Talking..."), (voice.IsMicrophoneMute, voice.SpeakRoom, Message()));
            // He talks on while he looks at the map, and after it.
            for (var tap = 0; seconds == 1 && tap < 2; tap++) HudRig.Tap(EKey.M, thenSeconds: 0.2);
            Assert.True(IsMarkedAsSpeaking());
            HudRig.Hold(EKey.V, isDown: false);
            GameWorld.Run(seconds: 0.5);
            Assert.Equal((true, "TeamDown", "Stopped talking"), (voice.IsMicrophoneMute, IconsOf(Microphone), Message()));
        }
        Click(Microphone);
        Assert.True(hud.Shows(TalkBox));

        bool IsMarkedAsSpeaking() => Assert.Single(hud.ShownChildren("BattleTeam/Panel/recTeamParent/recTeam")).Find("imgVoice")!.Active;

        static string Message() => HudRig.FindView("FlowMsgView")!.GetInChildren<Text>()!.Value;
    }

    [Fact]
    public void Who_dies_while_he_talks_is_shown_to_speak_only_while_he_holds_the_key_again()
    {
        hud.Battle.AddPlayer("ann", team: TestBattle.PlayerId);
        hud.Battle.AddPlayer("enemy");
        hud.Battle.Begin().Run(seconds: 1);
        HudRig.Hold(EKey.V);
        hud.Player.CharDataOwner.Suicide();
        GameWorld.Run(seconds: 7);
        foreach (var isDown in new[] { false, true, false })
        {
            HudRig.Hold(EKey.V, isDown);
            GameWorld.Run(seconds: 0.5);
            Assert.Equal(isDown, hud.ShownChildren("BattleTeam/Panel/recTeamParent/recTeam")[0].Find("imgVoice")!.Active);
        }
    }

    [Fact]
    public void The_button_can_be_held_to_talk_too_and_the_next_click_opens_its_box()
    {
        Click(Microphone, TalkBox + "/TeamDownTalkBtn");
        var finger = new KeyPointer(20);
        for (var time = 0; time < 2; time++)
        {
            finger.Press(hud[Microphone]);
            GameWorld.Run(seconds: 0.5);
            Assert.Equal((false, TestBattle.PlayerId), (voice.IsMicrophoneMute, voice.SpeakRoom));
            finger.Release();
            GameWorld.Run(seconds: 0.5);
            Assert.Equal((true, false), (voice.IsMicrophoneMute, hud.Shows(TalkBox)));
        }
        Click(Microphone);
        Assert.True(hud.Shows(TalkBox));
    }

    [Fact]
    public void A_box_closes_when_he_lets_go_of_the_key_that_frees_the_pointer()
    {
        foreach (var (button, box) in new[] { (Microphone, TalkBox), (Sound, SoundBox) })
        {
            HudRig.Hold(EKey.LeftAlt);
            Click(button);
            Assert.True(hud.Shows(box));
            HudRig.Hold(EKey.LeftAlt, isDown: false);
            GameWorld.RunFrames(2);
            Assert.False(hud.Shows(box));
        }
    }

    [Fact]
    public void The_mark_of_a_mate_who_is_speaking_is_there_again_after_a_reconnect_of_either()
    {
        var mate = hud.Battle.AddPlayer("ann", team: TestBattle.PlayerId);
        GameWorld.Run(seconds: 1);
        voice.Report(EVoiceEvent.OtherBeganSpeaking, TestBattle.PlayerId, "ann");
        Assert.True(IsMarked());

        EventCenter.fire(Events.SHOW_BATTLE_VIEW, EPlayMode.SurvivalMode, canIsTriggerLuaBoo: true);
        GameWorld.Run(seconds: 1);
        Assert.True(IsMarked());

        foreach (var isOffline in (bool[])[true, false])
        {
            mate.CharData.isOffline = isOffline;
            GameWorld.Run(seconds: 0.5);
            Assert.Equal(!isOffline, IsMarked());
        }
        voice.Report(EVoiceEvent.OtherStoppedSpeaking, TestBattle.PlayerId, "ann");
        Assert.False(IsMarked());

        bool IsMarked() => hud.ShownChildren("BattleTeam/Panel/recTeamParent/recTeam")[1].Find("imgVoice")!.Active;
    }

    [Fact]
    public void The_sound_box_lists_the_mates_and_silences_one_or_all()
    {
        Click(Sound, Microphone);
        Assert.Equal((true, "Close", false), (hud.Shows(TalkBox), IconsOf(Microphone), hud.Shows(SoundBox)));
        Click(Sound);
        Assert.Equal((false, "Close", 92), (hud.Shows(TalkBox), IconsOf(Sound), (int)hud[SoundBox].Rect!.Height));
        Assert.Empty(hud.ShownChildren(SoundBox + "/SliderBox"));

        hud.Battle.AddPlayer("ann", team: TestBattle.PlayerId);
        hud.Battle.AddPlayer("bob", team: TestBattle.PlayerId);
        GameWorld.Run(seconds: 1);
        Assert.Equal(["Team2", "Team3"], hud.ShownChildren(SoundBox + "/SliderBox").Select(static row => row.Name));
        Click(SoundBox + "/SliderBox/Team3/Button");
        Assert.Equal(("bob", true), (Assert.Single(voice.Silenced), hud.Shows(SoundBox + "/SliderBox/Team3/Close")));

        Click(SoundBox + "/BtnBox/SoundMuteBtn");
        Assert.Equal((true, false, "Team Ban"), (voice.IsSpeakerMute, hud.Shows(SoundBox), IconsOf(Sound)));
    }

    [Fact]
    public void A_silenced_mate_stays_so_after_a_reconnect_and_is_heard_in_the_next_battle()
    {
        const string Row = SoundBox + "/SliderBox/Team2";
        hud.Battle.AddPlayer("ann", team: TestBattle.PlayerId);
        Click(Sound, Row + "/Button");

        EventCenter.fire(Events.SHOW_BATTLE_VIEW, EPlayMode.SurvivalMode, canIsTriggerLuaBoo: true);
        GameWorld.Run(seconds: 1);
        Click(Sound);
        Assert.Equal(("ann", true), (Assert.Single(voice.Silenced), hud.Shows(Row + "/Close")));

        hud.Battle.Leave();
        voice.Report(EVoiceEvent.LeftAll);
        var next = new HudRig(TestBattle.Survival(teamSize: 4));
        next.Battle.AddPlayer("ann", team: TestBattle.PlayerId);
        Click(next[Sound]);
        Assert.Empty(voice.Silenced);
        Assert.Equal((true, false), (next.Shows(Row), next.Shows(Row + "/Close")));
    }
}
