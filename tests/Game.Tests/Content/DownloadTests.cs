/*
 * Downloads files from a local server that can be told to break off, ignore ranges or change what
 * it sends. The first tests run one DownloadFileMac on the calling thread and look at its state,
 * the files on disk and the requests the server noted. The later ones go through the shared
 * DownloadMgr, whose Update must be called again and again before callbacks arrive. Unfinished
 * bytes lie beside the target in a .temp file, and its length decides where the next request
 * begins.
 */
using System.Diagnostics;
using System.Security.Cryptography;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Content;

public sealed class DownloadTests : IDisposable
{
    /// <summary>
    /// The fixed seed gives the same 5000 bytes in each run, so contents and digests can be
    /// compared.
    /// </summary>
    static readonly byte[] whole = MakeFile(5000);

    readonly string folder = Path.Combine(Folders.Data, "downloads");
    readonly TroubledContentServer server;

    public DownloadTests()
    {
        var served = Directory.CreateDirectory(Path.Combine(Folders.Data, "served")).FullName;
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(served + "/a.bin", whole);
        File.WriteAllBytes(served + "/empty.bin", []);
        server = new TroubledContentServer(served);
    }

    string Target => folder + "/a.bin";

    string Partial => Target + ".temp";

    public void Dispose() => server.Dispose();

    static byte[] MakeFile(int length)
    {
        var bytes = new byte[length];
        new Random(1).NextBytes(bytes);
        return bytes;
    }

    /// <summary>
    /// The default size is the true length of a.bin. A size of 0 means that the length is not known
    /// yet.
    /// </summary>
    DownloadUnit Unit(string name = "a.bin", int size = 5000) => new() { name = name, downUrl = server.Url + name, savePath = $"{folder}/{name}", size = size };

    DownloadFileMac Run(DownloadUnit unit)
    {
        var job = new DownloadFileMac(unit);
        job.Run();
        return job;
    }

    /// <summary>
    /// Each row gives the bytes already there, whether the server ignores ranges, and the request
    /// expected. A request is noted as the name, followed by the offset if it does not start at 0.
    /// With 5000 bytes nothing is left to ask for, and with 6000 the partial file is too long to be
    /// continued, so it is fetched from the start.
    /// </summary>
    [Theory]
    [InlineData(0, false, "a.bin")]
    [InlineData(1000, false, "a.bin 1000")]
    [InlineData(1000, true, "a.bin")] // the server sends it whole all the same
    [InlineData(5000, false, null)]
    [InlineData(6000, false, "a.bin")]
    public void A_partial_file_is_continued(int partial, bool ignoresRanges, string? request)
    {
        server.IgnoresRanges = ignoresRanges;
        // For 6000 this writes the 5000 true bytes and 1000 zeros. For the smaller numbers the
        // second part is empty.
        if (partial > 0) File.WriteAllBytes(Partial, [.. whole[..Math.Min(partial, 5000)], .. new byte[Math.Max(0, partial - 5000)]]);

        var job = Run(Unit());

        Assert.Equal((DownloadMacState.Complete, 5000), (job._state, job._curSize));
        Assert.Equal(whole, File.ReadAllBytes(Target));
        Assert.False(File.Exists(Partial));
        Assert.Equal(request == null ? [] : [request], server.Requests);
        // What is there is not fetched again.
        Assert.Equal(DownloadMacState.Complete, Run(Unit())._state);
        Assert.True(server.Requests.Count <= 1);
    }

    [Fact]
    public void A_broken_transfer_keeps_what_it_has()
    {
        // Each answer ends after 2000 bytes, so 5000 bytes take three runs: from 0, from 2000 and
        // from 4000.
        server.BreaksAfter = 2000;
        var job = Run(Unit());
        Assert.Equal((DownloadMacState.Error, 2000), (job._state, job._curSize));
        Assert.StartsWith("Download Error ", job._error);
        Assert.Equal(2000, new FileInfo(Partial).Length);
        Assert.False(File.Exists(Target));

        // The same job can be run again after an error and goes on from the partial file.
        job.Run();
        job.Run();
        Assert.Equal(DownloadMacState.Complete, job._state);
        Assert.Equal(whole, File.ReadAllBytes(Target));
        Assert.Equal(["a.bin", "a.bin 2000", "a.bin 4000"], server.Requests);
    }

    [Fact]
    public void Only_the_file_with_the_right_digest_stays()
    {
        var unit = Unit();
        (unit.md5, unit.sha256) = (Convert.ToHexStringLower(MD5.HashData(whole)), Convert.ToHexStringLower(SHA256.HashData(whole)));
        // The beginning of another version: the sum does not fit, and the second round gets it whole.
        File.WriteAllBytes(Partial, new byte[1000]);
        // The 1000 zeros and the 4000 bytes fetched after them have the right length, so only the
        // digest can tell. Both rounds happen within one call of Run.
        Assert.Equal(DownloadMacState.Complete, Run(unit)._state);
        Assert.Equal(["a.bin 1000", "a.bin"], server.Requests);

        File.Delete(Target);
        // Only the last byte is changed, so the length still fits and the digest fails in both
        // rounds. That makes two more requests, four in all.
        server.Change = static (_, bytes) => [.. bytes[..^1], 0];
        var job = Run(unit);
        Assert.Equal((DownloadMacState.Error, "Check MD5 Error "), (job._state, job._error));
        Assert.Equal(4, server.Requests.Count);
        Assert.Empty(Directory.GetFiles(folder));
    }

    [Fact]
    public void A_wrong_length_leaves_nothing()
    {
        // The server sends 5000 bytes where 4999 are expected.
        Assert.Equal(DownloadMacState.Error, Run(Unit(size: 4999))._state);
        File.WriteAllBytes(Partial, new byte[5000]);
        Assert.Equal(DownloadMacState.Error, Run(Unit(size: 6000))._state);
        Assert.Empty(Directory.GetFiles(folder));

        // An unknown one is asked for, and a file without any bytes is not fetched.
        Assert.Equal(DownloadMacState.Complete, Run(Unit(size: 0))._state);
        // A file of length 0 ends in a state of its own, neither Complete nor Error.
        Assert.Equal(DownloadMacState.ResetSize, Run(Unit("empty.bin", 0))._state);
        Assert.StartsWith("Request File Length Error ", Run(Unit("none.bin", 0))._error);
    }

    [Fact]
    public void The_manager_reports_each_file_once()
    {
        var manager = DownloadMgr.Instance;
        // Failed files wait while there is no network, so the manager must be told of one before
        // unit 7 can use up its tries.
        manager.Reachability = static () => EReachability.LocalNetwork;
        var units = Enumerable.Range(0, 25).Select(i => Unit()).ToList();
        var reports = new List<string>();
        for (var i = 0; i < units.Count; i++)
        {
            var unit = units[i];
            (unit.name, unit.savePath) = (i.ToString(), $"{folder}/{i}");
            if (i == 7) unit.downUrl = server.Url + "none.bin";
            unit.completeFun = u => reports.Add(u.name);
            // The first 14 characters are just "Download Error". What follows them is left out of
            // the comparison.
            unit.errorFun = (u, message) => reports.Add($"{u.name} failed: {message[..14]}");
        }
        // Unit 3 is marked before it is handed over, so it must never be reported.
        units[3].isDelete = true;
        units.ForEach(manager.DownloadAsync);
        manager.DeleteDownload(units[24]);

        // Of 25 units, 3 and 24 are deleted, which leaves 23 reports: 22 files and the failure of
        // unit 7. Should the deletion of 24 not have taken hold, its report is waited for as well,
        // and the count below then fails.
        UpdateUntil(() => reports.Count == 23 + (units[24].isDelete ? 0 : 1));
        // Twenty more frames give a second report of the same file time to show up.
        UpdateFor(20);
        Assert.Equal(23, reports.Count);
        Assert.Contains("7 failed: Download Error", reports);
        Assert.Equal(DownloadFileMac.MaxRuns, server.Requests.Count(static r => r == "none.bin"));
        Assert.DoesNotContain("3", reports);
        Assert.Equal(22, reports.Count(static r => !r.Contains("failed")));
    }

    [Fact]
    public void A_failing_listener_stops_no_other()
    {
        DownloadMgr.Instance.Reachability = static () => EReachability.LocalNetwork;
        var reports = new List<string>();
        // Two files fail, so the second report proves that the exception from the first errorFun
        // did not stop the manager.
        foreach (var name in (string[])["a.bin", "none.bin", "none.bin"])
        {
            var unit = Unit(name);
            unit.progressFun = static (_, _, _) => throw new InvalidOperationException("broken listener");
            unit.completeFun = u => reports.Add(u.name);
            unit.errorFun = (u, _) =>
            {
                // The name is noted before the exception, or the wait below would not reach three.
                reports.Add(u.name);
                throw new InvalidOperationException("broken listener");
            };
            DownloadMgr.Instance.DownloadAsync(unit);
        }
        UpdateUntil(() => reports.Count == 3);
        Assert.Equal(["a.bin", "none.bin", "none.bin"], reports.Order());
        Assert.All(GameWorld.TakeErrors(), static error => Assert.Contains("broken listener", error));
    }

    [Fact]
    public void Without_a_network_failed_files_wait()
    {
        var manager = DownloadMgr.Instance;
        var isOnline = false;
        // The variable is read at each call, so setting it later is enough to bring the network
        // back.
        manager.Reachability = () => isOnline ? EReachability.Carrier : EReachability.None;
        // The first request leaves 3000 bytes. The other 2000 fit into one more answer.
        server.BreaksAfter = 3000;
        var isComplete = false;
        var unit = Unit();
        unit.completeFun = _ => isComplete = true;
        manager.DownloadAsync(unit);
        // This wait does not call Update itself: the transfer gets as far as its break without it.
        GameWorld.RunUntil(() => File.Exists(Partial) && new FileInfo(Partial).Length == 3000);
        // Another request would come from another thread.
        for (var watch = Stopwatch.StartNew(); watch.ElapsedMilliseconds < 200;) UpdateFor(1);
        Assert.Single(server.Requests);

        isOnline = true;
        UpdateUntil(() => isComplete);
        Assert.Equal(["a.bin", "a.bin 3000"], server.Requests);
    }

    [Fact]
    public void A_list_is_one_download()
    {
        DownloadMgr.Instance.Reachability = static () => EReachability.LocalNetwork;
        var good = Unit();
        var bad = Unit("none.bin");
        var progress = 0f;
        var ends = new List<List<DownloadUnit>>();
        // The end callback receives the units that failed. Progress counts the bytes that came
        // against the sizes of the whole list: 5000 / 10000 = 0.5, so the failed file still counts
        // in the total.
        DownloadMgr.Instance.DownloadListAsync(new DownloadListRequest([good, bad], ends.Add, (size, all) => progress = size / all));
        UpdateUntil(() => ends.Count > 0);
        Assert.Equal([bad], Assert.Single(ends));
        Assert.Equal(0.5f, progress);
        Assert.Contains("下载出错  none.bin", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void The_calling_thread_can_download_too()
    {
        server.BreaksAfter = 2000;
        // One answer brings only 2000 of the 5000 bytes, so success here means that the call
        // repeats broken runs by itself.
        Assert.True(DownloadMgr.Instance.DownloadSync(Unit()));
        Assert.False(DownloadMgr.Instance.DownloadSync(Unit("none.bin")));
        Assert.False(DownloadMgr.Instance.DownloadSync(null));
    }

    /// <summary>
    /// Update comes before the question, so the condition sees what this round has reported.
    /// </summary>
    static void UpdateUntil(Func<bool> isDone) => GameWorld.RunUntil(() =>
    {
        DownloadMgr.Instance.Update();
        return isDone();
    });

    static void UpdateFor(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            DownloadMgr.Instance.Update();
            GameWorld.RunFrames(1);
        }
    }
}
