/*
 * Runs the bombing timetable on the server. At server start it reads the configuration and spawns
 * the dragon, and the battle-start event then begins a routine that loops: announce an area, wait
 * out the warning, let the dragon bomb, pause. A poison circle level above LastCircleLevel stops
 * that routine, disposes of the dragon and sets the synced isOver, whose hook has the bombing area
 * hidden.
 */
using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Sends the dragon to one area after another, until the poison circle has become small.</summary>
public sealed partial class BombingAreaManager : NetBehaviourSingleBase
{
    internal const int BombingRow = 16;
    public const int LastCircleLevel = 2;

    /// <summary>
    /// Filled in onServerStart; until then all its numbers are 0, and a timetable started earlier
    /// would have no waits.
    /// </summary>
    BombingAreaConfig bombingAreConfig;

    /// <summary>Bombing has ended for this battle.</summary>
    [Synced(nameof(OnBombOver))] public partial bool isOver { get; set; }

    /// <summary>Server: null once bombing has ended.</summary>
    public BombDragon? bombDragon { get; private set; }

    public static BombingAreaConfig AnalysisConfig() => BombingAreaConfig.Parse(Configs.BattleConfig.GetValueOrDefault(BombingRow)?.Para ?? "");

    public override void onServerStart()
    {
        // Read first, because CreateDragon passes these numbers on to the dragon.
        bombingAreConfig = AnalysisConfig();
        CreateDragon();
    }

    public override void onServerAddListener()
    {
        EventCenter.register(Events.SERVER_START_BATTLE, StartBombing);
        EventCenter.register(Events.PoisonCircleLvChange, OnPoisonLevelChange);
    }

    public override void onServerRemoveListener()
    {
        EventCenter.unRegister(Events.SERVER_START_BATTLE, StartBombing);
        EventCenter.unRegister(Events.PoisonCircleLvChange, OnPoisonLevelChange);
    }

    public override void onServerClear() => StopAllRoutines();

    /// <summary>Server: starts the timetable.</summary>
    public void StartBombing() => StartRoutine(StartTimer(bombingAreConfig.StartTime));

    /// <summary>Breaks off what is going on, and announces a new area at once.</summary>
    public void RefreshBombArea()
    {
        if (isOver) return;
        // The old timetable and the dragon's own routines must both end before the new one starts,
        // or two loops would drive the same dragon.
        StopAllRoutines();
        bombDragon?.StopAllRoutines();
        bombDragon?.StopBomb();
        // Only the wait before the first area is dropped. The warning of LifeTime seconds still
        // runs.
        StartRoutine(StartTimer(startTime: 0));
    }

    /// <summary>One explosion at a place.</summary>
    public void Bomb(Vector3 position) => bombDragon?.Bomb(position);

    void CreateDragon()
    {
        bombDragon = BattleHelper.CreateResourcePrefab(RESOURCES_RES_NAME.COMMON_BOMB_DRAGON, Transform)?.Get<BombDragon>();
        if (bombDragon == null) return;
        bombDragon.Initialized(bombingAreConfig, LayerHelper.GetBombLayerMask());
        NetworkServer.Spawn(bombDragon.SceneObject);
    }

    /// <summary>
    /// With StartTime 60, LifeTime 10 and RefreshInterval 30, the first area is announced at 60 s,
    /// its bombing begins at 70 s, and the next area follows 30 s after that bombing ends.
    /// </summary>
    IEnumerator StartTimer(int startTime)
    {
        yield return Wait.Seconds(startTime);
        while (bombDragon.IsAlive())
        {
            bombDragon.RecoverStartBomb();
            yield return Wait.Seconds(bombingAreConfig.LifeTime);
            // Yielding the started routine holds the loop here until the bombing has finished.
            yield return StartRoutine(bombDragon.Bombing());
            yield return Wait.Seconds(bombingAreConfig.RefreshInterval);
        }
    }

    void OnPoisonLevelChange(int level)
    {
        // Levels 1 and 2 change nothing and level 3 ends the bombing. Further levels are ignored,
        // since isOver is then set.
        if (level <= LastCircleLevel || isOver) return;
        // Stopped before the dragon goes, so that no waiting step resumes on a disposed one.
        StopAllRoutines();
        bombDragon?.Dispose();
        bombDragon = null;
        isOver = true;
    }

    void OnBombOver(bool old, bool now)
    {
        if (now) EventCenter.fire(Events.HideBombingArea);
    }
}
