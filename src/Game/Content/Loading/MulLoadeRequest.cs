using Tavrin.App;

namespace Tavrin.Content;

/// <summary>Loads many assets without blocking.</summary>
/// <param name="onLoadOver">Told at the end whether all were there. An empty list has no end.</param>
/// <param name="onPrograssFunc">Told after each one which part is done, from 0 to 1.</param>
public sealed class MulLoadeRequest(List<string> dataList, CallBack<bool>? onLoadOver, CallBack<float>? onPrograssFunc)
{
    readonly int totalCount = dataList.Count;
    int curCount;

    public List<string> failedList { get; } = [];

    public void BeginLoader()
    {
        Log.logWarning("批量加载开始");
        foreach (var path in dataList) ResManager.LoadAssetAsync<object>(path, asset => OnLoaded(asset, path));
    }

    void OnLoaded(object? asset, string path)
    {
        if (asset == null)
        {
            Log.logError("资源加载失败", path);
            failedList.Add(path);
        }
        curCount++;
        var progress = (float)curCount / totalCount;
        Log.logWarning("批量加载，进度更新", path, curCount, totalCount, progress);
        onPrograssFunc?.Invoke(progress);
        if (curCount == totalCount) onLoadOver?.Invoke(failedList.Count == 0);
    }
}
