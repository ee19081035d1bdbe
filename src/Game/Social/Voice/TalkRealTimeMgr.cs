using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Social;

/// <summary>
/// Voice chat. The player is in two rooms, his round's and his team's, and speaks into one of them. Until the voice
/// service has started, and where there is none, every call does nothing and gives false.
/// </summary>
public sealed partial class TalkRealTimeMgr : MonoSingleton<TalkRealTimeMgr>
{
    const string Region = "HK", TestRoundId = "testRoundID", TestTeamId = "testTeamID";

    /// <summary>Of the round's room, also while the line to it is broken. Empty when there is none for him.</summary>
    string m_RoundUID = "";
    /// <inheritdoc cref="m_RoundUID"/>
    string m_TeamUID = "";
    VoiceRoomState m_RoundState = VoiceRoomState.Left;
    VoiceRoomState m_TeamState = VoiceRoomState.Left;
    bool m_InitBoo;
    bool m_PuaseChannelBoo;

    /// <summary>The others who are speaking at the moment, by player id.</summary>
    readonly HashSet<string> speakers = [];
    readonly Subscriptions listeners = new();
    IVoice? service;

    static TalkRealTimeMgr() => Statics.OnReset(static () => Credentials = ("", ""));

    /// <summary>What the service knows the game by, from the settings of the build. No log and no script sees them.</summary>
    internal static (string AppKey, string AppSecret) Credentials { private get; set; } = ("", "");

    public bool IsInBothRooms => m_RoundState == VoiceRoomState.Joined && m_TeamState == VoiceRoomState.Joined;

    /// <summary>Whether somebody's speaking mark is to be shown. The player's own says that his microphone is open.</summary>
    public bool IsSpeaking(string? userId) => userId == PlayerId ? Voice is { IsMicrophoneMute: false } : speakers.Contains(userId ?? "");

    internal static string PlayerId => CharacterDataManager.instance?.PlayerUID ?? "";

    /// <summary>Null until it has started.</summary>
    IVoice? Voice => m_InitBoo ? service : null;

    public void Init()
    {
        m_InitBoo = false;
        m_RoundState = m_TeamState = VoiceRoomState.Left;
        EngineLog.Info($"Voice: {Microphone.Devices.Count} microphones to try.");
        service = PlatformClasses.Find<IVoice>(IVoice.ClassName);
        service?.SetCallback(OnEvent);
        if (service?.Init(Credentials.AppKey, Credentials.AppSecret, Region, extendedRegion: "") is { } error and not EVoiceError.None)
            EngineLog.Error($"Voice cannot start: {error}");

        Clear();
        listeners.Add(Events.CLIENT_ROUND_ID_CHANGE_EVENT, _RoundIdUpdate);
        listeners.Add(Events.CLIENT_TEAM_ID_CHANGE_EVENT, _TeamIdUpdate);
        TimerManager.instance.Loop(WhiteListMilliseconds, _UpdateWhiteUserList, coverBefore: true);
    }

    /// <summary>Stops following the battle.</summary>
    public void Clear() => listeners.Clear();

    /// <summary>Shuts the service down.</summary>
    public new void Destroy()
    {
        Voice?.ShutDown();
        m_InitBoo = false;
    }

    public void SetRoundUID(string id)
    {
        m_RoundUID = id;
        EngineLog.Info($"Voice: the round's room is {id}.");
    }

    public void SetTeamUID(string id)
    {
        m_TeamUID = id;
        EngineLog.Info($"Voice: the team's room is {id}.");
    }

    public bool JoinRoundRoom(string userId) => Join(userId, m_RoundUID, ref m_RoundState);

    public bool JoinTeamRoom(string userId) => Join(userId, m_TeamUID, ref m_TeamState);

    public bool LeaveRoundRoom() => Leave(m_RoundUID, ref m_RoundState);

    public bool LeaveTeamRoom() => Leave(m_TeamUID, ref m_TeamState);

    /// <summary>At the end of a battle. Whom he had silenced is heard in the next.</summary>
    public bool LeaveAllRoom()
    {
        if (Voice?.LeaveAllRooms() != EVoiceError.None) return false;
        silenced.Clear();
        m_RoundState = m_TeamState = VoiceRoomState.LeavingAll;
        return true;
    }

    /// <summary>The player is out of the team's room.</summary>
    public bool CheckIsOutRoom() => m_TeamState == VoiceRoomState.Left;

    protected override void OnApplicationPause(bool isPaused)
    {
        if (isPaused == m_PuaseChannelBoo) return;
        if (isPaused) Voice?.PauseRooms();
        else Voice?.ResumeRooms();
    }

    protected override void OnApplicationQuit() => Destroy();

    void _RoundIdUpdate(string oldId, string newId)
    {
        if (newId == TestRoundId) return;
        SetRoundUID(newId);
        JoinRoundRoom(PlayerId);
    }

    void _TeamIdUpdate(string oldId, string newId)
    {
        if (newId == TestTeamId) return;
        SetTeamUID(newId);
        JoinTeamRoom(PlayerId);
    }

    bool Join(string userId, string roomId, ref VoiceRoomState state)
    {
        if (roomId == "" || state != VoiceRoomState.Left || Voice?.JoinRoom(userId, roomId) != EVoiceError.None) return false;
        state = VoiceRoomState.Joining;
        return true;
    }

    bool Leave(string roomId, ref VoiceRoomState state)
    {
        if (state != VoiceRoomState.Joined || Voice?.LeaveRoom(roomId) != EVoiceError.None) return false;
        state = VoiceRoomState.LeavingOne;
        return true;
    }
}
