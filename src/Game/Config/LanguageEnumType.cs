namespace Tavrin.Config;

/// <summary>The languages, numbered as the <c>Sort</c> column of the language table.</summary>
public enum LanguageEnumType
{
    ZH_CN = 1,
    ZH_HK,
    EN,
    JA,
    KR,
    AR,
    RU,
    DE,
    FR,
    PT,
    TH,
    TR,
    CA,
    IT,
    IN,
    VN,
}
