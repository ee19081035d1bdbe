using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Text;
using System.Text.Json;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Scripting;

namespace Tavrin.App;

/// <summary>
/// Talks HTTP with the backend. Each call sends one request and calls back once, in a later frame, whatever goes wrong.
/// An empty address sends nothing and calls nobody back, except where typed data are asked for: they are null.
/// </summary>
public static partial class WebReqestHelper
{
    const float BackendSeconds = 8;

    static WebReqestHelper() => Statics.OnReset(() => TimeoutSeconds = BackendSeconds);

    /// <summary>How long the backend may take.</summary>
    public static float TimeoutSeconds { get; set; } = BackendSeconds;

    /// <summary>Posts JSON and gives the code of the answer; −1 when there is none.</summary>
    public static void HttpPost(string url, string jsonString, CallBack<int>? callBack)
    {
        if (IsEmpty(url)) return;
        Start(url, jsonString, true, request =>
        {
            if (IsFailed(request))
            {
                Log.logError("webRequest.error", request.Error, request.Text);
                callBack?.Invoke(-1);
            }
            else if (callBack != null)
            {
                callBack(TryRead(request, out HttpRespondModel? answer) ? answer.Code : -1);
            }
        });
    }

    /// <summary>Posts JSON and gives the data of the answer; null when there is none, or when its code is not 200.</summary>
    public static void HttpPost<T>(string url, string jsonString, CallBack<T?>? callBack) where T : class
    {
        Start(url, jsonString, true, request =>
        {
            if (IsFailed(request))
            {
                Log.logError("webRequest.error", WithoutKey(url), request.Error, request.Text);
                callBack?.Invoke(null);
            }
            else if (callBack != null)
            {
                callBack(TryRead(request, out HttpRespondModel<T>? answer) && answer.Code == 200 ? answer.Data : null);
            }
        });
    }

    /// <summary>Posts JSON and gives the bytes of the answer; none after a failure.</summary>
    public static void HttpPost(string url, string jsonString, CallBack<ScriptByteBuffer>? callBack)
    {
        if (IsEmpty(url)) return;
        Start(url, jsonString, false, request =>
        {
            if (IsFailed(request)) Log.logError("webRequest.error", request.Error, request.Text);
            callBack?.Invoke(IsFailed(request) ? default : new ScriptByteBuffer(request.Bytes));
        });
    }

    /// <summary>Posts bytes with a signature of the caller's, and gives the status code and the bytes of the answer.</summary>
    public static void HttpPostPB(string url, byte[]? bytes, string headerSign, string headerUnique, CallBack<int, ScriptByteBuffer>? callBack)
    {
        if (IsEmpty(url)) return;
        var request = new WebRequest(url, "POST") { Body = bytes ?? [] };
        request.SetHeader("sign", headerSign);
        request.SetHeader("unique", headerUnique);
        Start(request, () =>
        {
            if (IsFailed(request)) Log.logError("webRequest.error", request.ResponseCode, request.Error, request.Text);
            callBack?.Invoke(request.ResponseCode, IsFailed(request) ? default : new ScriptByteBuffer(request.Bytes));
        });
    }

    /// <summary>An address for the log. What stands between the host and "/api/" may be a round's key, and is left out.</summary>
    public static string WithoutKey(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address)) return url;
        var route = address.AbsolutePath.IndexOf("/api/", StringComparison.Ordinal);
        return address.GetLeftPart(UriPartial.Authority) + (route < 0 ? "" : address.AbsolutePath[route..]);
    }

    static void Start(string url, string jsonString, bool isForBackend, Action<WebRequest> end)
    {
        var request = new WebRequest(url, "POST") { Body = Encoding.UTF8.GetBytes(jsonString ?? "") };
        Start(request, () => end(request), isForBackend ? CharacterDataManager.instance?.HttpToken : null);
    }

    static void Start(WebRequest request, Action end, string? token = null)
    {
        // Bodies and signatures stay out of the log: they hold players' secrets.
        Log.log("http请求", WithoutKey(request.Url), $"{request.Body!.Length} bytes");
        request.TimeoutSeconds = TimeoutSeconds;
        request.SetHeader("Content-Type", "application/json");
        if (!string.IsNullOrEmpty(token)) request.SetHeader("Authorization", token);
        CoroutineMgr.instance.StartCoroutine(Run(request, end));
    }

    static IEnumerator Run(WebRequest request, Action end)
    {
        using (request)
        {
            yield return request.Send();
            end();
        }
    }

    static bool IsEmpty(string url)
    {
        if (!string.IsNullOrEmpty(url)) return false;
        Log.log("HttpPost服务器地址为空");
        return true;
    }

    static bool IsFailed(WebRequest request) => request.IsHttpError || request.IsNetworkError;

    static bool TryRead<T>(WebRequest request, [NotNullWhen(true)] out T? answer) where T : HttpRespondModel
    {
        Log.log("webRequest respond", WithoutKey(request.Url), $"{request.Bytes.Length} bytes");
        answer = null;
        if (request.Bytes.Length == 0) return false;
        try
        {
            answer = JsonSerializer.Deserialize<T>(request.Bytes, FieldJson.Options);
        }
        catch (JsonException error)
        {
            Log.logError("webRequest.error", WithoutKey(request.Url), error.Message);
        }
        return answer != null;
    }
}
