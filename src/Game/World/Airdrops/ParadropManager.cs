using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>At set times, sends a carrier from the map's border to drop a crate into the safe circle.</summary>
public sealed partial class ParadropManager : NetBehaviourSingleBase
{
    const int TimesRow = 31;
    const int FlightRow = 32;
    /// <summary>What stands higher than this above the ground is a roof or a rock that nobody may reach.</summary>
    const float ClimbMetres = 2;
    const int MostDraws = 30;

    /// <summary>The side of the map in metres.</summary>
    public int MapSize = IslandSize.Side;
    /// <summary>The metres along the border on which nothing is dropped.</summary>
    public int edge = 20;

    /// <summary>Seconds after the battle begins.</summary>
    List<int> airdropTimeConfig = [];
    int[] airdropConfig = [];
    ParadropContents contents = null!;

    /// <summary>In metres.</summary>
    int high => airdropConfig.GetIndex(0);

    /// <summary>Of the carrier, in metres a second.</summary>
    int speed => airdropConfig.GetIndex(1);

    /// <summary>Of the crate, in metres a second.</summary>
    int dropSpeed => airdropConfig.GetIndex(2);

    /// <summary>Seconds of smoke.</summary>
    int effectTime => airdropConfig.GetIndex(3);

    public override void onServerInit() => AnalysisConfig();

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_START_BATTLE, LaunchParadrop);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_START_BATTLE, LaunchParadrop);

    public override void onServerClear() => StopAllRoutines();

    /// <summary>Server: starts the timetable, or starts it over.</summary>
    public void LaunchParadrop()
    {
        StopAllRoutines();
        foreach (var seconds in airdropTimeConfig) After(seconds, DropIntoSafeArea);
    }

    /// <summary>Server: one airdrop. Both points are (x, z) in the world.</summary>
    public void CreateParadrop(Vector2 born, Vector2 airdropPoint)
    {
        if (speed <= 0 || dropSpeed <= 0)
        {
            EngineLog.Error($"No airdrop: row {FlightRow} of BattleConfig needs a speed for the carrier and one for the crate.");
            return;
        }
        if (BattleHelper.CreateResourcePrefab(RESOURCES_RES_NAME.COMMON_AIRDROP, Transform) is not { } carrier) return;
        carrier.Transform.SetPositionAndRotation(new Vector3(born.X, high, born.Y), Quaternion.Identity);
        carrier.Get<Paradrop>()!.MoveTo(new Vector3(airdropPoint.X, high, airdropPoint.Y), speed, dropSpeed, effectTime, contents.CalcGoods());
        NetworkServer.Spawn(carrier);
    }

    void AnalysisConfig()
    {
        contents = new ParadropContents();
        airdropTimeConfig = BattleConfigUtils.GetBattleConfigInt(TimesRow);
        airdropConfig = BattleConfigUtils.GetConfigInt(FlightRow) ?? [];
    }

    void DropIntoSafeArea()
    {
        var born = GeometricUtils.GetOnRectPoint(MapSize);
        var target = DrawTarget();
        for (var draw = 1; draw < MostDraws && IsOutOfReach(target); draw++) target = DrawTarget();
        EngineLog.Info($"airdrop point:{target}");
        CreateParadrop(born, target);
    }

    Vector2 DrawTarget() => Vector2.Clamp(FindSafeAreaPoint(), new Vector2(edge), new Vector2(MapSize - edge));

    bool IsOutOfReach(Vector2 target)
    {
        var above = new Vector3(target.X, high, target.Y);
        return Physics.Raycast(above, -Vector3.UnitY, out var top, layers: LayerHelper.GetLandLayerMask())
            && Physics.Raycast(above, -Vector3.UnitY, out var ground, layers: LayerHelper.GetLayerMask(ELayer.Terrain, ELayer.Water))
            && top.Point.Y - ground.Point.Y > ClimbMetres;
    }

    Vector2 FindSafeAreaPoint()
    {
        if (BattleHelper.GetNetManager<PoisonCircle>() is not { } circle) return Vector2.One;
        return GeometricUtils.PointOfRandomInCircle(circle.InnerCenter.XZ(), circle.InnerRadius);
    }
}
