/*
 * Forwards each call unchanged to LanguageUtil, so scripts and C# code share one current language.
 */
namespace Tavrin.Config;

/// <summary>What the scripts see of the language.</summary>
public static class LanguageUtilToLua
{
    /// <summary>
    /// Item records are rebuilt before LANGUAGE_CHANGE fires, so its listeners find the new names.
    /// </summary>
    public static void SetCurLanguage(string canLanguage) => LanguageUtil.SetCurLanguage(canLanguage);

    public static string DescTextWithNumber(int id, int number) => LanguageUtil.DescTextWithNumber(id, number);

    public static string NameKeys(string text) => LanguageUtil.NameKeys(text);

    public static string GetCurLanguage() => LanguageUtil.GetCurLanguage();
}
