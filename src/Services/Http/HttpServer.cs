/*
 * Serves HTTP on one address and port, and turns ordinary requests into calls of a single
 * delegate. A connection passes CallerLimit first unless it comes from loopback; then Kestrel
 * hands each request to ProcessRequestAsync, which sends it through the WebSocket middleware. From
 * there it goes either to serveWebSocket or to Respond, which lets Answer read the body and call
 * the delegate, and writes the result as JSON. The constructor returns only once the port is
 * bound.
 */
using System.Net;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.AspNetCore.WebSockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Services.Http;

/// <summary>Kestrel without a host around it, which would start slower and take the process's signals. No log shows a path: it may hold a key.</summary>
sealed class HttpServer : IHttpApplication<HttpContext>, IDisposable
{
    /// <summary>
    /// 1,048,576 bytes. Kestrel enforces it while Answer copies the body, so a longer one is
    /// refused there and never reaches the delegate.
    /// </summary>
    public const int MostBodyBytes = 1 << 20;

    readonly KestrelServer kestrel;
    readonly Func<HttpCall, HttpAnswer> answer;
    readonly WebSocketMiddleware webSockets;

    /// <param name="serveWebSocket">Takes the requests that ask for one.</param>
    /// <exception cref="IOException">The port is taken.</exception>
    public HttpServer(IPAddress address, int port, Func<HttpCall, HttpAnswer> answer, RequestDelegate serveWebSocket)
    {
        this.answer = answer;
        // The middleware has to run first: it adds to the context the feature by which
        // IsWebSocketRequest recognises an upgrade.
        webSockets = new WebSocketMiddleware(
            context => context.WebSockets.IsWebSocketRequest ? serveWebSocket(context) : Respond(context), Options.Create(new WebSocketOptions()), NullLoggerFactory.Instance);
        var options = new KestrelServerOptions { AddServerHeader = false, Limits = { MaxRequestBodySize = MostBodyBytes } };
        var limit = new CallerLimit();
        // The battle servers of this machine must always get through.
        options.Listen(address, port, listener => listener.Use(next => connection =>
            connection.RemoteEndPoint is IPEndPoint caller && IPAddress.IsLoopback(caller.Address) ? next(connection) : limit.Serve(connection.RemoteEndPoint, () => next(connection))));
        var sockets = new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance);
        kestrel = new KestrelServer(Options.Create(options), sockets, NullLoggerFactory.Instance);
        try
        {
            // Blocks, since a constructor cannot await. A taken port thus fails here, and the
            // address list read below is complete.
            kestrel.StartAsync(this, CancellationToken.None).GetAwaiter().GetResult();
        }
        catch (IOException)
        {
            throw new IOException($"The lobby cannot listen on port {port}.");
        }
        // Read back from Kestrel, so that port 0 yields the number the system chose. The single
        // Listen call makes the first address the right one.
        Port = new Uri(kestrel.Features.Get<IServerAddressesFeature>()!.Addresses.First()).Port;
    }

    public int Port { get; }

    public void Dispose() => kestrel.Dispose();

    HttpContext IHttpApplication<HttpContext>.CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    void IHttpApplication<HttpContext>.DisposeContext(HttpContext context, Exception? exception)
    {
        // A caller who hangs up is no fault of ours.
        if (exception is not (null or IOException or OperationCanceledException)) EngineLog.Error(exception);
    }

    Task IHttpApplication<HttpContext>.ProcessRequestAsync(HttpContext context) => webSockets.Invoke(context);

    async Task Respond(HttpContext context)
    {
        var (status, body) = await Answer(context);
        // Status and type must precede the first write, which sends the headers off.
        context.Response.StatusCode = status;
        context.Response.ContentType = "application/json";
        await context.Response.Body.WriteAsync(JsonSerializer.SerializeToUtf8Bytes(body, body.GetType(), FieldJson.Options));
    }

    async Task<HttpAnswer> Answer(HttpContext context)
    {
        var request = context.Request;
        using var body = new MemoryStream();
        try
        {
            // The delegate is synchronous and wants the whole body, so a slow sender is waited for
            // here, before it is called.
            await request.Body.CopyToAsync(body);
        }
        catch (Microsoft.AspNetCore.Http.BadHttpRequestException refusal)
        {
            // For a body over the limit this is 413, given both as the HTTP status and inside the
            // JSON.
            return new HttpAnswer(refusal.StatusCode, new HttpRespondModel { Code = refusal.StatusCode, Message = "The body is too long, or broken." });
        }
        // A connection without a remote address counts as not local.
        var isLocal = context.Connection.RemoteIpAddress is { } caller && IPAddress.IsLoopback(caller);
        return answer(new HttpCall(request.Method, request.Path.Value ?? "", request.Headers.Authorization.ToString(), isLocal, body.ToArray()));
    }
}
