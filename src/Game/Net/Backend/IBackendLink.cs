using Tavrin.App;

namespace Tavrin.Net;

/// <summary>Carries JSON to the backend. Each call is answered once, in a later frame, whatever goes wrong.</summary>
public interface IBackendLink
{
    /// <summary>Gives the code of the answer; −1 when there is none.</summary>
    void Report(string url, string json, CallBack<int> answered);

    /// <summary>Gives the data of the answer; null when there is none.</summary>
    void Ask<T>(string url, string json, CallBack<T?> answered) where T : class;
}
