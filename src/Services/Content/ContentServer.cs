using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using Tavrin.App;
using Tavrin.Content;

namespace Tavrin.Services.Content;

/// <summary>Serves a folder of packs to this machine, and says at "/version" which version is the newest.</summary>
public class ContentServer : IDisposable
{
    readonly string folder;
    readonly TcpListener listener;

    /// <param name="folder">Such as the game's own "AssetBundles".</param>
    /// <param name="port">0 takes a free one.</param>
    public ContentServer(string folder, int port = 0)
    {
        this.folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        Version = new VersionUpdateModel
        {
            PackageVersion = new ClientConfig().clientVersion,
            ResPackDownloadUrl = Url,
            ResPacks = [new ResPackVersionModel { PackName = "resMain", PackVersion = "1.0", IsBasePack = true }],
        };
        _ = Listen();
    }

    public string Url => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";

    /// <summary>The answer at "/version".</summary>
    public VersionUpdateModel Version { get; }

    public void Dispose()
    {
        listener.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <param name="from">The first byte that is wanted.</param>
    protected virtual void Send(Stream client, string path, int from)
    {
        if (Find(path) is not { } bytes)
        {
            SendHead(client, "404 Not Found", 0);
            return;
        }
        if (from >= bytes.Length && from > 0)
        {
            SendHead(client, "416 Range Not Satisfiable", 0);
            return;
        }
        if (from == 0) SendHead(client, "200 OK", bytes.Length);
        else SendHead(client, "206 Partial Content", bytes.Length - from, $"Content-Range: bytes {from}-{bytes.Length - 1}/{bytes.Length}\r\n");
        SendBody(client, path, bytes.AsSpan(from));
    }

    protected virtual void SendBody(Stream client, string path, ReadOnlySpan<byte> body) => client.Write(body);

    protected virtual byte[] Read(string file) => File.ReadAllBytes(file);

    async Task Listen()
    {
        while (true)
        {
            TcpClient client;
            try
            {
                client = await listener.AcceptTcpClientAsync();
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException)
            {
                return;
            }
            _ = Task.Run(() => Answer(client));
        }
    }

    void Answer(TcpClient client)
    {
        using (client)
        {
            try
            {
                var stream = client.GetStream();
                var request = new StreamReader(stream, Encoding.ASCII);
                if (request.ReadLine()?.Split(' ') is not [_, var address, ..]) return;
                var from = 0;
                while (request.ReadLine() is { Length: > 0 } header)
                    if (header.StartsWith("Range: bytes=", StringComparison.OrdinalIgnoreCase))
                        from = int.Parse(header["Range: bytes=".Length..].TrimEnd('-'));
                Send(stream, Uri.UnescapeDataString(address.TrimStart('/')), from);
            }
            catch (IOException)
            {
                // The other side hung up.
            }
        }
    }

    byte[]? Find(string path)
    {
        if (path == "version") return JsonSerializer.SerializeToUtf8Bytes(Version, FieldJson.Options);
        // Clients without a version answer ask in a folder for their platform.
        var own = ResConfig.ResPlatfromTag + "/";
        if (path.StartsWith(own, StringComparison.Ordinal)) path = path[own.Length..];
        var file = PathOf(path);
        // A manifest is asked for with its version: "resMain_1.0.json".
        if (!File.Exists(file) && path.EndsWith(".json", StringComparison.Ordinal) && path.LastIndexOf('_') is > 0 and var end) file = PathOf(path[..end] + ".json");
        return File.Exists(file) && file.StartsWith(folder, StringComparison.Ordinal) ? Read(file) : null;
    }

    string PathOf(string path) => Path.GetFullPath(Path.Combine(folder, path));

    static void SendHead(Stream stream, string status, int length, string headers = "") =>
        stream.Write(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {length}\r\n{headers}Connection: close\r\n\r\n"));
}
