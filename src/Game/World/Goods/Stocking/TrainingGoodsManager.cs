using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Stocks the range: its points fill up again at once, and what is dropped vanishes after a while.</summary>
public sealed class TrainingGoodsManager : NetWorkBehaviourBase
{
    const float DroppedGoodsSeconds = 15;

    /// <summary>The points. Where none are listed, all below this object count.</summary>
    public List<TrainingGoodsSetting> TrainingGoodsSettings = [];

    readonly Dictionary<Item, TrainingGoodsSetting> trainingGoundGoods = [];
    readonly Dictionary<Item, Routine> trainingGoundGoodsDestroyDict = [];

    public override void onServerAddListener() => EventCenter.register(Events.ON_GOODS_PUTDOWN, OnPutDown);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.ON_GOODS_PUTDOWN, OnPutDown);

    public override void onServerStart()
    {
        // Before any goods are made: they copy the reach.
        if (IsClient) GoodsGridChecker.BeginBattle(GoodsGridChecker.ExtraReachMetres);
        CreateSettingsGoods();
    }

    public override void onServerClear()
    {
        base.onServerClear();
        ItemPool.Instance.Dispose();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        TrainingGoodsSettings.Clear();
    }

    void CreateSettingsGoods()
    {
        if (TrainingGoodsSettings.Count == 0) SceneObject.GetAllInChildren(TrainingGoodsSettings);
        foreach (var point in TrainingGoodsSettings)
        {
            if (!point.IsAlive()) continue;
            if (point.modelObj == null && point.Transform.ChildCount > 0) point.modelObj = point.Transform.GetChild(0).SceneObject;
            point.modelObj.SafeSetActive(false);
            CreateTraningGoods(point);
        }
    }

    void CreateTraningGoods(TrainingGoodsSetting point)
    {
        if (GoodsCreator.SpawnGoodsHost<OnGroundGoodsBehaviour>(point.Id, point.Transform, 0)?.Get<Item>() is not { } item) return;
        trainingGoundGoods[item] = point;
        item.OnItemCollected += OnPickUp;
    }

    /// <summary>Only when it was really taken: the event of a pick-up also comes for one that is refused.</summary>
    void OnPickUp(Item item)
    {
        item.OnItemCollected -= OnPickUp;
        if (trainingGoundGoodsDestroyDict.Remove(item, out var removal)) StopRoutine(removal);
        if (trainingGoundGoods.Remove(item, out var point) && point.IsAlive()) CreateTraningGoods(point);
    }

    void OnPutDown(Item item)
    {
        if (trainingGoundGoodsDestroyDict.ContainsKey(item)) return;
        trainingGoundGoodsDestroyDict[item] = After(DroppedGoodsSeconds, () => RemoveDropped(item));
        item.OnItemCollected += OnPickUp;
    }

    void RemoveDropped(Item item)
    {
        if (trainingGoundGoodsDestroyDict.Remove(item) && item.IsAlive()) NetworkServer.Destroy(item.SceneObject);
    }
}
