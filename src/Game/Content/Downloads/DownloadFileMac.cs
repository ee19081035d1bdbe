using System.Net;
using System.Security.Cryptography;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>
/// Downloads one file on the calling thread. What an earlier run has left is continued; the file gets its name only
/// when it is whole. Servers must show a valid certificate.
/// </summary>
public sealed class DownloadFileMac(DownloadUnit downUnit)
{
    const int oneReadLen = 16384;
    /// <summary>How many milliseconds a server may be silent.</summary>
    const int TimeOutWait = 8000;
    public const int MaxRuns = 3;

    static readonly HttpClient client = new(new SocketsHttpHandler { MaxConnectionsPerServer = 100 }) { Timeout = Timeout.InfiniteTimeSpan };

    public DownloadUnit _downUnit { get; } = downUnit;

    /// <summary>How many bytes are on the disk.</summary>
    public int _curSize { get; private set; }
    public int _allSize { get; private set; }
    public DownloadMacState _state { get; private set; }

    /// <summary>How many runs there were.</summary>
    public int _tryCount { get; private set; }

    /// <summary>Why the last run failed.</summary>
    public string _error { get; set; } = "";

    string PartialPath => _downUnit.savePath + ".temp";

    /// <summary>Whether it has run often enough to be given up.</summary>
    public bool IsNeedErrorCall() => _tryCount >= MaxRuns;

    /// <summary>One attempt; <see cref="_state"/> tells how it went.</summary>
    public void Run()
    {
        _tryCount++;
        _state = DownloadMacState.ResetSize;
        if (!ResetSize()) return;
        // A second round begins from nothing: what the first one put together had a wrong digest.
        for (var round = 0; round < 2; round++)
        {
            _state = DownloadMacState.Download;
            if (!Download()) return;
            _state = DownloadMacState.Md5;
            if (!CheckMd5()) continue;
            _state = DownloadMacState.Complete;
            return;
        }
    }

    bool ResetSize()
    {
        if (_downUnit.size < 1) _downUnit.size = GetWebFileSize(_downUnit.downUrl);
        _curSize = 0;
        _allSize = _downUnit.size;
        return _allSize > 0;
    }

    /// <summary>0 when the server does not tell, or tells that there is nothing.</summary>
    int GetWebFileSize(string url)
    {
        try
        {
            using var response = Send(new HttpRequestMessage(HttpMethod.Get, url));
            response.EnsureSuccessStatusCode();
            return (int)Math.Min(response.Content.Headers.ContentLength ?? 0, int.MaxValue);
        }
        catch (Exception error) when (IsTransferError(error))
        {
            EngineLog.Warning("获取文件长度出错：" + error.Message);
            Fail("Request File Length Error " + error.Message);
            return 0;
        }
    }

    bool Download()
    {
        EngineLog.Warning("下载:" + _downUnit.name);
        try
        {
            if (LengthOf(_downUnit.savePath) != _allSize)
            {
                // Longer than the file can be: it belongs to another one.
                if (LengthOf(PartialPath) > _allSize) File.Delete(PartialPath);
                if (LengthOf(PartialPath) != _allSize) Fetch();
                File.Move(PartialPath, _downUnit.savePath, overwrite: true);
            }
            _curSize = _allSize;
            return true;
        }
        catch (Exception error) when (IsTransferError(error))
        {
            EngineLog.Warning($"下载异常:{_downUnit.name} {error.Message}");
            if (error is InvalidDataException) File.Delete(PartialPath);
            return Fail("Download Error " + error.Message);
        }
    }

    /// <summary>Completes the partial file, or throws. An <see cref="InvalidDataException"/> means that it is of no use.</summary>
    void Fetch()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_downUnit.savePath)!);
        using var file = new FileStream(PartialPath, FileMode.OpenOrCreate, FileAccess.Write, FileShare.Read);
        var request = new HttpRequestMessage(HttpMethod.Get, _downUnit.downUrl);
        if (file.Length > 0) request.Headers.Range = new(file.Length, null);
        using var response = Send(request);
        if (response.StatusCode == HttpStatusCode.RequestedRangeNotSatisfiable) throw new InvalidDataException("The server has a shorter file.");
        response.EnsureSuccessStatusCode();

        // Only a part that begins where ours ends can be appended. Everything else is the file from its start.
        var isRest = response.StatusCode == HttpStatusCode.PartialContent && response.Content.Headers.ContentRange?.From == file.Length;
        if (response.StatusCode == HttpStatusCode.PartialContent && !isRest) throw new InvalidDataException("The server sent another part than the one asked for.");
        if (!isRest) file.SetLength(0);
        file.Seek(0, SeekOrigin.End);
        if (response.Content.Headers.ContentLength is { } length && file.Length + length != _allSize) throw WrongLength(file.Length + length);
        Receive(response, file);
        // Before it gets its name: after a power cut it could have its length without its bytes.
        file.Flush(flushToDisk: true);
    }

    void Receive(HttpResponseMessage response, FileStream file)
    {
        using var body = response.Content.ReadAsStream();
        using var silence = new CancellationTokenSource();
        var buffer = new byte[oneReadLen];
        while (true)
        {
            silence.CancelAfter(TimeOutWait);
            var count = body.ReadAsync(buffer, silence.Token).AsTask().GetAwaiter().GetResult();
            if (count == 0) break;
            if (file.Length + count > _allSize) throw WrongLength(file.Length + count);
            file.Write(buffer, 0, count);
            _curSize = (int)file.Position;
        }
        if (_curSize < _allSize) throw new IOException($"The transfer ended after {_curSize} of {_allSize} bytes.");
        EngineLog.Warning("下载完成" + _downUnit.name);
    }

    /// <summary>A file with another digest than it should have is deleted.</summary>
    bool CheckMd5()
    {
        if (HasDigest(_downUnit.md5, MD5.HashData) && HasDigest(_downUnit.sha256, SHA256.HashData)) return true;
        File.Delete(_downUnit.savePath);
        EngineLog.Warning("文件MD5校验出错：" + _downUnit.name);
        return Fail("Check MD5 Error ");
    }

    bool HasDigest(string digest, Func<Stream, byte[]> hash)
    {
        if (digest == "") return true;
        using var file = File.OpenRead(_downUnit.savePath);
        return Convert.ToHexStringLower(hash(file)) == digest;
    }

    bool Fail(string error)
    {
        _state = DownloadMacState.Error;
        _error = error;
        return false;
    }

    InvalidDataException WrongLength(long length) => new($"The server has {length} bytes, not {_allSize}.");

    static HttpResponseMessage Send(HttpRequestMessage request)
    {
        using var timeout = new CancellationTokenSource(TimeOutWait);
        return client.Send(request, HttpCompletionOption.ResponseHeadersRead, timeout.Token);
    }

    static long LengthOf(string path) => File.Exists(path) ? new FileInfo(path).Length : -1;

    static bool IsTransferError(Exception error) =>
        error is HttpRequestException or IOException or InvalidDataException or OperationCanceledException or UnauthorizedAccessException
            or InvalidOperationException or UriFormatException or NotSupportedException;
}
