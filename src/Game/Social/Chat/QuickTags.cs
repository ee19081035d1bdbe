using Tavrin.Config;

namespace Tavrin.Social;

/// <summary>The rows of QuickTag that the code knows, and what all rows have in common.</summary>
public static class QuickTags
{
    public const int Place = 80601001, Item = 80601002, Enemy = 80601004, NeedParts = 80601009, NeedAmmo = 80601010, GoToMark = 80602001;

    /// <summary>They are marked as items are, but no table has them.</summary>
    public const int Airdrop = 9999998, DeathBox = 9999999;

    const int SomethingText = 49, ExclamationText = 50;
    const int FirstId = 80_600_000, IdCount = 100_000;

    /// <summary>False for the id of an item.</summary>
    public static bool IsTag(int id) => unchecked((uint)(id - FirstId)) < IdCount;

    /// <summary>It puts a mark into the world; the other rows are only said.</summary>
    public static bool LeavesMark(this Configs.QuickTagItem row) => row.Type is 1 or 2;

    /// <summary>What it says in the chat.</summary>
    public static string Line(this Configs.QuickTagItem row) => ItemConfigUtils.DisplayName(row.TextKey, row.Text);

    /// <summary>The words for "here is an item" while he points at none.</summary>
    public static string LineForNothing(this Configs.QuickTagItem row) =>
        row.Line() + LanguageUtil.GetDescTextByKey(SomethingText) + LanguageUtil.GetDescTextByKey(ExclamationText);

    /// <summary>Puts a phrase that somebody chose in his language into this client's own.</summary>
    public static void Translate(BattleTalkInfo line)
    {
        if (!Configs.QuickTag.TryGetValue(line.m_MarkId, out var row)) return;
        line.m_Content = row.Id == Item && line.m_ItemId == 0 ? row.LineForNothing() : row.Line();
    }
}
