namespace Tavrin.App;

/// <summary>The shop through which a build reaches its players.</summary>
public enum eBuildChannel
{
    InnerTest = 0,
    OverSea = 1,
    Official = 2,
    HuaWei = 3,
    Oppo = 4,
    Vivo = 5,
    Flyme = 6,
    XiaoMi = 7,
    Baidu = 9,
    YingYongBao = 10,
    Sdk4399 = 20,
    M233 = 42,
    YSDKQQ = 43,
    YSDKWX = 44,
}
