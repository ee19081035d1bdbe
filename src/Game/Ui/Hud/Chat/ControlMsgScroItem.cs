using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Ui;

/// <summary>A row of the chat panel: a phrase to say, a line of the team, or a friend's message to answer.</summary>
public sealed class ControlMsgScroItem : ScrollItemBase<BattleTalkInfo, int>
{
    Text _Txt = null!;
    float oneLineHeight;

    static BattleTalkModel Model => BattleTalkModel.Instance;

    static bool IsPhrase => Model.GetSubType() == BattleTalkSubType.Quick;

    /// <summary>What the row of a record says on the present tab.</summary>
    public static string TextOf(BattleTalkInfo record) => IsPhrase && ItemConfigUtils.GetItemBaseData(record.m_ItemId) is { } item
        ? $"{record.m_Content}<color=#FDD661FF>{item.Name}!</color>"
        : record.m_Content ?? "";

    /// <summary>The lines beyond the first into which a text of the chat wraps.</summary>
    public static int CountExtraLines(Text text) => Math.Max(0, (int)MathF.Round(text.PreferredHeight / Model.GetLineHeight()) - 1);

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        _Txt = sceneObject.Node<Text>("Text");
        oneLineHeight = sceneObject.Rect!.Height;
    }

    public override void Render(int canIndex, BattleTalkInfo canData)
    {
        _Txt.Value = TextOf(canData);
        var rect = _Obj.Rect!;
        rect.Size = new(rect.Width, oneLineHeight + CountExtraLines(_Txt) * Model.GetLineHeight());
    }

    public override void OnClick(int canIndex, BattleTalkInfo canData)
    {
        if (IsPhrase)
        {
            Say(canData);
            EventCenter.fire(Events.RESET_BATTLE_TALK_VIEW, null!);
        }
        else if (canData.m_Type == TalkInfoType.Friend) EventCenter.fire(Events.SELECT_FRIEND_INFO, canData);
        else if (canData.m_Type == TalkInfoType.TeamMark) ShowMarkAgain(canData);
    }

    void Say(BattleTalkInfo phrase)
    {
        if (phrase.m_MarkId == QuickTags.GoToMark)
        {
            // Said at the sky, it marks nothing.
            var place = Model.GetHidPos();
            phrase.m_Type = place == null ? TalkInfoType.TeamNormal : TalkInfoType.TeamMark;
            phrase.Position = place ?? default;
        }
        phrase.m_PlayerNetId = CharacterManager.GetOwnNetId();
        EventCenter.fire(Events.CLIENT_SEND_TEAM_MSG, phrase, arg2: false);
        // The message shows the mark to his mates alone.
        if (phrase.m_Type == TalkInfoType.TeamMark) ((ControlMainUI)_Mono).GetComp<CtrlUI_QuickMarkInfo>()!.showMarkInfo(phrase.m_PlayerNetId, WhatIsMarked(phrase), phrase.Position);
        Log.log($"快捷标记：点击快捷列表，发送标记，{BattleTalkManager.DescribeMark(phrase)}");
    }

    static void ShowMarkAgain(BattleTalkInfo mark)
    {
        EventCenter.fire(Events.Transfer_Quick_Mark, mark.m_PlayerNetId, WhatIsMarked(mark), mark.Position, mark.m_ItemId != 0);
        Log.log($"快捷标记：点击历史记录，广播标记，{BattleTalkManager.DescribeMark(mark)}");
    }

    /// <summary>An item, or a row of QuickTag.</summary>
    static int WhatIsMarked(BattleTalkInfo mark) => mark.m_ItemId != 0 ? mark.m_ItemId : mark.m_MarkId;
}
