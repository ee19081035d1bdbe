/*
 * Decides when the microphone records, for which room, and how loud the others are played. Mute,
 * pause and the chosen room meet in RoomToRecordFor; whatever changes one of them must call
 * UpdateRecorder, which stops an unfitting recorder and posts StartRecorder to the main thread.
 * Recorded frames leave as Sound packets on the voice line.
 */
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Services.Voice;

// Microphone and speaker.
public sealed partial class RelayVoice
{
    const float FullVolume = 100;

    VoiceRecorder? recorder;
    /// <summary>
    /// speakRoom is the room asked for, recordedRoom the one a recorder was started for; null there
    /// means none is running.
    /// </summary>
    string? speakRoom, recordedRoom;
    float microphoneVolume = 1, speakerVolume = 1;
    bool isSpeakerMute, isPaused, reportsSpeakers;

    public bool IsMicrophoneMute
    {
        get;
        set
        {
            field = value;
            UpdateRecorder();
        }
    } = true;

    string? RoomToRecordFor => IsMicrophoneMute || isPaused ? null : speakRoom;

    /// <summary>It always is released.</summary>
    public void SetReleaseMicrophoneWhenMute(bool releases) { }

    public EVoiceError SpeakToRoom(string roomId)
    {
        // False both for an unknown room and for one the relay has not admitted us to yet.
        if (!rooms.GetValueOrDefault(roomId)) return EVoiceError.NoSuchRoom;
        speakRoom = roomId;
        Accept(EVoiceEvent.SpeaksToRoom, roomId);
        UpdateRecorder();
        return EVoiceError.None;
    }

    /// <summary>
    /// Needs no update, since the recorder fetches the value through its delegate; 50 becomes 0.5.
    /// </summary>
    public void SetMicrophoneVolume(uint volume) => microphoneVolume = volume / FullVolume;

    public void SetSpeakerVolume(uint volume)
    {
        speakerVolume = volume / FullVolume;
        UpdateOutput();
    }

    public void SetSpeakerMute(bool isMute)
    {
        isSpeakerMute = isMute;
        UpdateOutput();
    }

    public EVoiceError SetVoiceActivityEvents(bool areOn)
    {
        reportsSpeakers = areOn;
        return EVoiceError.None;
    }

    public EVoiceError SetWhiteUserList(string roomId, string users)
    {
        if (!rooms.GetValueOrDefault(roomId)) return EVoiceError.NoSuchRoom;
        player.SetWhiteList(roomId, users);
        return Accept(EVoiceEvent.WhiteListApplied, roomId);
    }

    public EVoiceError SetListenOtherVoice(string userId, bool isOn)
    {
        player.Silence(userId, !isOn);
        return Accept(isOn ? EVoiceEvent.ListensToOther : EVoiceEvent.IgnoresOther, user: userId);
    }

    public void PauseRooms() => Pause(true);

    public void ResumeRooms() => Pause(false);

    void Pause(bool pauses)
    {
        isPaused = pauses;
        UpdateRecorder();
        UpdateOutput();
        Accept(pauses ? EVoiceEvent.Paused : EVoiceEvent.Resumed);
    }

    /// <summary>
    /// speakerVolume itself stays untouched, so the old loudness returns after a mute or pause.
    /// </summary>
    void UpdateOutput() => output.Volume = isSpeakerMute || isPaused ? 0 : speakerVolume;

    /// <summary>The microphone shuts at once, but opens only with the next frame: switched on and off within one, it records nothing.</summary>
    void UpdateRecorder()
    {
        if (RoomToRecordFor == recordedRoom) return;
        recorder?.Stop();
        recordedRoom = null;
        MainThread.Post(StartRecorder);
    }

    void StartRecorder()
    {
        // Several starts may be queued: the first to succeed sets recordedRoom and the rest
        // return. The state is read afresh, as it may have changed since the post.
        if (recordedRoom != null || RoomToRecordFor is not { } room || line is not { } way) return;
        recordedRoom = room;
        recorder = new VoiceRecorder(
            Microphone.Devices.FirstOrDefault(),
            before: recorder,
            volume: () => microphoneVolume,
            send: sound => way.Send(new(EVoicePacket.Sound, room, Sound: sound)),
            failed: () => MainThread.Post(() => Report(EVoiceEvent.SpeakFailed, room, error: EVoiceError.NoMicrophone)));
    }

    /// <summary>
    /// The player calls this while holding its lock, perhaps on a timer's thread; Accept only
    /// posts, so the listener runs later on the main thread.
    /// </summary>
    void ReportSpeaker(string room, string user, bool isSpeaking)
    {
        if (reportsSpeakers) Accept(isSpeaking ? EVoiceEvent.OtherBeganSpeaking : EVoiceEvent.OtherStoppedSpeaking, room, user);
    }
}
