using System.Collections;
using Tavrin.Engine;

namespace Tavrin.App;

public static partial class WebReqestHelper
{
    /// <summary>Steps of a download: nulls while it runs, then the <see cref="WebRequest"/>, which the caller disposes of.</summary>
    /// <param name="timeout">Milliseconds without progress after which it gives up, and seconds for the whole of it.</param>
    /// <param name="useCache">Off, no cache on the way can answer.</param>
    public static IEnumerator Down(string url, int timeout, bool useCache)
    {
        var request = Begin("GET", url, timeout, useCache);
        for (var watch = new StallWatch(request, timeout); watch.IsWaiting();) yield return null;
        yield return request;
    }

    /// <summary>The same for the headers alone: the last step gives them by name, or null after a failure.</summary>
    public static IEnumerator DownHead(string url, int timeout, bool useCache)
    {
        using var request = Begin("HEAD", url, timeout, useCache);
        for (var watch = new StallWatch(request, timeout); watch.IsWaiting();) yield return null;
        yield return DownOk(request) ? request.ResponseHeaders : null;
    }

    public static bool DownOk(WebRequest? request) => request is { IsDone: true, ResponseCode: < 400 } && !IsFailed(request);

    static WebRequest Begin(string method, string url, int timeout, bool useCache)
    {
        var address = useCache ? url : $"{url}?{DateTime.UtcNow.ToFileTimeUtc()}";
        return new WebRequest(address, method) { TimeoutSeconds = timeout }.Send();
    }

    /// <summary>Waits for a request as long as it makes progress.</summary>
    sealed class StallWatch(WebRequest request, int timeout)
    {
        int? left;
        float progress;

        /// <summary>Asked once a frame.</summary>
        public bool IsWaiting()
        {
            left ??= timeout;
            if (left <= 0) return false;
            if (request.Progress > progress)
            {
                progress = request.Progress;
                left = timeout;
            }
            left -= (int)(Time.RealDelta * 1000f);
            return !request.IsDone && left >= 0;
        }
    }
}
