using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>
/// Downloads files, <see cref="MAX_THREAD_COUNT"/> at a time, each on a thread. <see cref="Update"/>, once a frame, reports on the main thread what has
/// happened, and starts threads for what waits.
/// </summary>
public sealed class DownloadMgr
{
    const int MAX_THREAD_COUNT = 20;

    /// <summary>Guards the four collections. No callback runs under it.</summary>
    static readonly Lock _lock = new();
    static DownloadMgr? _Instance;

    readonly Queue<DownloadFileMac> _readyList = [];
    /// <summary>The threads, each with the job that it runs.</summary>
    readonly Dictionary<Thread, DownloadFileMac?> _runningList = [];
    readonly List<DownloadUnit> _completeList = [];
    readonly List<DownloadFileMac> _errorList = [];

    static DownloadMgr() => Statics.OnReset(() =>
    {
        _Instance?.ClearAllDownloads();
        _Instance = null;
    });

    public static DownloadMgr Instance => _Instance ??= new DownloadMgr();

    /// <summary>How the device is connected. Without a network, what waits goes on waiting.</summary>
    public Func<EReachability> Reachability { get; set; } = static () => Device.Reachability;

    public bool CheckNetworkActive() => Reachability() != EReachability.None;

    public void DownloadAsync(DownloadUnit? info)
    {
        if (info == null) return;
        lock (_lock)
        {
            _readyList.Enqueue(new DownloadFileMac(info));
            if (_runningList.Count < MAX_THREAD_COUNT) StartThread();
        }
    }

    public void DownloadListAsync(DownloadListRequest request) => request.BeginDownload();

    /// <summary>Downloads on the calling thread, trying again after a failure.</summary>
    public bool DownloadSync(DownloadUnit? info)
    {
        if (info == null) return false;
        var job = new DownloadFileMac(info);
        try
        {
            while (job._state != DownloadMacState.Complete && !job.IsNeedErrorCall()) job.Run();
            return job._state == DownloadMacState.Complete;
        }
        catch (Exception error)
        {
            EngineLog.Error($"Error DownloadSync {job._state} {info.name} {error.Message} {error.StackTrace}");
            return false;
        }
    }

    /// <summary>What has not begun will not begin; what runs ends without a report.</summary>
    public void DeleteDownload(DownloadUnit info) => info.isDelete = true;

    public void ClearAllDownloads()
    {
        lock (_lock)
        {
            foreach (var job in _readyList) job._downUnit.isDelete = true;
            foreach (var job in _runningList.Values) job?._downUnit.isDelete = true;
            foreach (var unit in _completeList) unit.isDelete = true;
        }
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        UpdateComplete();
        UpdateProgress();
        UpdateError();
        UpdateThread();
    }

    void UpdateComplete()
    {
        foreach (var unit in Take(_completeList))
        {
            if (unit.isDelete) continue;
            unit.isDelete = true;
            Guard.Run(() => unit.progressFun?.Invoke(unit, unit.size, unit.size));
            try
            {
                unit.completeFun?.Invoke(unit);
            }
            catch (Exception error)
            {
                EngineLog.Error("UpdateComplete " + error.Message);
            }
        }
    }

    void UpdateProgress()
    {
        DownloadFileMac?[] jobs;
        lock (_lock) jobs = _runningList.Count == 0 ? [] : [.. _runningList.Values];
        foreach (var job in jobs)
            if (job is { _downUnit.isDelete: false }) Guard.Run(() => job._downUnit.progressFun?.Invoke(job._downUnit, job._curSize, job._allSize));
    }

    void UpdateError()
    {
        foreach (var job in Take(_errorList))
        {
            if (job._downUnit.isDelete) continue;
            Guard.Run(() => job._downUnit.errorFun?.Invoke(job._downUnit, job._error));
            job._error = "";
        }
    }

    void UpdateThread()
    {
        lock (_lock)
        {
            foreach (var thread in _runningList.Keys)
                if (!thread.IsAlive) _runningList.Remove(thread);
            if (_readyList.Count == 0 || _runningList.Count >= MAX_THREAD_COUNT) return;
        }
        if (!CheckNetworkActive()) return;
        lock (_lock) StartThread();
    }

    void StartThread()
    {
        var thread = new Thread(ThreadLoop) { IsBackground = true, Name = "Download" };
        _runningList.Add(thread, null);
        thread.Start();
    }

    /// <summary>Runs jobs until none waits or one fails.</summary>
    void ThreadLoop()
    {
        while (TakeJob() is { } job)
        {
            try
            {
                job.Run();
            }
            catch (Exception error)
            {
                EngineLog.Error($"Error DownloadMacState {job._state} {job._downUnit.name} {error.Message}");
            }
            if (!End(job)) return;
        }
    }

    DownloadFileMac? TakeJob()
    {
        lock (_lock)
        {
            while (_readyList.TryDequeue(out var job))
            {
                if (job._downUnit.isDelete) continue;
                return _runningList[Thread.CurrentThread] = job;
            }
            return null;
        }
    }

    /// <summary>A failed job waits for its next run, or is reported when it has had enough of them. True when it succeeded.</summary>
    bool End(DownloadFileMac job)
    {
        lock (_lock)
        {
            _runningList[Thread.CurrentThread] = null;
            if (job._state == DownloadMacState.Complete) _completeList.Add(job._downUnit);
            else if (job.IsNeedErrorCall()) _errorList.Add(job);
            else _readyList.Enqueue(job);
            return job._state == DownloadMacState.Complete;
        }
    }

    static T[] Take<T>(List<T> list)
    {
        lock (_lock)
        {
            if (list.Count == 0) return [];
            T[] taken = [.. list];
            list.Clear();
            return taken;
        }
    }
}
