using Tavrin.Engine;

namespace Tavrin.App;

public static partial class PoolHelper
{
    const string RecordSign = sign + nameof(PrefabAutoRecyleModel);

    static readonly List<PrefabAutoRecyleModel> autoRecyleList = [];
    static bool autoRecyleTimerIsRun;

    /// <summary>Recycles an object after some milliseconds, unless it has gone back or been destroyed by then.</summary>
    /// <param name="recyleRoot">Not used: it always goes below the hidden root.</param>
    public static void RecylePrefabToPoolWithTime(string path, SceneObject obj, int time, Transform? recyleRoot = null)
    {
        var record = Pool.GetItemByClass<PrefabAutoRecyleModel>(RecordSign);
        record.path = path;
        record.remainTime = time;
        record.obj = obj;
        autoRecyleList.Add(record);
        if (autoRecyleTimerIsRun) return;
        autoRecyleTimerIsRun = true;
        TimerManager.instance.FrameLoop(1, TickAutoRecyle, true);
    }

    static void TickAutoRecyle()
    {
        if (autoRecyleList.Count == 0)
        {
            autoRecyleTimerIsRun = false;
            TimerManager.instance.ClearTimer(TickAutoRecyle);
            return;
        }
        var milliseconds = (int)(Time.Delta * 1000f);
        for (var i = autoRecyleList.Count - 1; i >= 0; i--)
        {
            var record = autoRecyleList[i];
            record.remainTime -= milliseconds;
            if (record.obj != null && record.remainTime > 0) continue;
            autoRecyleList.RemoveAt(i);
            RecylePrefabToPool(record.path, record.obj);
            record.path = "";
            record.remainTime = 0;
            record.obj = null;
            Pool.Recover(RecordSign, record);
        }
    }

    /// <summary>Once an object has gone back, its next user must not lose it to an old appointment.</summary>
    static void CancelAutoRecyle(SceneObject obj)
    {
        foreach (var record in autoRecyleList)
            if (record.obj == obj) record.obj = null;
    }
}
