using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Social;
using Tavrin.View;

namespace Tavrin.Ui;

// The panel's pages: quick phrases, the team's history, friends' messages and the spectators.
public sealed partial class CtrlUI_BattleTalkSubView
{
    const int SpectatorsText = 48, MeText = 51;

    /// <summary>In the order of <see cref="BattleTalkSubType"/>.</summary>
    static readonly string[] tabs = ["Tab/QuickTalk", "Tab/HistoryTalk", "Tab/FriendTalk", "Tab/Watch"];

    BattleTalkSubType curSubType;
    CTalkScroll<BattleTalkInfo, int, ControlMsgScroItem> _MsgScro = null!;
    CScrollView<CharacterSoul, int, ControlWatchScroItem> _WatchScro = null!;
    /// <summary>The message that the player answers.</summary>
    BattleTalkInfo? m_CurFriendTalkInfo;
    RedPointNode rpNodeChatOut = null!, rpNodeChatInner = null!;
    /// <summary>The text of the hidden row that all others are copies of.</summary>
    Text ruler = null!;

    public void ShowSubType(BattleTalkSubType tab)
    {
        curSubType = tab;
        Model.SetSubType(tab);
        for (var i = 0; i < tabs.Length; i++) Show($"{tabs[i]}/Hight", i == (int)tab);
        Show("MsgScrollView", tab != BattleTalkSubType.Watch);
        Show("WatchMsg", tab == BattleTalkSubType.Watch);
        ShowReplyTarget(null);
        switch (tab)
        {
            case BattleTalkSubType.Quick:
                _RefreshQuickScro();
                _MsgScro.SetIndex(0);
                break;
            case BattleTalkSubType.History:
                _RefreshHistoryScro();
                ScrollToLastLine();
                break;
            case BattleTalkSubType.Friend: _RefreshFriendScro(); break;
            case BattleTalkSubType.Watch: ShowSpectators(); break;
        }
    }

    /// <summary>Shows how many of the friends' messages are unread.</summary>
    void RefreshFriendTalkRpNode(int count)
    {
        rpNodeChatOut.RefreshState(hasNew: count > 0, count);
        rpNodeChatInner.RefreshState(hasNew: count > 0, count);
    }

    void markAllFriendTalkHasRead() => Model.MarkAllFriendTalkMsgRead();

    void CreateTabs()
    {
        ruler = m_SubViewTrs.Node<Text>("MsgScrollView/Viewport/content/Row/Text");
        _MsgScro = new(mainUI, m_SubViewTrs.Node<ScrollView>("MsgScrollView"), 0);
        _WatchScro = new(mainUI, m_SubViewTrs.Node<ScrollView>("WatchMsg/WatchScro"), 0);
        rpNodeChatOut = Find<RedPointNode>("chatBgBtn/redPointNode");
        rpNodeChatInner = m_SubViewTrs.Node<RedPointNode>("Tab/FriendTalk/redPointNode");
        foreach (var tab in Enum.GetValues<BattleTalkSubType>())
            OnClick(tabs[(int)tab], () =>
            {
                ShowSubType(tab);
                typed.Focus();
            });
        if (!MatchRules.HasTeams)
            foreach (var label in (string[])["Tab/HistoryTalk/Label", "SendMsg/BackBtn/TeamTxt"]) m_SubViewTrs.Node<LocalizationText>(label).KeyInt = MeText;
        OnClick("SendMsg/BackBtn", _OnClickFriendBackBtn);
        OnClick("FriendToggle/FriendMsgBtn", _OnClickFriendToggle);

        void OnClick(string path, Action action) => m_SubViewTrs.Node<Button>(path).Clicked.Add(action);
    }

    void ListenToLists()
    {
        Listen(Events.QUICK_MSG_LIST_UPDATE, _RefreshQuickScro);
        Listen(Events.TEAM_MSG_LIST_UPDATE, _RefreshHistoryScro);
        Listen(Events.FRIEND_INFO_LIST_UPDATE, _RefreshFriendScro);
        Listen(Events.SELECT_FRIEND_INFO, _SelectFriendTxt);
        Listen(Events.REFRESH_FRIEND_TALK_MSG_COUNT, RefreshFriendTalkRpNode);
    }

    bool IsShown(BattleTalkSubType tab) => IsOpen && curSubType == tab;

    void Show(string path, bool isShown) => m_SubViewTrs.Node(path).Active = isShown;

    void _RefreshQuickScro()
    {
        if (IsShown(BattleTalkSubType.Quick)) ShowLines(Model.GetQuickInfoList());
    }

    void _RefreshHistoryScro()
    {
        if (IsShown(BattleTalkSubType.History)) ShowLines(Model.GetHistoryInfoList());
    }

    void _RefreshFriendScro()
    {
        if (!IsShown(BattleTalkSubType.Friend)) return;
        ShowLines(Model.GetFriendInfoList());
        ScrollToLastLine();
        markAllFriendTalkHasRead();
    }

    /// <summary>The rows are measured: the model's count of characters does not tell where words wrap at this width.</summary>
    void ShowLines(List<BattleTalkInfo> lines)
    {
        _MsgScro.dataSource = lines;
        _MsgScro.SetLineInfo(Model.GetLineHeight(), lines.ConvertAll(line =>
        {
            ruler.Value = ControlMsgScroItem.TextOf(line);
            return ControlMsgScroItem.CountExtraLines(ruler);
        }));
        _MsgScro.RefreshAll();
    }

    void ScrollToLastLine() => _MsgScro.SetIndex(_MsgScro.GetDataCount - 1);

    void ShowSpectators()
    {
        _WatchScro.dataSource = Model.GetWatchInfoList();
        _WatchScro.RefreshAll();
        m_SubViewTrs.Node<Text>("WatchMsg/Text").Value = LanguageUtil.GetDescTextByKey(SpectatorsText) + _WatchScro.GetDataCount;
    }

    void _SelectFriendTxt(BattleTalkInfo message)
    {
        if (message.m_PlayerUID == LuaHelper.CallGetPlayerNetId()) return;
        ShowReplyTarget(message);
        typed.Focus();
    }

    /// <summary>The foot of the panel: the text field when there is somebody to write to, or else the friends' switch.</summary>
    void ShowReplyTarget(BattleTalkInfo? message)
    {
        m_CurFriendTalkInfo = message;
        var isForTeam = curSubType is BattleTalkSubType.Quick or BattleTalkSubType.History;
        Show("SendMsg", isForTeam || message != null);
        Show("SendMsg/BackBtn/TeamTxt", isForTeam);
        Show("SendMsg/BackBtn/FriendBack", !isForTeam);
        Show("FriendToggle", curSubType == BattleTalkSubType.Friend && message == null);
    }

    void _OnClickFriendBackBtn() => ShowReplyTarget(null);

    void _OnClickFriendToggle()
    {
        var check = m_SubViewTrs.Node("FriendToggle/FriendMsgBtn/Hight");
        check.Active = !check.Active;
        EventCenter.fire(Events.BATTLE_RECEIVE_MSG_BOO, check.Active, canIsTriggerLuaBoo: true);
    }
}
