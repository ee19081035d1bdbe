/*
 * On the server's start, draws one hot zone, publishes it through the synced property and hands
 * the same draw to the goods and box controllers; the food tables are stocked without it. On a
 * client, the start of this object, a change of the synced value and the Init_Hot_Refresh_Area
 * event all lead to one UpdateHotZoneCircle event, which carries the zone held at that moment.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Stocks the island with goods, boxes and food tables, and tells the clients where the hot zone is.</summary>
public sealed partial class SurvivalGoodsManager : NetBehaviourSingleBase
{
    [Synced(nameof(OnHotZonePositionUpdate))] public partial HotZonePosition hotZonePosition { get; set; } = new() { Id = "", Radius = 0 };

    /// <summary>Its radius is 0 on a map that has none.</summary>
    public HotZonePosition HotZonePosition => hotZonePosition;

    public override void onServerStart()
    {
        NetworkServerGridChecker.ResetGrid();
        var zone = SurvivalGoodsConfigCache.Instace.HandleHotZonePositionSetting();
        // With no zone drawn, the default with radius 0 stays in the property, while the
        // controllers below get null.
        if (zone != null) hotZonePosition = zone;
        Add<GoodsCreateController>().Create(BattleHelper.ResourcesLoadAll<GoodsGourpSetting>(RESOURCES_RES_NAME.COMMON_GOODSGOURPSETTING), zone);
        Add<BoxCreateController>().Create(BattleHelper.ResourcesLoadAll<BoxGourpSetting>(RESOURCES_RES_NAME.COMMON_BOXGOURPSETTING), zone);
        Add<FoodsCreateController>().Create(BattleHelper.ResourcesLoadAll<FoodsTableGroupSetting>(RESOURCES_RES_NAME.COMMON_FOODSGOURPSETTING));
    }

    public override void onServerClear() => ItemPool.Instance.Dispose();

    public override void onClientAddListener() => EventCenter.register(Events.Init_Hot_Refresh_Area, OnInitHotArea);

    public override void onClientRemoveListener() => EventCenter.unRegister(Events.Init_Hot_Refresh_Area, OnInitHotArea);

    protected override void OnCreated()
    {
        base.OnCreated();
        // Before any goods are made: they copy the reach.
        if (NetworkClient.IsActive) GoodsGridChecker.BeginBattle(extraReachMetres: 0);
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Announces the value already held, so that listeners hear one even where the property
        // never changes, as on a map without a zone.
        if (IsClient) OnInitHotArea();
    }

    void OnHotZonePositionUpdate(HotZonePosition old, HotZonePosition now) => OnInitHotArea();

    void OnInitHotArea() => EventCenter.fire(Events.UpdateHotZoneCircle, hotZonePosition);
}
