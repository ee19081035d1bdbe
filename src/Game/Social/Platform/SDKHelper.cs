using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>Gives the bridges to the platform, each made at its first use.</summary>
public static class SDKHelper
{
    static Sdk.Login? loginInstance;
    static Ad? adInstance;
    static Purchase? purchaseInstance;
    static Analytics? analyticsInstance;
    static Phone? phone;

    static SDKHelper() => Statics.OnReset(() =>
    {
        loginInstance = null;
        adInstance = null;
        purchaseInstance = null;
        analyticsInstance = null;
        phone = null;
    });

    public static Sdk.Login getLoginInstance() => loginInstance ??= new();

    public static Ad getAdInstance() => adInstance ??= new();

    public static Purchase getPurchaseInstance() => purchaseInstance ??= new();

    public static Analytics getAnalyticsInstance() => analyticsInstance ??= new();

    public static Phone getPhoneInstance() => phone ??= new();
}
