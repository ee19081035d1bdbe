namespace Tavrin.Social;

/// <summary>Collects what ended the program unexpectedly.</summary>
public interface ICrashService
{
    /// <summary>Reports from now on every exception that nobody catches. The program ends as it would without it.</summary>
    void Start(string appId, string channel, string version, string user);

    void SetUserId(string uID);
}
