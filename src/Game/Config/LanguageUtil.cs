using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.RegularExpressions;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Config;

/// <summary>The current language, and every text and picture that depends on it.</summary>
public static partial class LanguageUtil
{
    const string DefaultLanguage = "简体中文";

    static string m_CurLanguage = DefaultLanguage;

    static LanguageUtil() => Statics.OnReset(() => m_CurLanguage = DefaultLanguage);

    /// <summary>The key of the current language in the language table.</summary>
    public static string GetCurLanguage() => m_CurLanguage;

    /// <summary>Changes the language, by its key in the language table, and tells everybody who shows texts.</summary>
    public static void SetCurLanguage(string canLanguage)
    {
        m_CurLanguage = canLanguage;
        ItemConfigUtils.languageChangeReInit();
        EventCenter.fire(Events.LANGUAGE_CHANGE, canIsTriggerLuaBoo: true);
    }

    public static LanguageEnumType GetCurLanguageEnumType() =>
        TryGetLanguage(out var language) ? (LanguageEnumType)language.Sort : LanguageEnumType.ZH_CN;

    /// <summary>A text that a config row names; in English where it is not translated yet.</summary>
    public static string GetLanguageByKey(int canKey) => Configs.Language.TryGetValue(canKey, out var row) ? _LanguageCheckCurLanguage(row) : "";

    /// <summary>A text of the program's own screens and messages; in English where it is not translated yet.</summary>
    public static string GetDescTextByKey(int canID) => Configs.DescTxt.TryGetValue(canID, out var row) ? _DescTextCheckCurLanguage(row) : "";

    /// <summary>A text of the screens, with a number in the place of its {0} and the words that go with that.</summary>
    public static string DescTextWithNumber(int canID, int number) =>
        WordsFor(number, GetDescTextByKey(canID)).Replace("{0}", number.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);

    /// <summary>Of each {kill|kills} in a text, the first word for one, else the second.</summary>
    public static string WordsFor(int number, string text) => OneOrMany.Replace(text, number == 1 ? "$1" : "$2");

    /// <summary>Of each {Key.Q} in a text, what the player's keyboard has there.</summary>
    public static string NameKeys(string text) =>
        text.Contains("{Key.", StringComparison.Ordinal) ? Key.Replace(text, static key => $"{Input.LetterOf((EKey)key.Groups[1].Value[0])}") : text;

    public static string _LanguageCheckCurLanguage(Configs.LanguageItem canItem) => InCurLanguage(canItem);

    public static string _DescTextCheckCurLanguage(Configs.DescTxtItem canItem) => InCurLanguage(canItem);

    /// <summary>The text of a row by a language code such as "EN", in English where it is not translated yet; null for an unknown code.</summary>
    internal static string? Text(ITextRow row, string code) => Translation(row, code) is var text and not "" ? text : row.EN;

    static string? Translation(ITextRow row, string code) => code switch
    {
        "ZH_CN" => row.ZH_CN,
        "ZH_HK" => row.ZH_HK,
        "EN" => row.EN,
        "JA" => row.JA,
        "KR" => row.KR,
        "AR" => row.AR,
        "RU" => row.RU,
        "DE" => row.DE,
        "FR" => row.FR,
        "PT" => row.PT,
        "TH" => row.TH,
        "TR" => row.TR,
        "CA" => row.CA,
        "IT" => row.IT,
        "IN" => row.IN,
        "VN" => row.VN,
        _ => null,
    };

    static string InCurLanguage(ITextRow row)
    {
        if (!TryGetLanguage(out var language)) return "";
        if (Text(row, language.Abbreviation) is { } text) return NameKeys(text);

        Log.logError("没有当前语言选择：" + m_CurLanguage, null);
        return "";
    }

    [GeneratedRegex(@"\{([^{}|]*)\|([^{}|]*)\}")]
    private static partial Regex OneOrMany { get; }

    [GeneratedRegex(@"\{Key\.(.)\}")]
    private static partial Regex Key { get; }

    static bool TryGetLanguage([NotNullWhen(true)] out Configs.LanguageTypeItem? language) =>
        Configs.LanguageType.TryGetValue(m_CurLanguage, out language);
}
