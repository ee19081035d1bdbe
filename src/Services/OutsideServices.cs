using System.Net;
using System.Net.Sockets;
using Tavrin.Engine;
using Tavrin.Services.Backend;
using Tavrin.Services.Fleet;
using Tavrin.Services.Http;
using Tavrin.Services.Lobby;
using Tavrin.Services.Matching;
using Tavrin.Services.Voice;

namespace Tavrin.Services;

/// <summary>Lobby, backend, voice relay and fleet in one process. They share one state under one lock, and forget it when they end.</summary>
public sealed class OutsideServices : IDisposable
{
    static readonly TimeSpan tickPause = TimeSpan.FromMilliseconds(50);

    readonly LobbyState state;
    readonly LocalFleet fleet;
    readonly Matchmaker matchmaker;
    readonly BattleBackend backend;
    readonly LobbyServer lobby;
    readonly HttpServer http;
    readonly Timer ticker;
    bool isDisposed;

    /// <summary>Call it on the main thread: it reads the tables.</summary>
    /// <exception cref="IOException">A port is taken.</exception>
    public OutsideServices(ServiceOptions options)
    {
        // The first of these takes both kinds of addresses.
        var address = !options.IsOpen ? IPAddress.Loopback : Socket.OSSupportsIPv6 ? IPAddress.IPv6Any : IPAddress.Any;
        state = new LobbyState(new Catalog(), options.Clock);
        backend = new BattleBackend(state);
        http = new HttpServer(address, options.Port == 0 ? 0 : options.Port + 1, Answer, new VoiceRelay(state).Serve);
        var url = $"http://127.0.0.1:{http.Port}";
        fleet = new LocalFleet(options.Launcher, state.Clock, url, firstPort: options.Port == 0 ? 0 : options.Port + 2);
        matchmaker = new Matchmaker(state, fleet, url, options.LeastHumans);
        var codes = new CodeAllowance(state.Clock);
        try
        {
            lobby = new LobbyServer(address, options.Port, state, (caller, reachedAt) => new LobbyVisitor(state, matchmaker, () => codes.Take(caller), reachedAt, http.Port));
        }
        catch (IOException)
        {
            http.Dispose();
            throw;
        }
        ticker = new Timer(_ => Tick(), null, TimeSpan.Zero, tickPause);
    }

    public int Port => lobby.Port;

    public int HttpPort => http.Port;

    public void Dispose()
    {
        ticker.Dispose();
        lobby.Dispose();
        lock (state.Gate) isDisposed = true;
        // The servers say their last words over HTTP.
        fleet.EndAll();
        http.Dispose();
    }

    internal void Tick()
    {
        try
        {
            lock (state.Gate)
            {
                if (isDisposed) return;
                state.Clock.Tick();
                fleet.Tick();
                matchmaker.Tick();
                state.ForgetAbsent();
            }
        }
        catch (Exception error)
        {
            EngineLog.Error(error);
        }
    }

    HttpAnswer Answer(HttpCall call)
    {
        lock (state.Gate) return call.Path.StartsWith(LocalFleet.Route, StringComparison.Ordinal) ? fleet.Answer(call) : backend.Answer(call);
    }
}
