/*
 * Tests the flying egg that carries a player to the poison circle: its height, its course, its
 * landing and what it leaves behind. The test framework makes a new instance for each case, so the
 * constructor gives each one a fresh battle with the local player, a mate and an enemy. Summon
 * mounts a player through MountInteraction and hands back the egg. Tests then steer it by moving
 * the circle and firing PosionCircleChangeComplete, and run time until its status changes.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Render;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

public class FlyEggTests
{
    const int Egg = 40404001;

    readonly TestBattle battle = TestBattle.Survival(teamSize: 2);
    readonly CharacterNetCore mate;

    /// <summary>
    /// Players have to join before Begin. The local player is then put at a fixed place, so that a
    /// flight starts from a known point.
    /// </summary>
    public FlyEggTests()
    {
        mate = battle.AddPlayer("mate", TestBattle.PlayerId);
        battle.AddPlayer("enemy");
        battle.Begin().Run(seconds: 1);
        battle.Place(battle.Player, new Vector3(700, 0, 700));
    }

    MountInteraction Mine => battle.Player.Get<MountInteraction>()!;

    /// <summary>
    /// The wall is centred on the ground and twice wallHeight tall, so its top is at wallHeight. A
    /// low one leaves the egg at 60, a top at 72 lifts it to 75, and one of 500 metres cannot push
    /// it above 400.
    /// </summary>
    [Theory, InlineData(10, 60), InlineData(72, 75), InlineData(500, 400)]
    public void An_egg_climbs_over_what_is_in_its_way(float wallHeight, float cruisingHeight)
    {
        var egg = Summon(battle.Player);
        var wall = new SceneObject("wall").Add<BoxCollider>();
        // Needs the egg first, since the wall goes halfway between it and its target.
        wall.Transform.Position = Vector3.Lerp(egg.Transform.Position, egg.targetPos, 0.5f) with { Y = 0 };
        wall.Size = new Vector3(5, wallHeight * 2, 5);

        // Makes the egg look at its way again now that the wall is there. The point differs from
        // the present target by one unit.
        EventCenter.fire(Events.PosionCircleChangeComplete, egg.targetPos + Vector3.UnitY);
        // Until the search is over, flyHeight is not final.
        TestBattle.RunUntil(() => !egg.isDetecting, "the search to end");

        Assert.Equal(cruisingHeight, egg.flyHeight, 0.3);
    }

    [Fact]
    public void An_egg_puts_down_its_rider_in_the_circle_even_if_he_is_offline()
    {
        battle.Place(mate, new Vector3(700, 0, 700));
        var circle = BattleHelper.GetNetManager<PoisonCircle>()!;
        // Set before the egg is summoned, because the egg takes its target from the circle as he
        // mounts.
        circle.mPoint_inner = new(40, 0);
        var egg = Summon(mate);
        Assert.Equal(circle.InnerCenter, egg.targetPos);
        battle.GuestOf(mate).Disconnect();
        // The circle moves while it climbs, and it looks where it flies.
        battle.Run(seconds: 1);
        circle.mPoint_inner = new(-160, -40);
        EventCenter.fire(Events.PosionCircleChangeComplete, circle.InnerCenter);
        TestBattle.RunUntil(() => egg.status == FlyEggStatus.Move, "the egg to set off");
        // Leaves it time to turn towards the new target.
        battle.Run(seconds: 1.1);
        // The direction to the target is flattened, so the egg must also fly level to match it.
        Assert.Equal(0, Maths.Angle(egg.Transform.Forward, (egg.targetPos - egg.Transform.Position) with { Y = 0 }), tolerance: 0.1);
        TestBattle.RunUntil(() => egg.status == FlyEggStatus.Land, "the egg to arrive");
        // Kept because the circle moves once more during the landing, and the egg must still come
        // down at the old target.
        var target = egg.targetPos;
        circle.mPoint_inner = new(40, 40);
        EventCenter.fire(Events.PosionCircleChangeComplete, circle.InnerCenter);

        TestBattle.RunUntil(() => !mate.CharDataOwner.isMounting, "him to get off");

        Assert.InRange(Vector3.Distance(target, mate.Transform.Position), 0, 2);
        // Or he would be put back there when he returns.
        Assert.Equal(Vector3.Zero, mate.Get<MountInteraction>()!.syncPos);
    }

    [Theory]
    [InlineData(EStateType.Alive, ESubStateType.Normal), InlineData(EStateType.FallDown, ESubStateType.Weak), InlineData(EStateType.Died, ESubStateType.SurvivalDead)]
    public void However_a_flight_ends_nothing_of_it_is_left(EStateType state, ESubStateType subState)
    {
        var camera = battle.Player.Actor.playerController!.m_CamControl!;
        var coarseGround = new SceneObject("ground as seen from the air").Add<MeshRenderer>();
        TerrainManager.RegisterLowTerrainObj(coarseGround.SceneObject);
        var egg = Summon(battle.Player);
        // Mounting again in flight must keep the same egg and not spawn a second.
        Assert.Same(egg, Summon(battle.Player));
        battle.Run(seconds: 2);
        Assert.Equal(20, battle.Player.Transform.Position.Y, 1.0);
        Assert.Contains(MountInteraction.FlightSound, Ears.InUse);
        // In the air the coarse ground is shown and the camera's smoothing is off; the ending has
        // to undo both.
        Assert.Equal((true, false), (coarseGround.Enabled, camera.cameraSmoothSwitch));
        // Another's death doesn't end it.
        mate.StateComp.ChangeCharState(EStateType.Died, ESubStateType.SurvivalDead);
        battle.Run(seconds: 0.2);
        Assert.True(battle.Player.Actor.IsOnMount);

        if (state == EStateType.Alive) EventCenter.fire(Events.CMD_GETOFF_MOUNT);
        else battle.Player.StateComp.ChangeCharState(state, subState);
        Assert.Contains(MountInteraction.GetOffSound, Ears.Starts(seconds: 1.5).Select(static start => start.Sound));

        Assert.Equal((false, true), (coarseGround.IsAlive(), camera.cameraSmoothSwitch));
        // A disabled controller or a leftover syncPos would still affect him after the flight.
        Assert.Equal((0, Vector3.Zero, false, true), (Mine.mountId, Mine.syncPos, battle.Player.Actor.IsOnMount, battle.Player.Actor.Controller!.Enabled));
        Assert.DoesNotContain(NetworkServer.Objects, spawned => spawned.Get<FlyEggMount>() != null);
        Assert.DoesNotContain(MountInteraction.FlightSound, Ears.InUse);
    }

    [Fact]
    public void A_client_that_meets_it_in_mid_flight_hears_its_wings()
    {
        var egg = Summon(battle.Player);
        battle.Run(seconds: 1);
        // Drops what the client has set up while the egg flies on. The sound must then come back
        // from the state of the flight, as no new take-off will start it.
        egg.onClientClear();
        battle.Run(seconds: 0.02);
        Assert.Contains(MountInteraction.FlightSound, Ears.InUse);
    }

    [Fact]
    public void Nobody_takes_off_under_a_roof_or_on_a_mount_that_there_is_not()
    {
        Assert.Equal(-1, Mine.CheckCanFly());
        // The roof hangs 30 metres up, so the check has to look far above his head.
        new SceneObject("roof").Add<BoxCollider>().Transform.Position = battle.Player.Transform.Position + Vector3.UnitY * 30;
        Assert.Equal(1052, Mine.CheckCanFly());

        Mine.Mount(Egg + 1);

        // Egg + 1 ends in 4002, and the message says that no config was found for that mount.
        Assert.Contains("4002", Assert.Single(GameWorld.TakeErrors(), error => error.Contains("找不到坐骑配置")));
        Assert.False(battle.Player.CharDataOwner.isMounting);
    }

    /// <summary>
    /// Relies on Mount setting curMount at once, with no time run in between. If he already rides,
    /// it returns the egg he is on.
    /// </summary>
    static FlyEggMount Summon(CharacterNetCore player)
    {
        player.Get<MountInteraction>()!.Mount(Egg);
        return (FlyEggMount)player.Get<MountInteraction>()!.curMount!;
    }
}
