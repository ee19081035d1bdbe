using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;

namespace Tavrin.Tests;

/// <summary>
/// The sidecar that a fleet runs beside each battle server. A test lets it refuse, be late, die and come back. It takes
/// a backend's calls as well, and has nothing to tell them.
/// </summary>
sealed class TestSidecar : IDisposable
{
    readonly ConcurrentQueue<string> calls = [];
    readonly ConcurrentDictionary<string, string> annotations = [];
    readonly int port = FreePort();
    HttpListener? listener;

    public TestSidecar() => Return();

    public string Url => $"http://127.0.0.1:{port}";

    public string State { get; private set; } = "Scheduled";

    /// <summary>The routes that it refuses, such as "POST /ready".</summary>
    public ConcurrentDictionary<string, bool> Refused { get; } = [];

    public int DelayMilliseconds { get; set; }

    public int Count(string call) => calls.Count(each => each == call);

    public string? Annotation(string key) => annotations.GetValueOrDefault(key);

    /// <summary>The bodies that a backend was sent on a route.</summary>
    public List<string> Reports(string route) => [.. calls.Where(each => each.Contains(route)).Select(each => each[(each.IndexOf(route, StringComparison.Ordinal) + route.Length)..])];

    /// <summary>As whoever allocates a server does it: state and annotations at once.</summary>
    public void Allocate(params (string Key, string Value)[] given)
    {
        foreach (var (key, value) in given) annotations["tavrin/" + key] = value;
        State = "Allocated";
    }

    public void Shut() => State = "Shutdown";

    public void Die()
    {
        listener?.Close();
        listener = null;
    }

    public void Return()
    {
        listener = new HttpListener { Prefixes = { Url + "/" } };
        listener.Start();
        _ = Serve(listener);
    }

    public void Dispose() => Die();

    static int FreePort()
    {
        using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)socket.LocalEndPoint!).Port;
    }

    async Task Serve(HttpListener open)
    {
        try
        {
            while (true) _ = Answer(await open.GetContextAsync());
        }
        catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or InvalidOperationException)
        {
            // It has died.
        }
    }

    async Task Answer(HttpListenerContext context)
    {
        var route = $"{context.Request.HttpMethod} {context.Request.Url!.AbsolutePath}";
        var body = await new StreamReader(context.Request.InputStream).ReadToEndAsync();
        await Task.Delay(DelayMilliseconds);
        var isGranted = !Refused.ContainsKey(route);
        if (isGranted && route == "POST /ready") State = "Ready";
        if (isGranted && route == "POST /shutdown") State = "Shutdown";
        if (isGranted && route == "PUT /metadata/annotation") Annotate(body);
        // Whoever counts a call sees what has come of it.
        calls.Enqueue(route.Contains("/api/") ? route + body : route);
        context.Response.StatusCode = isGranted ? 200 : 500;
        var answer = route == "GET /gameserver" ? new { object_meta = new { annotations }, status = new { state = State } } : (object)new { Code = 200 };
        context.Response.Close(JsonSerializer.SerializeToUtf8Bytes(answer), willBlock: false);
    }

    void Annotate(string body)
    {
        var told = JsonSerializer.Deserialize<Dictionary<string, string>>(body)!;
        annotations[told["key"]] = told["value"];
    }
}
