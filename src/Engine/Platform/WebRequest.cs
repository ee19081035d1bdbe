using System.Net.Http.Headers;
using System.Text;

namespace Tavrin.Engine;

/// <summary>
/// Fetches a "http", "https" or "file" address in the background. It completes on the main thread; a caller that
/// cannot wait for frames blocks in <see cref="WaitForEnd"/>.
/// </summary>
public sealed class WebRequest(string url, string method = "GET") : Operation, IDisposable
{
    /// <summary>What is sent stays where it was sent: the answer cannot pass it on to another machine.</summary>
    static readonly HttpClient reader = NewClient(followsRedirects: true), sender = NewClient(followsRedirects: false);

    static int underWay;

    readonly CancellationTokenSource cancel = new();
    readonly List<(string Name, string Value)> headers = [];
    Task<string?>? work;

    /// <summary>Somebody outside is being asked.</summary>
    public static bool IsAnyUnderWay => Volatile.Read(ref underWay) > 0;

    public string Url { get; } = url;
    public string Method { get; } = method;
    public byte[]? Body { get; set; }
    /// <summary>0 for no limit.</summary>
    public float TimeoutSeconds { get; set; }

    public int ResponseCode { get; private set; }
    public byte[] Bytes { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Bytes);
    public IReadOnlyDictionary<string, string> ResponseHeaders { get; private set; } = new Dictionary<string, string>();

    /// <summary>No answer came at all.</summary>
    public bool IsNetworkError => IsDone && Error != null && ResponseCode == 0;
    /// <summary>The answer is a refusal: 400 or above.</summary>
    public bool IsHttpError => ResponseCode >= 400;

    bool IsSending => Method is not ("GET" or "HEAD");

    /// <summary>Headers are sent in the order in which they were set.</summary>
    public void SetHeader(string name, string value) => headers.Add((name, value));

    public WebRequest Send()
    {
        if (work == null)
        {
            Interlocked.Increment(ref underWay);
            work = Task.Run(Fetch);
        }
        var world = Statics.World;
        work.ContinueWith(_ => MainThread.Post(() =>
        {
            if (world == Statics.World) End();
        }), TaskScheduler.Default);
        return this;
    }

    /// <summary>Blocks until the answer is there, also while no frames run.</summary>
    public void WaitForEnd()
    {
        Send();
        work!.Wait();
        End();
    }

    public void Abort() => cancel.Cancel();

    // Cancelling frees all that its source holds, and unlike disposing may happen twice.
    public void Dispose() => Abort();

    static HttpClient NewClient(bool followsRedirects) =>
        new(new SocketsHttpHandler { PooledConnectionLifetime = TimeSpan.FromMinutes(5), AllowAutoRedirect = followsRedirects }) { Timeout = Timeout.InfiniteTimeSpan };

    void End()
    {
        if (IsDone) return;
        if (work!.Result is { } error) Fail(error);
        else Complete();
    }

    /// <summary>Why it failed; null when it didn't.</summary>
    async Task<string?> Fetch()
    {
        try
        {
            if (TimeoutSeconds > 0) cancel.CancelAfter(TimeSpan.FromSeconds(TimeoutSeconds));
            var address = new Uri(Url);
            if (address.IsFile && !IsSending)
            {
                Bytes = await File.ReadAllBytesAsync(address.LocalPath, cancel.Token);
                ResponseCode = 200;
                return null;
            }
            using var message = BuildMessage(address);
            using var response = await (IsSending ? sender : reader).SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancel.Token);
            await Read(response);
            ResponseCode = (int)response.StatusCode;
            return IsHttpError ? $"{ResponseCode} {response.ReasonPhrase}" : null;
        }
        catch (OperationCanceledException)
        {
            return "Request timeout";
        }
        catch (HttpRequestException error) when (error.HttpRequestError == HttpRequestError.SecureConnectionError)
        {
            // What is wrong with the certificate.
            return error.GetBaseException().Message;
        }
        catch (Exception error)
        {
            return error.Message;
        }
        finally
        {
            Interlocked.Decrement(ref underWay);
        }
    }

    HttpRequestMessage BuildMessage(Uri address)
    {
        var message = new HttpRequestMessage(new HttpMethod(Method), address);
        if (Body != null) message.Content = new ByteArrayContent(Body);
        foreach (var (name, value) in headers)
        {
            if (name.Equals("Content-Type", StringComparison.OrdinalIgnoreCase))
            {
                if (message.Content != null) message.Content.Headers.ContentType = MediaTypeHeaderValue.Parse(value);
            }
            else
            {
                message.Headers.TryAddWithoutValidation(name, value);
            }
        }
        return message;
    }

    async Task Read(HttpResponseMessage response)
    {
        ResponseHeaders = response.Headers.Concat(response.Content.Headers)
            .ToDictionary(static h => h.Key, static h => string.Join(", ", h.Value), StringComparer.OrdinalIgnoreCase);
        var length = response.Content.Headers.ContentLength ?? 0;
        await using var stream = await response.Content.ReadAsStreamAsync(cancel.Token);
        using var bytes = new MemoryStream((int)Math.Min(length, 1 << 20));
        var buffer = new byte[16384];
        for (int count; (count = await stream.ReadAsync(buffer, cancel.Token)) > 0;)
        {
            bytes.Write(buffer, 0, count);
            if (length > 0) Progress = (float)bytes.Length / length;
        }
        Bytes = bytes.ToArray();
    }
}
