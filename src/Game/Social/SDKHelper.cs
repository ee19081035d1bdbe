using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>Gives the bridges to the platform, each made at its first use.</summary>
public static class SDKHelper
{
    static Phone? phone;

    static SDKHelper() => Statics.OnReset(() => phone = null);

    public static Phone getPhoneInstance() => phone ??= new Phone();
}
