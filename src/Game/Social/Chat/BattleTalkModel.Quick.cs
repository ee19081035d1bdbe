/*
 * Keeps the list of quick phrases in the current language. Init builds it, and GetQuickInfoList
 * rebuilds it once the language has changed. The phrase for QuickTags.Item is also held in
 * m_SaveTalkInfo, the same object as in the list, so _RefreshQuickItem and PointAtNothing alter
 * the listed phrase in place.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Social;

// The quick phrases. One of them names the item at which the player points.
public sealed partial class BattleTalkModel
{
    static readonly int[] quickPhrases =
        [QuickTags.GoToMark, QuickTags.Item, 80602002, 80602003, 80602004, 80602005, 80602006, 80601007, 80602007, 80602008, 80602009];

    readonly List<BattleTalkInfo> m_QuickTalkInfoList = [];
    Configs.QuickTagItem? m_SaveQuickTagItem;
    BattleTalkInfo? m_SaveTalkInfo;
    string? phraseLanguage;

    public List<BattleTalkInfo> GetQuickInfoList()
    {
        if (m_InitBoo && phraseLanguage != LanguageUtil.GetCurLanguage()) BuildQuickList();
        return m_QuickTalkInfoList;
    }

    /// <summary>
    /// Counts the item's name and its exclamation mark too, because Write adds them to the line in
    /// the history. Unlike GetQuickInfoList, it does not rebuild the list after a change of
    /// language.
    /// </summary>
    public List<int> GetQuickLineCountList() =>
        m_QuickTalkInfoList.ConvertAll(phrase => _CountLineCont(phrase.m_Content + (ItemConfigUtils.GetItemBaseData(phrase.m_ItemId) is { } item ? $"{item.Name}!" : "")));

    void BuildQuickList()
    {
        phraseLanguage = LanguageUtil.GetCurLanguage();
        m_QuickTalkInfoList.Clear();
        foreach (var id in quickPhrases)
        {
            // A phrase without a row is left out, so positions in the list need not match those in
            // quickPhrases.
            if (!Configs.QuickTag.TryGetValue(id, out var row)) continue;
            var type = id == QuickTags.GoToMark ? TalkInfoType.TeamMark : TalkInfoType.TeamNormal;
            m_QuickTalkInfoList.Add(new() { m_Type = type, m_MarkId = id, m_Content = row.Line() });
        }
        m_SaveQuickTagItem = Configs.QuickTag.GetValueOrDefault(QuickTags.Item);
        m_SaveTalkInfo = m_QuickTalkInfoList.Find(static phrase => phrase.m_MarkId == QuickTags.Item);
        PointAtNothing();
    }

    void _RefreshQuickItem(uint netId, uint itemNetId, int itemId, Vector3 hitPoint)
    {
        if (itemId == 0) PointAtNothing();
        else if (m_SaveTalkInfo is { } phrase)
        {
            phrase.m_Type = TalkInfoType.TeamMark;
            phrase.m_ItemId = itemId;
            phrase.m_ItemNetId = itemNetId;
            phrase.Position = hitPoint;
            phrase.m_Content = m_SaveQuickTagItem!.Line();
        }
        EventCenter.fire(Events.QUICK_MSG_LIST_UPDATE);
    }

    void PointAtNothing()
    {
        // Both saved fields come from the same row: without it m_SaveTalkInfo is null and this
        // returns, so m_SaveQuickTagItem is not null below.
        if (m_SaveTalkInfo is not { } phrase) return;
        phrase.Reset();
        phrase.m_Type = TalkInfoType.TeamNormal;
        phrase.m_MarkId = QuickTags.Item;
        phrase.m_Content = m_SaveQuickTagItem!.LineForNothing();
    }
}
