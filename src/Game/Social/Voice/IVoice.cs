namespace Tavrin.Social;

/// <summary>
/// The service that carries voices. A call only says whether it was accepted; what comes of it is reported later, on the
/// main thread, as "event,error,room,user" with the numbers of <see cref="EVoiceEvent"/> and <see cref="EVoiceError"/>.
/// </summary>
public interface IVoice
{
    /// <summary>Its name among the <see cref="PlatformClasses"/>.</summary>
    const string ClassName = PkgInfo.androidPkgName + ".voice.VoiceEngine";
    /// <summary>The white list that holds everybody. The empty one holds nobody.</summary>
    const string Everybody = "all";
    const char WhiteListSeparator = '|';

    bool IsMicrophoneMute { get; set; }

    void SetCallback(Action<string> onEvent);

    EVoiceError Init(string appKey, string appSecret, string region, string extendedRegion);

    void SetReleaseMicrophoneWhenMute(bool releases);

    /// <summary>One can be in several rooms. A room that does not exist is made.</summary>
    EVoiceError JoinRoom(string userId, string roomId);

    /// <summary>The microphone goes to this room, and to no other.</summary>
    EVoiceError SpeakToRoom(string roomId);

    EVoiceError LeaveRoom(string roomId);

    EVoiceError LeaveAllRooms();

    void SetSpeakerMute(bool isMute);

    /// <summary>In percent.</summary>
    void SetMicrophoneVolume(uint volume);

    /// <summary>In percent.</summary>
    void SetSpeakerVolume(uint volume);

    /// <summary>Whether it reports who begins and stops speaking.</summary>
    EVoiceError SetVoiceActivityEvents(bool areOn);

    /// <summary>Only these users are heard in that room.</summary>
    EVoiceError SetWhiteUserList(string roomId, string users);

    /// <summary>For every room, until all are left.</summary>
    EVoiceError SetListenOtherVoice(string userId, bool isOn);

    void PauseRooms();

    void ResumeRooms();

    void ShutDown();
}
