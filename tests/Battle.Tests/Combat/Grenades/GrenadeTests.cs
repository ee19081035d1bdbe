using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

public class GrenadeTests
{
    const int Peel = 10403001;
    const int Smoke = 10402001;

    static bool IsFuseShown => Scenes.FindComponents<Text>().Any(static text => text.SceneObject is { Name: "TimeDesc", ActiveInScene: true });

    static Vector3 Marker(Shooter shooter) => shooter.Weapons.curGrenade!.Arc.Line.Points[^1];

    static int GrenadesLeft(Shooter shooter) => shooter.Player.CharDataOwner.bagItemData.Sum(stack => stack.Count);

    /// <summary>Pulls the pin, and waits until the grenade is ready.</summary>
    static ItemGrenade PullPin(Shooter shooter)
    {
        shooter.Weapons.EnterGrenade();
        shooter.Battle.Run(0.6);
        return shooter.Player.ItemNetComp.m_CurGrenade!;
    }

    [Theory, InlineData(-350, 40), InlineData(350, 20), InlineData(80, 89), InlineData(-80, -30)]
    public void A_throw_goes_above_the_view_within_limits(float cameraAngle, float pitch) =>
        Assert.Equal(pitch, 90 - Maths.Angle(Vector3.UnitY, ThrowRules.Direction(Vector3.UnitZ, Vector3.UnitX, cameraAngle)), 0.05f);

    [Theory]
    [InlineData(Shooter.Frag, 20, -40), InlineData(Shooter.Frag, 20, -20), InlineData(Shooter.Frag, 20, 0), InlineData(Shooter.Frag, 20, 8)]
    [InlineData(Peel, 12, 0), InlineData(Peel, 24, 10), InlineData(Shooter.Frag, 20, 0, 35), InlineData(Shooter.Frag, 20, -30, 0, true)]
    public void It_first_touches_down_at_its_marker(int grenadeId, int speed, float viewDegrees, float hillMetres = 0, bool isProne = false)
    {
        var shooter = new Shooter($"Grenade.{grenadeId}.ThrowingSpeed={speed}");
        Shooter.AddWall(new(0, hillMetres - 0.5f, 0), Vector3.One);
        shooter.Battle.Place(shooter.Player, shooter.Position + Vector3.UnitY * hillMetres);
        if (isProne) HudRig.Tap(EKey.Z, thenSeconds: 1.2);
        shooter.TakeGrenade(grenadeId, 1);
        EventCenter.fire(Events.AUTO_AIM, 0f, -viewDegrees);
        var grenade = PullPin(shooter);
        var touches = grenade.Add<Touches>().Points;
        var marker = Marker(shooter);
        shooter.Weapons.ThrowGrenade();
        TestBattle.RunUntil(() => touches.Count > 0, "the first touch", seconds: 4);
        Assert.InRange(Vector3.Distance(marker, touches[0]), 0, 0.5f);
    }

    [Fact]
    public void Its_bounces_die_down_and_it_comes_to_rest()
    {
        var shooter = new Shooter("Grenade.10401001.GrenadeTiming=9000");
        shooter.TakeGrenade(Shooter.Frag, 1);
        var grenade = PullPin(shooter);
        var touches = grenade.Add<Touches>().Points;
        shooter.Weapons.ThrowGrenade();
        shooter.Battle.Run(6);
        var hops = touches.Zip(touches.Skip(1), Vector3.Distance).ToList();
        Assert.InRange(hops[1], 0.01f, hops[0] * 0.2f);
        Assert.InRange(grenade.Get<RigidBody>()!.Velocity.Length(), 0, 0.6f);
        Assert.Equal(0.08, grenade.Transform.Position.Y - shooter.Position.Y, tolerance: 0.02);
    }

    [Theory, InlineData(-25), InlineData(0), InlineData(8)]
    public void A_frag_that_bounces_on_still_hurts_whoever_stands_at_its_marker(float viewDegrees)
    {
        var shooter = new Shooter();
        shooter.TakeGrenade(Shooter.Frag, 1);
        EventCenter.fire(Events.AUTO_AIM, 0f, -viewDegrees);
        var touches = PullPin(shooter).Add<Touches>().Points;
        var marker = Marker(shooter);
        var animal = shooter.AddAnimal(marker - shooter.Position + Vector3.UnitX * 1.5f);
        shooter.Weapons.ThrowGrenade();
        shooter.Battle.Run(5);
        Assert.InRange(animal.CurrentHealth, 0, 990);
    }

    [Theory, InlineData(true, BATTLE_EFFECT.BOMB_WATER_VFX), InlineData(false, BATTLE_EFFECT.BOMB_VFX)]
    public void Under_water_a_frag_throws_up_a_fountain(bool isInWater, string effect)
    {
        var shooter = new Shooter("Grenade.10401001.GrenadeTiming=2500");
        var surface = Shooter.AddWall(new(0, 3, 40), new(60, 0.02f, 70));
        surface.IsTrigger = true;
        if (isInWater) surface.SceneObject.Layer = ELayer.Water;
        for (var time = 0; time < 2; time++)
        {
            shooter.TakeGrenade(Shooter.Frag, 1);
            PullPin(shooter);
            shooter.Weapons.ThrowGrenade();
            shooter.Battle.Run(2.4);
            var shown = Scenes.Active.Roots.Select(static root => root.SceneObject).Where(static o => o.Active && o.Name is BATTLE_EFFECT.BOMB_WATER_VFX or BATTLE_EFFECT.BOMB_VFX).ToArray();
            Assert.Equal(effect, Assert.Single(shown).Name);
            Assert.Equal(isInWater, Math.Abs(shown[0].Transform.Position.Y - surface.Transform.Position.Y) < 0.1f);
            shooter.Battle.Run(3);
        }
    }

    [Fact]
    public void Another_kind_takes_the_place_in_his_hand_and_follows_when_the_last_of_the_first_is_thrown()
    {
        var shooter = new Shooter();
        var rifle = shooter.Take(Shooter.Rifle);
        shooter.TakeGrenade(Smoke, 1);
        shooter.Battle.Run(0.5);
        var held = CountHeld();
        foreach (var kind in (int[])[Shooter.Frag, Smoke, Shooter.Frag])
        {
            if (GrenadesLeft(shooter) == 1) shooter.Battle.Give(shooter.Player, Shooter.Frag, 1);
            shooter.Weapons.SwitchGrenade_Req(shooter.Player.CharDataOwner.bagItemData.Single(stack => stack.ItemID == kind).NetID);
            shooter.Battle.Run(0.5);
            Assert.Equal((kind, null, held), (shooter.Weapons.ActiveGrenade?.ConfigId, shooter.Weapons.GetActiveWeapon(), CountHeld()));
        }
        foreach (var next in (int?[])[Smoke, null])
        {
            PullPin(shooter);
            shooter.Weapons.ThrowGrenade();
            shooter.Battle.Run(2);
            Assert.Equal(next, shooter.Weapons.ActiveGrenade?.ConfigId);
        }
        Assert.Same(rifle, shooter.Weapons.GetActiveWeapon());

        int CountHeld() => shooter.Weapons.WeaponRoot!.Children.Count(static thing => thing.SceneObject.ActiveInScene);
    }

    [Fact]
    public void Smoke_is_there_for_one_who_comes_while_it_stands_and_as_thick_as_for_the_others()
    {
        var shooter = new Shooter();
        shooter.TakeGrenade(Smoke, 1);
        PullPin(shooter);
        shooter.Weapons.ThrowGrenade();
        TestBattle.RunUntil(static () => Scenes.FindComponent<SmokeCloud>() != null, "the smoke");
        shooter.Battle.Run(10);
        var cloud = Scenes.FindComponent<SmokeCloud>()!;
        var late = SilentClient.Play(shooter.Battle.AddBot("late").Identity);
        GameWorld.RunFrames(2);
        Assert.Contains(cloud.NetId, late.Given.Keys);

        cloud.onClientClear();
        Assert.Equal(0, CountPuffs());
        cloud.onClientStart();
        Assert.InRange(CountPuffs(), 25, 45);
        shooter.Battle.Run(34.4);
        Assert.InRange(CountPuffs(), 0, 4);
        Assert.True(cloud.IsAlive());
        shooter.Battle.Run(3);
        Assert.False(cloud.IsAlive());

        static int CountPuffs() => Scenes.FindComponents<SightCover>().Where(static cover => cover.SceneObject.ActiveInScene).Sum(static cover => cover.SceneObject.GetInChildren<ParticleSystem>()!.Count);
    }

    [Fact]
    public void The_arc_ends_at_a_wall()
    {
        var shooter = new Shooter();
        shooter.TakeGrenade(Shooter.Frag, 1);
        Shooter.AddWall(new(0, 10, 12.5f), new(20, 20, 1));
        PullPin(shooter);
        Assert.Equal(12, Marker(shooter).Z - shooter.Position.Z, 0.1f);
    }

    [Fact]
    public void An_early_release_throws_when_the_grenade_is_ready()
    {
        var shooter = new Shooter();
        shooter.TakeGrenade(Shooter.Frag, 2);
        shooter.Weapons.EnterGrenade();
        shooter.Battle.Run(0.2);
        shooter.Weapons.ThrowGrenade();
        shooter.Battle.Run(0.25);
        Assert.Equal(2, GrenadesLeft(shooter));
        shooter.Battle.Run(0.15);
        Assert.Equal((1, AgentActionFactory.AgentState.Idle), (GrenadesLeft(shooter), shooter.Actor.AgentState));
    }

    [Fact]
    public void Held_too_long_it_goes_off_in_the_hand_and_a_wall_shields()
    {
        var shooter = new Shooter("Grenade.10401001.GrenadeTiming=2000", "Grenade.10401001.Damage=50");
        shooter.TakeGrenade(Shooter.Frag, 2);
        var high = shooter.AddAnimal(new(7, 20, 0));
        var shielded = shooter.AddAnimal(new(-4, 0, 0));
        var far = shooter.AddAnimal(new(0, 0, 12));
        Shooter.AddWall(new(-2, 1, 0), new(0.2f, 2, 4));
        PullPin(shooter);
        shooter.Battle.Run(1.6);

        Assert.Equal((1, AgentActionFactory.AgentState.Idle), (GrenadesLeft(shooter), shooter.Actor.AgentState));
        Assert.InRange(shooter.Player.CharData.currentHealth, 50, 70);
        Assert.InRange(high.CurrentHealth, 992, 995);
        Assert.Equal((1000, 1000), (shielded.CurrentHealth, far.CurrentHealth));
    }

    [Fact]
    public void That_of_a_thrower_who_dies_goes_off_where_he_fell_and_leaves_no_arc()
    {
        var shooter = new Shooter();
        shooter.TakeGrenade(Shooter.Frag, 2);
        var bystander = shooter.AddAnimal(new(2, 0, 0));
        var grenade = PullPin(shooter);
        var marker = shooter.Weapons.curGrenade!.Arc.Ring!;
        Assert.True(IsFuseShown);
        shooter.Player.CharDataOwner.Suicide();
        shooter.Battle.Run(0.2);
        Assert.False(IsFuseShown || (marker.IsAlive() && marker.Active));

        shooter.Battle.Run(5);
        Assert.InRange(bystander.CurrentHealth, 900, 970);
        Assert.Contains(grenade, ItemPool.Instance._pool[Shooter.Frag]);
    }

    [Theory, InlineData("cancel", 1), InlineData("switch", 1), InlineData("drop", 0)]
    public void The_pin_goes_back_when_the_grenade_leaves_the_hand_unthrown(string how, int left)
    {
        var shooter = new Shooter();
        var rifle = shooter.Take(Shooter.Rifle);
        shooter.TakeGrenade(Shooter.Frag, 1);
        PullPin(shooter);
        if (how == "switch") shooter.SwitchTo(rifle);
        else if (how == "drop") shooter.Player.SyncNetComp.Cmd_AbandonItem(shooter.Weapons.ActiveGrenade!.NetId, 1);
        else shooter.Weapons.StopThrowGrenade();
        shooter.Battle.Run(0.1);
        shooter.Weapons.ThrowGrenade();
        shooter.Battle.Run(6);

        Assert.Equal((left, 100f), (GrenadesLeft(shooter), shooter.Player.CharData.currentHealth));
        Assert.Empty(shooter.Weapons.curGrenade!.Arc.Line.Points);
    }

    [Fact]
    public void Back_in_the_pool_it_no_longer_passes_through_its_thrower()
    {
        var shooter = new Shooter();
        shooter.TakeGrenade(Shooter.Frag, 1);
        var sphere = PullPin(shooter).Get<SphereCollider>()!;
        shooter.Weapons.ThrowGrenade();
        shooter.Battle.Run(1);
        Assert.True(Physics.IsIgnored(sphere, shooter.Actor.m_Controller!));
        shooter.Battle.Run(5);
        Assert.False(Physics.IsIgnored(sphere, shooter.Actor.m_Controller!));
        Assert.Contains(sphere.Get<Item>(), ItemPool.Instance._pool[Shooter.Frag]);
    }

    [Fact]
    public void One_that_is_taken_from_the_pool_again_flies_as_it_did_the_first_time()
    {
        var shooter = new Shooter();
        shooter.TakeGrenade(Shooter.Frag, 2);
        var (first, second) = (Throw(), Throw());
        Assert.Same(first.Grenade, second.Grenade);
        Assert.InRange(Vector3.Distance(first.Lying, second.Lying), 0, 1);

        (ItemGrenade Grenade, Vector3 Lying) Throw()
        {
            var grenade = PullPin(shooter);
            shooter.Weapons.ThrowGrenade();
            shooter.Battle.Run(4.2);
            var rest = grenade.Transform.Position;
            shooter.Battle.Run(1);
            return (grenade, rest);
        }
    }

    [Fact]
    public void A_peel_stays_where_it_lands()
    {
        var shooter = new Shooter();
        shooter.TakeGrenade(Peel, 1);
        var peel = PullPin(shooter);
        var marker = Marker(shooter);
        shooter.Weapons.ThrowGrenade();
        shooter.Battle.Run(70);
        Assert.InRange(Vector3.Distance(marker, peel.Transform.Position), 0, 0.7f);
    }

    public sealed class Touches : Component
    {
        public List<Vector3> Points { get; } = [];

        protected override void OnContact(Contact contact) => Points.Add(contact.Point);
    }

    /// <summary>One made for a bag shows nothing on its own.</summary>
    [Fact]
    public void A_thrown_grenade_is_seen_also_after_a_stack_was_split()
    {
        var shooter = new Shooter();
        for (var i = 0; i < 3; i++) Assert.NotNull(ItemPool.Instance.BagGet<Item>(Shooter.Frag));
        shooter.TakeGrenade(Shooter.Frag, 5);
        for (var i = 0; i < 5; i++)
        {
            Assert.Equal(nameof(OnGroundGoodsBehaviour), PullPin(shooter).GoodsBehaviorType);
            shooter.Weapons.ThrowGrenade();
            shooter.Battle.Run(0.5);
        }
    }

    [Fact]
    public void The_last_of_a_stack_takes_its_object_along_and_a_peel_has_no_fuse_on_the_screen()
    {
        var shooter = new Shooter();
        shooter.TakeGrenade(Peel, 1);
        var stack = shooter.Weapons.ActiveGrenade!.NetId;
        PullPin(shooter);
        Assert.False(IsFuseShown);
        shooter.Weapons.ThrowGrenade();
        shooter.Battle.Run(0.2);
        Assert.Null(Item.Find<Item>(stack));
    }

    [Fact]
    public void Its_weight_slows_the_thrower()
    {
        var shooter = new Shooter("Grenade.10401001.WalkSpeedRate=0.5");
        shooter.TakeGrenade(Shooter.Frag, 1);
        var free = shooter.Player.CharDataOwner.StandMoveSpeed.X;
        Input.FeedKey(EKey.W, true);
        shooter.Battle.Run(1);
        Assert.Equal(free / 2, shooter.Actor.MoveSpeed, 0.05f);
    }

    [Fact]
    public void In_Team_battle_it_drops_where_its_thrower_dies_in_each_of_his_lives()
    {
        var battle = TestBattle.Against().Begin();
        var (me, enemies) = (battle.Player, TestBattle.Team(TestBattle.Enemies));
        var weapons = me.Actor.m_WeaponsManger!;
        for (var life = 0; life < 2; life++)
        {
            TestBattle.RunUntil(() => me.StateComp.CheckCurSubState(ESubStateType.Normal), "his life, and its protection to end");
            battle.Place(me, new Vector3(0, 0.1f, 0));
            battle.Place(enemies[0], new Vector3(2, 0.1f, 0));
            weapons.SwitchGrenade_Req(battle.Give(me, Shooter.Frag, 1).NetId);
            TestBattle.RunUntil(() => weapons.ActiveGrenade != null, "the grenade in hand", seconds: 5);
            weapons.EnterGrenade();
            battle.Run(1);
            Assert.True(IsFuseShown);
            AgainstScoreTests.Kill(me, by: enemies[1]);
            battle.Run(0.2);
            Assert.False(IsFuseShown);
            TestBattle.RunUntil(() => enemies[0].CharDataOwner.currentHealth < 100, "the blast", seconds: 6);
            TestBattle.RunUntil(() => enemies[0].StateComp.CheckCurSubState(ESubStateType.Normal), "his life, and its protection to end");
        }
    }

    [Fact]
    public void A_peel_that_falls_at_his_own_feet_spares_him_until_he_comes_back()
    {
        const float Reach = 1.5f;
        var shooter = new Shooter($"BattleConfig.71.Para={Reach}|10|1.5|2");
        Shooter.AddWall(new(0, 5, 1.2f), new(10, 10, 1));
        shooter.TakeGrenade(Peel, 1);
        var peel = PullPin(shooter).Get<Trap>()!;
        shooter.Weapons.ThrowGrenade();
        TestBattle.RunUntil(() => peel.beAllSet, "the peel to be armed", seconds: 8);
        var place = shooter.Position;
        Assert.InRange(Vector3.Distance(place, peel.Transform.Position), 0, Reach);
        foreach (var (aside, isArmed) in ((float, bool)[])[(0, true), (5, true), (0, false)])
        {
            shooter.Battle.Place(shooter.Player, place + Vector3.UnitX * aside);
            shooter.Battle.Run(0.5);
            Assert.Equal(isArmed, peel.beAllSet);
        }
    }

    [Theory, InlineData(5, false, 1), InlineData(0.51f, true, -1)]
    public void A_peel_that_strikes_a_wall_lies_ready_at_its_foot(float wallMetres, bool isProne, float leastMetres)
    {
        var shooter = new Shooter();
        Shooter.AddWall(new(0, 5, wallMetres + 0.1f), new(10, 10, 0.2f));
        if (isProne) HudRig.Tap(EKey.Z, thenSeconds: 1.2);
        shooter.TakeGrenade(Peel, 1);
        var peel = PullPin(shooter);
        Assert.Equal(wallMetres, Marker(shooter).Z - shooter.Position.Z, 0.1f);
        shooter.Weapons.ThrowGrenade();
        shooter.Battle.Run(6);
        var lying = peel.Transform.Position - shooter.Position;
        Assert.InRange(lying.Z, leastMetres, wallMetres);
        Assert.InRange(lying.Y, 0, 0.3f);
        Assert.True(peel.Get<Trap>()!.beAllSet);
    }
}
