using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Social;

// What the service reports.
public sealed partial class TalkRealTimeMgr
{
    const int TalksToAllText = 286, TalksToTeamText = 287, CannotTalkToAllText = 293, CannotTalkToTeamText = 294, NoMicrophoneText = 8200;
    const int MicrophoneVolumeMilliseconds = 500, VoiceVolumeMilliseconds = 1500, RejoinMilliseconds = 5000;

    /// <summary>Takes "event,error,room,user", and ignores any other text.</summary>
    public void OnEvent(string text)
    {
        if (text.Split(',', 4) is not [var codeText, var errorText, var roomId, var userId]) return;
        if (!int.TryParse(codeText, out var code) || !int.TryParse(errorText, out var errorCode)) return;
        var error = (EVoiceError)errorCode;
        switch ((EVoiceEvent)code)
        {
            case EVoiceEvent.Started: OnStarted(); break;
            case EVoiceEvent.StartFailed: EngineLog.Error($"Voice cannot start: {error}"); break;
            case EVoiceEvent.Joined: OnJoined(roomId); break;
            case EVoiceEvent.JoinFailed: OnJoinFailed(roomId, error); break;
            case EVoiceEvent.LeftOne: OnLeft(roomId, error); break;
            case EVoiceEvent.LeftAll: OnLeftAll(); break;
            case EVoiceEvent.Paused when error == EVoiceError.None: OnPauseReported(isPaused: true); break;
            case EVoiceEvent.Resumed when error == EVoiceError.None: OnPauseReported(isPaused: false); break;
            case EVoiceEvent.SpeaksToRoom when roomId == m_RoundUID: TalkSubModel.Announce(TalksToAllText); break;
            case EVoiceEvent.SpeaksToRoom when roomId == m_TeamUID: TalkSubModel.Announce(TalksToTeamText); break;
            case EVoiceEvent.SpeakFailed when roomId == m_RoundUID || roomId == m_TeamUID: OnSpeakFailed(roomId, error); break;
            case EVoiceEvent.OtherBeganSpeaking: MarkSpeaker(userId, isSpeaking: true); break;
            case EVoiceEvent.OtherStoppedSpeaking: MarkSpeaker(userId, isSpeaking: false); break;
            case EVoiceEvent.ListensToOther: EngineLog.Info($"Voice: {userId} is heard ({errorCode})."); break;
            case EVoiceEvent.IgnoresOther: EngineLog.Info($"Voice: {userId} is silenced ({errorCode})."); break;
            case EVoiceEvent.WhiteListApplied: EngineLog.Info("Voice: the white list is applied."); break;
            case EVoiceEvent.WhiteListRefused: EngineLog.Error($"Voice: the white list is refused: {error}"); break;
        }
    }

    static void Mute() => TalkSubModel.Instance.SetTalkType(TalkType.MUTE);

    void OnStarted()
    {
        service?.SetReleaseMicrophoneWhenMute(true);
        m_InitBoo = true;
        SetDefaultMicrouphoneVolume();
        SetDefaultVoiceVolume();
    }

    void OnJoined(string roomId)
    {
        if (Voice is not { } voice) return;
        voice.IsMicrophoneMute = false;
        EngineLog.Info($"Voice: joined {roomId}; speaking marks: {voice.SetVoiceActivityEvents(true) == EVoiceError.None}.");
        if (m_TeamState == VoiceRoomState.LeavingAll) return;
        voice.SetSpeakerMute(TalkSubModel.Instance.m_ListenerType == ListenerType.MUTE);
        if (roomId == m_RoundUID)
        {
            m_RoundState = VoiceRoomState.Joined;
            m_SaveNameList = null;
            _UpdateWhiteUserList();
            TimerManager.instance.Once(MicrophoneVolumeMilliseconds, SetDefaultMicrouphoneVolume, coverBefore: true);
            TimerManager.instance.Once(VoiceVolumeMilliseconds, SetDefaultVoiceVolume, coverBefore: true);
            SetDefaultVoiceVolume();
        }
        else if (roomId == m_TeamUID)
        {
            m_TeamState = VoiceRoomState.Joined;
            SetDefaultVoiceVolume();
        }
        TalkSubModel.Instance.TakeUpTalk();
    }

    /// <summary>No error in the log: without a lobby it is the ordinary thing.</summary>
    void OnJoinFailed(string roomId, EVoiceError error)
    {
        EngineLog.Info($"Voice: {roomId} cannot be joined: {error}.");
        MarkLeft(roomId, isLost: error == EVoiceError.Unreachable);
    }

    void OnLeft(string roomId, EVoiceError error)
    {
        if (m_TeamState == VoiceRoomState.LeavingAll) return;
        var isLost = error != EVoiceError.None;
        MarkLeft(roomId, isLost);
        if (!isLost) return;
        EngineLog.Info($"Voice: {roomId} is lost: {error}.");
        // He is not to believe that he is still heard.
        Mute();
    }

    void OnLeftAll()
    {
        m_RoundUID = m_TeamUID = "";
        m_RoundState = m_TeamState = VoiceRoomState.Left;
    }

    /// <param name="isLost">The line has broken, so he joins again in a while.</param>
    void MarkLeft(string roomId, bool isLost)
    {
        var idToKeep = isLost ? roomId : "";
        if (roomId == m_RoundUID) (m_RoundUID, m_RoundState) = (idToKeep, VoiceRoomState.Left);
        else if (roomId == m_TeamUID) (m_TeamUID, m_TeamState) = (idToKeep, VoiceRoomState.Left);
        if (isLost) TimerManager.instance.Once(RejoinMilliseconds, JoinLostRooms, coverBefore: true);
    }

    void JoinLostRooms()
    {
        JoinRoundRoom(PlayerId);
        JoinTeamRoom(PlayerId);
    }

    /// <summary>The report takes a frame, and by then the game may have changed back.</summary>
    void OnPauseReported(bool isPaused)
    {
        m_PuaseChannelBoo = isPaused;
        OnApplicationPause(Application.IsPaused);
    }

    void OnSpeakFailed(string roomId, EVoiceError error)
    {
        if (error != EVoiceError.NoMicrophone) EngineLog.Error($"Voice: cannot speak to {roomId}: {error}");
        TalkSubModel.Announce(error == EVoiceError.NoMicrophone ? NoMicrophoneText : roomId == m_RoundUID ? CannotTalkToAllText : CannotTalkToTeamText);
        Mute();
    }

    void MarkSpeaker(string userId, bool isSpeaking)
    {
        if (isSpeaking) speakers.Add(userId);
        else speakers.Remove(userId);
        if (CharacterManager.GetLocalTeamModel()?.TeamData.Values.FirstOrDefault(member => member.PlayerID == userId) is { } mate)
            EventCenter.fire(Events.CLIENT_TEAM_NUMBER_SPEAK, mate.NetId, isSpeaking);
    }
}
