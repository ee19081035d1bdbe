using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Render;

namespace Tavrin.World;

/// <summary>Opens a Survival battle: flies the players from the warm-up across the map, or puts them on the ground.</summary>
public sealed partial class ParachutingManager : NetBehaviourSingleBase
{
    const int WayPointCount = 4;

    public readonly SyncedList<Vector3> wayPointList = new();

    /// <summary>The side of the square from whose edges the airship comes and goes, in metres.</summary>
    public int MapSize = IslandSize.Side;

    AircraftSetup aircraftSetupConfig;

    [Synced(nameof(OnStateChange))] public partial ParachutingState parachutingState { get; set; }

    /// <summary>How many are in the battle: no more <see cref="Strangers"/> jump.</summary>
    [Synced] public partial int Bots { get; set; }

    /// <summary>Server: the start, the first and the last place to jump, and the end.</summary>
    public Vector3[] WayPoints { get; private set; } = [];

    /// <summary>Server: null in a battle that begins on the ground.</summary>
    public ParachutingAirship? parachutingAirship { get; private set; }

    /// <summary>The ship has set off, and may be gone by now. A human who comes gets his place from here.</summary>
    public bool HasLaunched => parachutingState is not (ParachutingState.Ready or ParachutingState.None);

    /// <summary>Server: takes a player off the airship. False if he was not on board.</summary>
    public bool CheckJump(CharacterNetCore core) => parachutingAirship.IsAlive() && parachutingAirship.CheckJump(core);

    public override void onCommonInit()
    {
        base.onCommonInit();
        AnalysisConfig();
    }

    public override void onServerAddListener()
    {
        EventCenter.register(Events.SERVER_START_BATTLE, OnStartBattle);
        EventCenter.register(Events.SERVER_ADD_PLAYER_FINISH, onServerAddPlayer);
    }

    public override void onServerRemoveListener()
    {
        EventCenter.unRegister(Events.SERVER_START_BATTLE, OnStartBattle);
        EventCenter.unRegister(Events.SERVER_ADD_PLAYER_FINISH, onServerAddPlayer);
    }

    public override void onServerStart()
    {
        if (!ServerConst.Settings.enableParachuting) return;
        CreateWayPointList();
        CreateAircraft();
    }

    public override void onServerClear()
    {
        if (parachutingAirship.IsAlive()) NetworkServer.Destroy(parachutingAirship.SceneObject);
    }

    public override void onClientStart() => OnStateChange(ParachutingState.Ready, parachutingState);

    void AnalysisConfig() => aircraftSetupConfig = AircraftSetup.Read();

    void CreateWayPointList()
    {
        WayPoints = GetWayPoints();
        wayPointList.Clear();
        foreach (var point in WayPoints) wayPointList.Add(point);
    }

    Vector3[] GetWayPoints() =>
        AirshipRoute.Draw(MapSize, aircraftSetupConfig.Altitude, aircraftSetupConfig.LeastChordPercent, () => GeometricUtils.GetOnRectPoint(MapSize));

    void CreateAircraft()
    {
        parachutingAirship = BattleHelper.CreateResourcePrefab(RESOURCES_RES_NAME.COMMON_PARACHUTINGAIRSHIP, Transform)?.Get<ParachutingAirship>();
        if (parachutingAirship != null) NetworkServer.Spawn(parachutingAirship.SceneObject);
    }

    float GetDistance()
    {
        if (WayPoints.Length == WayPointCount) return Vector3.Distance(WayPoints[0], WayPoints[^1]);
        Log.logError("航线路点错误");
        return 0;
    }

    /// <summary>Where the airship cannot fly, the battle begins on the ground: the warm-up's deck is gone either way.</summary>
    void OnStartBattle()
    {
        if (ServerConst.Settings.enableParachuting && LaunchParachuting()) return;
        parachutingState = ParachutingState.None;
        foreach (var player in CharacterManager.Humans()) player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
        RpcSetStartPos();
    }

    bool LaunchParachuting()
    {
        Log.log("LaunchParachuting");
        var distance = GetDistance();
        if (distance == 0 || parachutingAirship is not { Transform: var ship }) return false;
        if (aircraftSetupConfig.Speed <= 0)
        {
            Log.logError("The airship has no speed:", aircraftSetupConfig.Speed);
            return false;
        }

        Bots = CharacterManager.GetAllPlayersServer()?.Values.Count(static player => player.IsAI) ?? 0;
        ship.Position = WayPoints[0];
        ship.LookAt(WayPoints[^1]);
        onWaypointChange(0);
        Tweens.Value(0, 1, distance / aircraftSetupConfig.Speed, share => FlyTo(ship, share), ship).SetEase(EEase.Linear);
        parachutingAirship.PassengersBoarding();
        return true;
    }

    void FlyTo(Transform ship, float share)
    {
        ship.Position = Vector3.Lerp(WayPoints[0], WayPoints[^1], share);
        // Each state's number is that of the way point that ends it.
        for (var next = (int)parachutingState; next < WayPointCount && share >= ShareOf(next); next++) onWaypointChange(next);
    }

    float ShareOf(int wayPoint) => Maths.Clamp01(Vector3.Distance(WayPoints[0], WayPoints[wayPoint]) / GetDistance());

    void onWaypointChange(int index)
    {
        parachutingState = ParachutingState.Parachuting + index;
        if (parachutingState == ParachutingState.CanJumpPoint) parachutingAirship?.SetCanJump(true);
        else if (parachutingState == ParachutingState.ForceJumpPoint) parachutingAirship?.PassengersJump();
    }

    /// <summary>A latecomer catches up on what the passengers have been told.</summary>
    void onServerAddPlayer(uint playerId)
    {
        if (CharacterManager.GetPlayerDataServer(playerId) is not { IsRealPlayer: true, CharCore: { } player }) return;
        if (parachutingState is ParachutingState.Over or ParachutingState.None) StartOnFoot(player);
        if (!HasLaunched || !parachutingAirship.IsAlive()) return;
        if (parachutingState != ParachutingState.Over) parachutingAirship.Boarding(player);
        if (parachutingState == ParachutingState.CanJumpPoint) parachutingAirship.SetCanJump(true);
        else if (parachutingState == ParachutingState.ForceJumpPoint) parachutingAirship.PassengersJump();
    }

    /// <summary>No ship flies any more, and the deck of the warm-up is gone.</summary>
    static void StartOnFoot(CharacterNetCore player)
    {
        if (BattleHelper.GetNetManager<MapManager>()?.StartPoint is { } start) player.Transform.SetPositionAndRotation(start.Position, start.Rotation);
        // He counts as landed: that wakes the first enemies, and leaves his things in a box when he dies.
        player.StateComp.ChangeCharState(EStateType.ParachutingState, ESubStateType.ToGround);
        player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
    }

    void OnStateChange(ParachutingState old, ParachutingState now)
    {
        if (now == ParachutingState.Over) EventCenter.fire(Events.AIRPLANE_PARACHTING_OVER);
        else if (now == ParachutingState.None) ShowGround();
        else if (wayPointList.Count > 0) EventCenter.fire(Events.UPDATE_ROUTES, wayPointList.ToArray());
    }

    static void ShowGround()
    {
        Handler.Handle(HandlerEvent.AirshipNearGround);
        TerrainManager.ChangeState(isHigh: true);
        SurvivalModeLODManager.PlayerStateChange((int)EStateType.Alive);
        SurvivalFogManager.PlayerStateChange((int)EStateType.Alive);
    }

    [ClientCall] void OnRpcSetStartPos() => LocalPlayerStart.SetStartPos();
}
