namespace Tavrin.Net;

/// <summary>What unlocking an outfit costs.</summary>
public sealed class AvatartLockInfo
{
    public int Currency;
    public int Num;
}
