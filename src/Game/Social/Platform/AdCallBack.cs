namespace Tavrin.Social;

/// <summary>Waits for what becomes of an advertisement.</summary>
public interface AdCallBack
{
    /// <param name="status">An <see cref="AdStatus"/>.</param>
    void AdShowStatus(int status, string msg);
}
