using System.Net.Http.Json;
using System.Text.Json;

namespace Tavrin.Net;

/// <summary>The REST routes of an Agones sidecar. No call throws: the sidecar may refuse, be late, or be gone for a while.</summary>
/// <param name="address">May end in a secret path, so no log shows it.</param>
sealed class Sidecar(string address)
{
    readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(10) };

    public FleetOutcome Post(string route) => Send(HttpMethod.Post, route, new { }, out _);

    public FleetOutcome Annotate(string key, string value) => Send(HttpMethod.Put, "/metadata/annotation", new { key, value }, out _);

    /// <summary>What the fleet has in mind with this server.</summary>
    public FleetOutcome Look(out string state, out Dictionary<string, string> annotations)
    {
        var outcome = Send(HttpMethod.Get, "/gameserver", null, out var text);
        var server = outcome.IsSuccess ? Parse(text) : null;
        state = server?.status?.state ?? "";
        annotations = server?.object_meta?.annotations ?? [];
        return outcome;
    }

    static GameServer? Parse(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<GameServer>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    FleetOutcome Send(HttpMethod method, string route, object? body, out string answer)
    {
        answer = "";
        try
        {
            using var request = new HttpRequestMessage(method, address.TrimEnd('/') + route) { Content = body == null ? null : JsonContent.Create(body) };
            using var response = http.Send(request);
            using var reader = new StreamReader(response.Content.ReadAsStream());
            answer = reader.ReadToEnd();
            return response.IsSuccessStatusCode ? default : new FleetOutcome(response.StatusCode.ToString(), $"{method} {route} was refused.");
        }
        // A time-out that falls into the reading of the answer shows as a disposed object.
        catch (Exception error) when (error is HttpRequestException or IOException or OperationCanceledException or ObjectDisposedException)
        {
            return new FleetOutcome(error.GetType().Name, $"{method} {route}: {error.Message}");
        }
    }

    sealed record GameServer(Metadata? object_meta, Status? status);

    sealed record Metadata(Dictionary<string, string>? annotations);

    sealed record Status(string? state);
}
