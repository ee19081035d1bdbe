namespace Tavrin.Content;

/// <summary>What the platform wants to know before it names the newest version.</summary>
public sealed class VersionReqData
{
    public EPhoneOs PhoneOs = EPhoneOs.android;
    public string VersionID = "";
}
