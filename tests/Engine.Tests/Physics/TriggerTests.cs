/*
 * Checks when trigger volumes report colliders entering and leaving. A TriggerWitness writes the
 * callbacks down as names with a plus or minus, and Take advances the world and hands over what
 * has been noted since the last call. Tests therefore change something, call Take and compare the
 * text. An empty text means that nothing changed, not that nobody is inside.
 */
using System.Numerics;
using static Tavrin.Engine.Tests.Build;

namespace Tavrin.Engine.Tests;

public sealed class TriggerWitness : Component
{
    public readonly List<string> Seen = [];

    protected override void OnTriggerEnter(Collider other) => Seen.Add($"+{other.Name}");
    protected override void OnTriggerExit(Collider other) => Seen.Add($"-{other.Name}");

    public string Take()
    {
        // Callbacks arrive while frames run, so this comes before reading. Clearing afterwards
        // keeps one step's events out of the next.
        GameWorld.RunFrames(2);
        var seen = string.Join(" ", Seen);
        Seen.Clear();
        return seen;
    }
}

public class TriggerTests
{
    static readonly Vector3 away = new(0, 0, 50);

    static (SphereCollider Trigger, TriggerWitness Witness) Volume()
    {
        var trigger = At<SphereCollider>(default);
        (trigger.Radius, trigger.IsTrigger) = (2, true);
        // The witness sits on the trigger's own object and so hears of whoever comes to it.
        return (trigger, trigger.Add<TriggerWitness>());
    }

    static T Named<T>(T collider, string name) where T : Collider
    {
        collider.SceneObject.Name = name;
        return collider;
    }

    [Fact]
    public void A_trigger_notices_whoever_enters_and_leaves_however_it_was_moved()
    {
        var (trigger, witness) = Volume();
        var crate = Named(Box(away, new(1)), "crate");
        var walker = Named(At<CharacterController>(away), "walker");
        var ghost = Named(At<CapsuleCollider>(away), "ghost");
        // The ghost is a trigger itself, and is still expected to be noticed by the other one.
        ghost.IsTrigger = true;
        Assert.Equal("", witness.Take());
        crate.Transform.Position = new(2.4f, 0, 0);
        // The crate's near face is at 1.9, just within the radius of 2.
        Assert.Equal("+crate", witness.Take());
        // The corner of its bounds is inside, the ball is not.
        crate.Transform.Position = new(2.2f, 0, 2.2f);
        // The crate's nearest corner is at (1.7, 1.7), which is 2.4 from the centre, although 1.7
        // alone is less than 2.
        Assert.Equal("-crate", witness.Take());
        walker.Transform.Position = ghost.Transform.Position = default;
        // The two are sorted first, so the test does not depend on who is reported first.
        Assert.Equal("+ghost +walker", string.Join(" ", witness.Take().Split(' ').Order()));
        trigger.Transform.Position = away * 2;
        Assert.Equal("-ghost -walker", string.Join(" ", witness.Take().Split(' ').Order()));
        crate.Transform.Position = trigger.Transform.Position;
        Assert.Equal("+crate", witness.Take());
        // Who is carried along with it stays inside.
        crate.Transform.Position = trigger.Transform.Position = -away;
        Assert.Equal("", witness.Take());
        trigger.Radius = 0.1f;
        // The crate still surrounds the trigger's centre, so shrinking the ball does not let it
        // out.
        Assert.Equal("", witness.Take());
        crate.Size = new(0.1f);
        crate.Center = new(0, 1, 0);
        // Nothing has moved here; the changed shape alone takes the crate out. It now begins 0.95
        // above the centre, beyond the radius of 0.1.
        Assert.Equal("-crate", witness.Take());
    }

    [Fact]
    public void Whoever_is_hidden_or_destroyed_inside_has_left()
    {
        var (trigger, witness) = Volume();
        var crate = Named(Box(default, new(1)), "crate");
        Assert.Equal("+crate", witness.Take());
        crate.SceneObject.Active = false;
        Assert.Equal("-crate", witness.Take());
        crate.SceneObject.Active = true;
        Assert.Equal("+crate", witness.Take());
        crate.SceneObject.Destroy();
        GameWorld.RunFrames(1);
        // The exit still carries the name, although the crate has been destroyed by then.
        Assert.Equal("-crate", witness.Take());

        var other = Named(Box(default, new(1)), "other");
        Assert.Equal("+other", witness.Take());
        Physics.Ignore(trigger, other);
        // Ignoring a pair counts as leaving, and ending that as entering, with both staying in
        // place. Switching IsTrigger below works the same way.
        Assert.Equal("-other", witness.Take());
        Physics.Ignore(trigger, other, false);
        Assert.Equal("+other", witness.Take());
        trigger.IsTrigger = false;
        Assert.Equal("-other", witness.Take());
        trigger.IsTrigger = true;
        Assert.Equal("+other", witness.Take());
        trigger.SceneObject.DestroyNow();
        // The witness goes down with its trigger and hears no exit. Take still works, as it only
        // reads the witness's own list.
        Assert.Equal("", witness.Take());
    }

    [Fact]
    public void The_one_that_enters_is_told_too()
    {
        var water = Named(Box(default, new(10, 1, 10), ELayer.Water), "water");
        water.IsTrigger = true;
        var crate = Box(away, new(1));
        var witness = crate.Add<TriggerWitness>();
        // Drops anything noted during the setup, so that only the move below is compared.
        witness.Take();
        crate.Transform.Position = default;
        Assert.Equal("+water", witness.Take());
    }
}
