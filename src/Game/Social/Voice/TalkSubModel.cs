using System.Text.Json;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>The player's voice choices in a battle: whom he talks to, and whom he hears.</summary>
public sealed class TalkSubModel : Singleton<TalkSubModel>
{
    const int HearsAllText = 288, HearsNobodyText = 289, HearsTeamText = 290;

    bool m_Init;
    public TalkType m_TalkType = TalkType.MUTE;
    public ListenerType m_ListenerType = ListenerType.ALL_LISTENER;
    TalkSaveJson m_TalkSaveJson = new();

    static TalkRealTimeMgr Manager => TalkRealTimeMgr.instance;

    /// <summary>Beside the data folder. Null for an id that would lead elsewhere: it comes from the lobby.</summary>
    static string? SavePath => TalkRealTimeMgr.PlayerId is var id && id.AsSpan().ContainsAny('/', '\\', '\0') || id.Contains("..", StringComparison.Ordinal)
        ? null
        : $"{Util.GetPersistenDataPath()}{id}_Talk.json";

    /// <summary>Only the first call counts.</summary>
    public void Init()
    {
        if (m_Init) return;
        m_Init = true;
        m_TalkSaveJson = Load() ?? new TalkSaveJson { firstOpenMicrophoneBoo = true };
    }

    public void SetTalkType(TalkType type)
    {
        m_TalkType = type;
        if (type is TalkType.ALL_TALK or TalkType.ALL_DOWN_TALK) Manager.SpeakToRound();
        if (type is TalkType.TEAM_TALK or TalkType.TEAM_DOWN_TALK) Manager.SpeakToTeam();
        // Where he was refused, he is muted by now.
        OpenOrMute();
    }

    void OpenOrMute() => SetTalkMute(m_TalkType is not (TalkType.ALL_TALK or TalkType.TEAM_TALK));

    /// <summary>The player's own wish, which holds in later battles too.</summary>
    public void ChooseTalk(TalkType type)
    {
        m_TalkSaveJson.talkType = type;
        SetFirstOpenBoo(GetFirstOpenBoo() && type == TalkType.MUTE);
        SetTalkType(type);
    }

    /// <inheritdoc cref="ChooseTalk"/>
    public void ChooseListening(ListenerType type)
    {
        m_TalkSaveJson.listenerType = type;
        Save();
        SetListenerType(type, canBoo: true);
    }

    /// <summary>For the start of a battle.</summary>
    public void TakeUpListening() => SetListenerType(m_TalkSaveJson.listenerType, canBoo: false);

    /// <summary>When a battle or one of its rooms begins: he talks as he last chose, as soon as that room is open.</summary>
    public void TakeUpTalk()
    {
        var type = Manager.IsRoomOpenFor(m_TalkSaveJson.talkType) ? m_TalkSaveJson.talkType : TalkType.MUTE;
        if (type != m_TalkType) SetTalkType(type);
        else OpenOrMute();
    }

    public void SetTalkMute(bool mute) => Manager.SetMicrouphoneMute(mute);

    /// <param name="canBoo">Also <see cref="ListenerType.ALL_LISTENER"/> is announced; the others always are.</param>
    public void SetListenerType(ListenerType canType, bool canBoo)
    {
        m_ListenerType = canType;
        switch (canType)
        {
            case ListenerType.MUTE:
                Manager.SetSpeakerMute(true);
                Announce(HearsNobodyText);
                break;
            case ListenerType.TEAM_LISTENER:
                Manager.SetSpeakerMute(false);
                Manager.RefreshRoundBeFakeTeam();
                Announce(HearsTeamText);
                break;
            case ListenerType.ALL_LISTENER:
                Manager.SetSpeakerMute(false);
                Manager.RefreshRoundBeReal();
                if (canBoo) Announce(HearsAllText);
                break;
        }
    }

    public void SetListenOtherVoice(int slot, bool on) => Manager.SetListenOtherVoice(slot, on);

    /// <summary>Whether the team mate in a slot is heard.</summary>
    public Dictionary<int, bool> GetTeamVoiceDic() => GetTeamData().ToDictionary(static member => member.Key, static member => !Manager.IsSilenced(member.Value));

    /// <inheritdoc cref="TalkRealTimeMgr.GetTeamDataDic"/>
    public Dictionary<int, TeamData> GetTeamData() => Manager.GetTeamDataDic();

    public bool GetFirstOpenBoo() => m_TalkSaveJson.firstOpenMicrophoneBoo;

    public void SetFirstOpenBoo(bool flag)
    {
        m_TalkSaveJson.firstOpenMicrophoneBoo = flag;
        Save();
    }

    /// <summary>Forgets whom he talks to and hears. Microphone, speaker and rooms stay as they are.</summary>
    public void Reset()
    {
        m_TalkType = TalkType.MUTE;
        m_ListenerType = ListenerType.TEAM_LISTENER;
    }

    internal static void Announce(int text, string suffix = "") => LuaHelper.CallShowFlowMsg(LanguageUtil.GetDescTextByKey(text) + suffix);

    void Save()
    {
        if (SavePath is not { } path) return;
        try
        {
            // On a full disk the old choices stay.
            File.WriteAllBytes(path + ".new", JsonSerializer.SerializeToUtf8Bytes(m_TalkSaveJson, FieldJson.Options));
            File.Move(path + ".new", path, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The voice choices cannot be saved: {error.Message}");
        }
    }

    static TalkSaveJson? Load()
    {
        try
        {
            return SavePath is { } path && File.Exists(path) ? JsonSerializer.Deserialize<TalkSaveJson>(File.ReadAllText(path), FieldJson.Options) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            return null;
        }
    }
}
