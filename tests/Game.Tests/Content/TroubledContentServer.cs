using System.Collections.Concurrent;
using Tavrin.Services.Content;

namespace Tavrin.Game.Tests.Content;

/// <summary>A content server that notes what it is asked for, and misbehaves as it is told.</summary>
public sealed class TroubledContentServer(string folder) : ContentServer(folder)
{
    /// <summary>After how many bytes of a pack it hangs up.</summary>
    public int? BreaksAfter { get; set; }

    /// <summary>Sends whole files to whoever asks for a part.</summary>
    public bool IgnoresRanges { get; set; }

    /// <summary>Changes files on their way, by path.</summary>
    public Func<string, byte[], byte[]>? Change { get; set; }

    /// <summary>The path, and the first byte where it is not 0: "android/ui.ab 1000".</summary>
    public ConcurrentQueue<string> Requests { get; } = [];

    protected override void Send(Stream client, string path, int from)
    {
        if (IgnoresRanges) from = 0;
        Requests.Enqueue(from == 0 ? path : $"{path} {from}");
        base.Send(client, path, from);
    }

    protected override void SendBody(Stream client, string path, ReadOnlySpan<byte> body)
    {
        var isPack = !path.EndsWith(".json", StringComparison.Ordinal) && path != "version";
        base.SendBody(client, path, isPack && BreaksAfter < body.Length ? body[..BreaksAfter.Value] : body);
    }

    protected override byte[] Read(string file)
    {
        var bytes = base.Read(file);
        return Change?.Invoke(file, bytes) ?? bytes;
    }
}
