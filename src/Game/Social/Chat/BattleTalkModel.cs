using Tavrin.Content;
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.View;

namespace Tavrin.Social;

/// <summary>What the battle's chat shows: quick phrases, the team's lines, friends' messages and the player's spectators.</summary>
public sealed partial class BattleTalkModel : Singleton<BattleTalkModel>
{
    const int OwnNameText = 51, WriteToText = 315;
    const int LineHeight = 32, SpareFloatingLines = 4;

    readonly List<BattleTalkInfo> m_FriendTalkInfoList = [];
    readonly List<CharacterSoul> m_WatchInfoList = [];
    readonly Queue<BattleTalkShowClass> m_BattleTalkShowPool = [];
    readonly Subscriptions listeners = new();
    readonly BattleCamera fpCamera = new();
    ForbiddentWordLibrary? tempTe;
    BattleTalkSubType m_SaveSubType;
    bool m_InitBoo, m_IsSendMsgBoo = true, m_IsDragBoo;

    /// <summary>Of the friends' messages that are listed.</summary>
    public int curNotReadMsgCount { get; private set; }

    /// <summary>Works only the first time.</summary>
    public void Init()
    {
        if (m_InitBoo) return;
        m_InitBoo = true;
        BuildQuickList();
        for (var i = 0; i < SpareFloatingLines; i++) m_BattleTalkShowPool.Enqueue(new());
        tempTe = new ForbiddentWordLibrary();
    }

    /// <summary>Forgets a battle.</summary>
    public void Clear()
    {
        m_TeamTalkInfoList.Clear();
        m_FriendTalkInfoList.Clear();
        curNotReadMsgCount = 0;
        m_WatchInfoList.Clear();
        m_SaveSubType = BattleTalkSubType.Quick;
        m_IsSendMsgBoo = true;
        m_IsDragBoo = false;
        PointAtNothing();
    }

    public void AddEventListener()
    {
        listeners.Clear();
        listeners.Add(Events.CLIENT_RECEIVE_TEAM_MSG, _AddHistoryInfo);
        listeners.Add(Events.LANGUAGE_CHANGE, TranslateHistory);
        listeners.Add(Events.Realtime_Show_Mark, _RefreshQuickItem);
        listeners.Add(Events.BATTLE_RECEIVE_FRIEND_MSG, _AddFriendInfoList);
        listeners.Add(Events.BATTLE_FRIEND_ADDED, OfferToWrite);
    }

    public void RemoveEventListener() => listeners.Clear();

    public List<BattleTalkInfo> GetFriendInfoList() => m_FriendTalkInfoList;

    public List<int> GetFriendLineCountList() => m_FriendTalkInfoList.ConvertAll(CountLines);

    /// <summary>Those who watch the local player now.</summary>
    public List<CharacterSoul> GetWatchInfoList()
    {
        m_WatchInfoList.Clear();
        if (CharacterManager.GetLocalCharacter() is not { } player) return m_WatchInfoList;
        foreach (var netId in player.CharData.watchedPlayerList)
            if (CharacterManager.GetCharacterSoulClient(netId) is { } soul) m_WatchInfoList.Add(soul);
        return m_WatchInfoList;
    }

    /// <summary>What each line beyond the first adds to a row's height.</summary>
    public int GetLineHeight() => LineHeight;

    /// <summary>The point under the crosshair; null for the sky, where no mark is to be sent.</summary>
    public Vector3? GetHidPos() => fpCamera.LooksAt(out var hit) ? hit.Point : null;

    public void MarkAllFriendTalkMsgRead()
    {
        curNotReadMsgCount = 0;
        EventCenter.fire(Events.REFRESH_FRIEND_TALK_MSG_COUNT, 0);
    }

    public BattleTalkShowClass GetTalkShowClassFromPool() => m_BattleTalkShowPool.TryDequeue(out var spare) ? spare : new();

    public void RecycleTalkShowClassToPool(BattleTalkShowClass record)
    {
        record.Reset();
        m_BattleTalkShowPool.Enqueue(record);
    }

    /// <inheritdoc cref="ChatText.WithoutTags"/>
    public string Fielter(string text)
    {
        var plain = ChatText.WithoutTags(text);
        Log.log(plain);
        return plain;
    }

    /// <summary>With stars for forbidden words.</summary>
    public string CheckStrFilter(string text)
    {
        foreach (var word in tempTe?.GetAllForbiddenWords(text) ?? []) text = text.Replace(word, new string('*', word.Length));
        Log.log($"过滤后词汇 = {text}");
        return text;
    }

    /// <inheritdoc cref="ChatText._OnSubMit"/>
    public int _CountLineCont(string text) => ChatText._OnSubMit(text);

    int CountLines(BattleTalkInfo record) => _CountLineCont(ChatText.WithoutTags(record.m_Content ?? ""));

    public void SetSubType(BattleTalkSubType tab) => m_SaveSubType = tab;

    public BattleTalkSubType GetSubType() => m_SaveSubType;

    /// <summary>False during the cooldown after a line.</summary>
    public void SetSendMsgBoo(bool maySend) => m_IsSendMsgBoo = maySend;

    public bool GetSendMsgBoo() => m_IsSendMsgBoo;

    /// <summary>The chat button is being dragged, so its release is no click.</summary>
    public void SetDragBoo(bool isDragged) => m_IsDragBoo = isDragged;

    public bool GetDragBoo() => m_IsDragBoo;

    /// <summary>The scripts do not hear it.</summary>
    public void SelfSenfFriendMsg(string uid, string text) => EventCenter.fire(Events.BATTLE_SEND_FRIEND_MSG, uid, text);

    /// <summary>A line by which to write to a friend first, unless there is one of his. It is nobody's message, and so never unread.</summary>
    void OfferToWrite(string uid, string name)
    {
        if (m_FriendTalkInfoList.Exists(line => line.m_PlayerUID == uid)) return;
        var line = string.Format(LanguageUtil.GetDescTextByKey(WriteToText), ChatText.Harmless(name));
        m_FriendTalkInfoList.Add(new() { m_Type = TalkInfoType.Friend, m_PlayerUID = uid, m_PlayerName = name, m_Content = line });
        EventCenter.fire(Events.FRIEND_INFO_LIST_UPDATE);
    }

    void _AddFriendInfoList(string uid, string name, string text)
    {
        var shownName = uid == LuaHelper.CallGetPlayerNetId() ? LanguageUtil.GetDescTextByKey(OwnNameText) : name;
        var line = ChatText.WithoutTags($"{ChatText.Harmless(shownName)}:{ChatText.Harmless(text)}");
        m_FriendTalkInfoList.Add(new() { m_Type = TalkInfoType.Friend, m_PlayerUID = uid, m_PlayerName = name, m_Content = line });
        EventCenter.fire(Events.REFRESH_FRIEND_TALK_MSG_COUNT, ++curNotReadMsgCount);
        EventCenter.fire(Events.FRIEND_INFO_LIST_UPDATE);
    }
}
