/*
 * Lets LanguageUtil.Text serve the rows of three tables with a single switch over the language
 * code.
 */
namespace Tavrin.Config;

/// <summary>A text in every language.</summary>
interface ITextRow
{
    string ZH_CN { get; }
    string ZH_HK { get; }
    /// <summary>
    /// Replaces any translation that is empty, so an empty cell here leaves that text blank.
    /// </summary>
    string EN { get; }
    string JA { get; }
    string KR { get; }
    string AR { get; }
    string RU { get; }
    string DE { get; }
    string FR { get; }
    string PT { get; }
    string TH { get; }
    string TR { get; }
    string CA { get; }
    string IT { get; }
    string IN { get; }
    string VN { get; }
}

public static partial class Configs
{
    partial class DescTxtItem : ITextRow;
    partial class HotUpdateLanguageItem : ITextRow;
    partial class LanguageItem : ITextRow;
}
