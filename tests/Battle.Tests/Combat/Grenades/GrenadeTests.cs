using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Battle.Tests;

public class GrenadeTests
{
    const int Peel = 10403001;

    static Vector3 Marker(Shooter shooter) => shooter.Weapons.curGrenade!.Get<LineRenderer>()!.Points[^1];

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
    [InlineData(Peel, 12, 0), InlineData(Peel, 24, 10)]
    public void It_first_touches_down_at_its_marker(int grenadeId, int speed, float viewDegrees)
    {
        var shooter = new Shooter($"Grenade.{grenadeId}.ThrowingSpeed={speed}");
        shooter.TakeGrenade(grenadeId, 1);
        EventCenter.fire(Events.AUTO_AIM, 0f, -viewDegrees);
        var grenade = PullPin(shooter);
        var touches = grenade.Add<Touches>().Points;
        var marker = Marker(shooter);
        shooter.Weapons.ThrowGrenade();
        TestBattle.RunUntil(() => touches.Count > 0, "the first touch", seconds: 3);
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

    [Theory, InlineData(false), InlineData(true)]
    public void A_cancel_or_a_switch_puts_the_pin_back(bool switches)
    {
        var shooter = new Shooter();
        var rifle = shooter.Take(Shooter.Rifle);
        shooter.TakeGrenade(Shooter.Frag, 1);
        PullPin(shooter);
        if (switches) shooter.SwitchTo(rifle);
        else shooter.Weapons.StopThrowGrenade();
        shooter.Weapons.ThrowGrenade();
        shooter.Battle.Run(6);

        Assert.Equal((1, 100f), (GrenadesLeft(shooter), shooter.Player.CharData.currentHealth));
        Assert.Empty(shooter.Weapons.curGrenade!.Get<LineRenderer>()!.Points);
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
}
