/*
 * Posts the JSON over HTTP through WebReqestHelper, which gets each address, body and callback
 * unchanged.
 */
using Tavrin.App;

namespace Tavrin.Net;

sealed class HttpBackendLink : IBackendLink
{
    public void Report(string url, string json, CallBack<int> answered) => WebReqestHelper.HttpPost(url, json, answered);

    public void Ask<T>(string url, string json, CallBack<T?> answered) where T : class => WebReqestHelper.HttpPost(url, json, answered);
}
