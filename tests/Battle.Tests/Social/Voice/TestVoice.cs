using Tavrin.Social;

namespace Tavrin.Battle.Tests;

/// <summary>A voice service that notes what it is asked, and reports only what the test tells it to.</summary>
sealed class TestVoice : IVoice
{
    Action<string> onEvent = null!;

    /// <summary>Starts the client, with this as its service.</summary>
    public TestVoice()
    {
        PlatformClasses.Add(IVoice.ClassName, this);
        TestBattle.OpenLobby();
        Report(EVoiceEvent.Started);
    }

    public List<string> Joins { get; } = [];
    /// <summary>Those on the white list of the round's room, in the order of their names.</summary>
    public string Heard { get; private set; } = "";
    public HashSet<string> Silenced { get; } = [];
    public EVoiceError SpeakAnswer { get; set; }
    public string? SpeakRoom { get; private set; }
    public bool IsMicrophoneMute { get; set; }
    public bool IsSpeakerMute { get; private set; }
    public bool IsPaused { get; private set; }
    public uint MicrophoneVolume { get; private set; }
    public uint SpeakerVolume { get; private set; }

    public void Report(EVoiceEvent what, string room = "", string user = "", EVoiceError error = EVoiceError.None) => onEvent($"{(int)what},{(int)error},{room},{user}");

    /// <summary>Admits to every room that was asked for.</summary>
    public void Admit() => Joins.ToList().ForEach(room => Report(EVoiceEvent.Joined, room));

    public void SetCallback(Action<string> onEvent) => this.onEvent = onEvent;

    public EVoiceError Init(string appKey, string appSecret, string region, string extendedRegion) => EVoiceError.None;

    public EVoiceError JoinRoom(string userId, string roomId)
    {
        Joins.Add(roomId);
        return EVoiceError.None;
    }

    public EVoiceError SpeakToRoom(string roomId)
    {
        if (SpeakAnswer == EVoiceError.None) SpeakRoom = roomId;
        return SpeakAnswer;
    }

    public EVoiceError SetWhiteUserList(string roomId, string users)
    {
        Heard = string.Join(IVoice.WhiteListSeparator, users.Split(IVoice.WhiteListSeparator).Order());
        return EVoiceError.None;
    }

    public EVoiceError SetListenOtherVoice(string userId, bool isOn)
    {
        if (isOn) Silenced.Remove(userId);
        else Silenced.Add(userId);
        return EVoiceError.None;
    }

    public void SetSpeakerMute(bool isMute) => IsSpeakerMute = isMute;

    public void SetMicrophoneVolume(uint volume) => MicrophoneVolume = volume;

    public void SetSpeakerVolume(uint volume) => SpeakerVolume = volume;

    public EVoiceError LeaveRoom(string roomId) => EVoiceError.None;

    public EVoiceError LeaveAllRooms()
    {
        Silenced.Clear();
        return EVoiceError.None;
    }

    public EVoiceError SetVoiceActivityEvents(bool areOn) => EVoiceError.None;

    public void SetReleaseMicrophoneWhenMute(bool releases) { }

    public void PauseRooms() => IsPaused = true;

    public void ResumeRooms() => IsPaused = false;

    public void ShutDown() { }
}
