using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Home;

/// <summary>Turns a layout into objects of the scene: the house of its blueprint, and a suite on each slot that has one.</summary>
public sealed partial class HomeDesign
{
    /// <summary>The completions of the refreshes that were asked for.</summary>
    readonly List<Action?> refreshOverCallNack = [];
    HomeLandDataModel? curDesignData;
    bool isBeDestory;
    bool needResetPlayer;

    /// <summary>The house.</summary>
    public SuiteModeData? baseSuiteData { get; private set; }
    /// <summary>By slot.</summary>
    public Dictionary<int, SuiteModeData> suiteDict { get; } = [];
    /// <summary>By slot.</summary>
    public Dictionary<int, SuiteNodeData> nodeTrDict { get; } = [];
    /// <summary>Where the player starts.</summary>
    public Transform? bornNode => House?.Transform.Find("bornNode");

    /// <summary>The path of a model by its name in the tables.</summary>
    public static string fixDesignPath(string modelUrl) => $"Assets/GameAssets/Prop/HomeLand/Prefabs/{modelUrl}.prefab";

    /// <summary>From where a slot is previewed and built; null when its row gives no point.</summary>
    public static Vector3? PreviewPoint(Configs.BluePrintSettingItem? slot) => slot?.PreviewGrid is [var x, var y, var z] ? new Vector3(x, y, z) : null;

    /// <summary>Changes only what differs. Without a layout, the completion waits for the next refresh.</summary>
    public void RefreshDesign(HomeLandDataModel? data, bool resetPlayer, Action? overCB)
    {
        curDesignData = data;
        needResetPlayer |= resetPlayer;
        refreshOverCallNack.Add(overCB);
        if (data == null) return;
        RefreshBase(data.DesignID);
        if (baseSuiteData != null) RefreshSuites(data);
        EndRefresh();
    }

    /// <param name="callBack">Called when the suite has risen; at once when it stands already, or has no model.</param>
    public void BuildSuite(HomeLandDataModel data, int index, int suiteID, CallBack? callBack)
    {
        curDesignData = data;
        if (GetIndexSuite(index)?.suiteID == suiteID)
        {
            callBack?.Invoke();
            return;
        }
        DestroySuite(index);
        CreateSuite(data, index, suite =>
        {
            if (suite.suiteMode != null) suite.PlayBuildAnim(GetIndexNode(index)!, callBack);
            else if (!suite.hasDestory) callBack?.Invoke();
        });
    }

    public Transform? GetIndexNode(int index) => nodeTrDict.GetValueOrDefault(index)?.nodeTr;

    public SuiteModeData? GetIndexSuite(int index) => suiteDict.GetValueOrDefault(index);

    public Configs.BluePrintSettingItem? GetCurIndexCfg(int index) =>
        Configs.BluePrintSetting.Values.FirstOrDefault(slot => slot.BluePrintId == curDesignData?.DesignID && slot.SlotsId == index);

    public Vector3 GetPreviewPos(int index) =>
        curDesignData == null ? Vector3.One : PreviewPoint(ConfigHelper.getBluePrintSettingCfg(curDesignData.DesignID, index)) ?? Vector3.Zero;

    public Transform? GetBornPoint() => bornNode;

    /// <summary>Everything goes back to the pools, also what arrives later.</summary>
    public void CallDestory()
    {
        isBeDestory = true;
        DestroyAll();
    }

    void RefreshBase(int designID)
    {
        if (baseSuiteData?.designID == designID) return;
        var hasChanged = baseSuiteData != null;
        if (hasChanged) DestroyAll();
        baseSuiteData = new SuiteModeData(0, designID);
        if (baseSuiteData.modelUrl == null || PoolHelper.LoadPrefabFromPool(baseSuiteData.modelUrl) is not { } house) return;
        baseSuiteData.suiteMode = house;
        foreach (var slot in Configs.BluePrintSetting.Values)
        {
            if (slot.BluePrintId == designID && house.Transform.Find($"nodes/nodes_{slot.SlotsId:00}") is { } node)
                nodeTrDict.TryAdd(slot.SlotsId, new SuiteNodeData(slot.SlotsId, slot.SortOrder, node));
        }
        // The pool may hand out a house that was left while its door stood open.
        CloseDoor();
        EventCenter.fire(Events.HOMElAND_REFRESH_TAG);
        if (hasChanged) HomeLandManager.instance?.playFirstEnterEffect();
    }

    void RefreshSuites(HomeLandDataModel data)
    {
        foreach (var (index, suite) in suiteDict.ToList())
            if (data.GetSuiteData(index) != suite.suiteID) DestroySuite(index);
        foreach (var index in data.SuiteDict.Keys)
            if (!suiteDict.ContainsKey(index)) CreateSuite(data, index, static suite => suite.PlayRaiseAnim());
    }

    void EndRefresh()
    {
        var completions = refreshOverCallNack.ToList();
        refreshOverCallNack.Clear();
        foreach (var completion in completions) completion?.Invoke();
        if (!needResetPlayer || HomeLandManager.instance is not { } manager) return;
        needResetPlayer = false;
        manager.CallResetPlayer();
    }

    /// <param name="onLoaded">The suite's model is then placed and still hidden, or it has none.</param>
    void CreateSuite(HomeLandDataModel data, int index, CallBack<SuiteModeData> onLoaded)
    {
        var suite = suiteDict[index] = new SuiteModeData(index, data.DesignID, data.GetSuiteData(index));
        if (suite.modelUrl is not { } path)
        {
            Log.logError("家具模型路径错误", suite.designID, index, suite.suiteID);
            onLoaded(suite);
            return;
        }
        PoolHelper.LoadPrefabFromPoolAsync(path, model =>
        {
            if (model == null) Log.logError("家具模型加载失败", path);
            else if (!isBeDestory && !suite.hasDestory && GetIndexNode(index) is { } node) Place(suite, model, node);
            else PoolHelper.RecylePrefabToPool(path, model);
            onLoaded(suite);
        });
    }

    static void Place(SuiteModeData suite, SceneObject model, Transform node)
    {
        model.SetLayerOfAll(ELayer.IgonreRaycast);
        model.Active = false;
        model.Transform.SetParent(node);
        Util.ResetTransform(model.Transform);
        suite.SetSuiteModel(model);
    }

    void DestroySuite(int index)
    {
        if (suiteDict.Remove(index, out var suite)) suite.destorySelf();
    }

    void DestroyAll()
    {
        stopFireEffect();
        foreach (var suite in suiteDict.Values) suite.destorySelf();
        suiteDict.Clear();
        baseSuiteData?.destorySelf();
        baseSuiteData = null;
        nodeTrDict.Clear();
    }
}
