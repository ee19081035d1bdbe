using Tavrin.App;

namespace Tavrin.Content;

/// <summary>Downloads several files as one: with a common progress every frame, and one call at the end.</summary>
/// <param name="downList">At least one.</param>
/// <param name="overFunc">Given the files that failed.</param>
/// <param name="prograssFunc">Given the bytes that are there, and all.</param>
public sealed class DownloadListRequest(List<DownloadUnit> downList, CallBack<List<DownloadUnit>>? overFunc, CallBack<float, float>? prograssFunc)
{
    readonly List<DownloadUnit> errorList = [];
    readonly int totalCount = downList.Count;
    int downCount;

    public long totalSize { get; } = downList.Sum(static unit => (long)unit.size);

    public void BeginDownload()
    {
        foreach (var unit in downList)
        {
            unit.completeFun = onUnitCompleteFunc;
            unit.progressFun = onUnitPrograssFunc;
            unit.errorFun = onUnitErrorFunc;
            DownloadMgr.Instance.DownloadAsync(unit);
        }
        TimerManager.instance.FrameLoop(1, callPrograssFrame, true);
    }

    void callPrograssFrame() => prograssFunc?.Invoke(downList.Sum(static unit => (long)unit.downSize), totalSize);

    void onUnitPrograssFunc(DownloadUnit unit, int curSize, int allSize) => unit.downSize = curSize;

    void onUnitCompleteFunc(DownloadUnit unit)
    {
        downCount++;
        checkRequestOver();
    }

    void onUnitErrorFunc(DownloadUnit unit, string msg)
    {
        Log.logError("下载出错", unit.name, msg);
        if (errorList.Contains(unit)) return;
        errorList.Add(unit);
        checkRequestOver();
    }

    void checkRequestOver()
    {
        if (downCount + errorList.Count < totalCount) return;
        // First, so that nothing that the caller does can keep it running.
        TimerManager.instance.ClearTimer(callPrograssFrame);
        overFunc?.Invoke(errorList);
    }
}
