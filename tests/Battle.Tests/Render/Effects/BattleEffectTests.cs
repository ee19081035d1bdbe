/*
 * Plays the effects of a battle and checks where they appear, how long they stay and whether their
 * objects are used again. Tests that follow one effect call Stock first, which opens the lobby and
 * leaves a known object in the pool, so that they can watch that object after the play call. The
 * shooting tests use a Shooter and real walls instead, and find the effects among the scene's
 * roots or the running renderers.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Battle.Tests;

public class BattleEffectTests
{
    /// <summary>Puts a bare object into the pool of a template, which the next play then takes.</summary>
    static SceneObject Stock(string path)
    {
        TestBattle.OpenLobby();
        var effect = PoolHelper.LoadPrefabFromPoolByCreateFunc(path, () => new SceneObject("effect"))!;
        PoolHelper.RecylePrefabToPool(path, effect);
        return effect;
    }

    /// <summary>
    /// The effect must already be showing when this is called, since it waits for Active to turn
    /// false. For 3 seconds it accepts 2.7 to 3.5, and for 5 seconds 4.5 to 5.7.
    /// </summary>
    static void AssertShownFor(SceneObject effect, double seconds)
    {
        var start = Time.Now;
        TestBattle.RunUntil(() => !effect.Active, "the effect to go");
        Assert.InRange(Time.Now - start, seconds * 0.9, seconds * 1.1 + 0.2);
    }

    [Fact]
    public void A_blast_is_shown_for_three_seconds()
    {
        var blast = Stock(BATTLE_EFFECT.BOMB_VFX);
        BattleResManager.PlayEffectBombVFX(BATTLE_EFFECT.BOMB_VFX, Vector3.One);
        AssertShownFor(blast, 3);
    }

    [Fact]
    public void A_blast_burns_the_oil_under_its_drum_too()
    {
        var scorch = Stock(BATTLE_EFFECT.SCORCH);
        var ground = new SceneObject("ground") { Layer = ELayer.Terrain };
        ground.Transform.Position = -Vector3.UnitY;
        // A box 2 high around a centre at -1 has its top at height 0, exactly where the blast goes
        // off.
        ground.Add<BoxCollider>().Size = new(20, 2, 20);
        // The collider needs a few frames before the search for the ground can meet it.
        GameWorld.Run(0.1);
        BattleResManager.PlayEffectBombVFX(BATTLE_EFFECT.BOMB_VFX, Vector3.Zero);
        // As the ground is at height 0, the top of the drum model can be compared directly with
        // the scorch's height in the world.
        Assert.True(scorch.Transform.Position.Y > Assets.Load<Mesh>("Assets/GameAssets/Maps/Kit/Drums.model")!.Bounds.Max.Y);
    }

    [Fact]
    public void A_hole_stands_off_its_wall_and_moves_with_it()
    {
        var hole = Stock(BATTLE_RES_PATH.BULLET_HOLE);
        var wall = new SceneObject("wall").Transform;
        // The direction has length 2 on purpose: the hole still stands 0.04 off the wall, at 4.96,
        // just as it does for real hits in the piercing test. Moving the wall by 1 along x then
        // carries the hole from x 0 to 1.
        BattleResManager.SpawnBulletHole(new(0, 1, 5), -Vector3.UnitZ * 2, wall);
        wall.Position = Vector3.UnitX;
        Assert.Equal(0, Vector3.Distance(new(1, 1, 4.96f), hole.Transform.Position), 0.001f);
        AssertShownFor(hole, 5);
    }

    [Fact]
    public void A_hole_at_a_corner_does_not_jut_out()
    {
        var hole = Stock(BATTLE_RES_PATH.BULLET_HOLE);
        new SceneObject("wall").Add<BoxCollider>().Size = new(2, 2, 2);
        GameWorld.Run(0.1);
        // The wall reaches to 1 on both axes, so a hole centred at 0.99 and 0.98 would stick out.
        // Its centre has to be moved inwards until the larger coordinate plus the radius is at
        // most 1.
        BattleResManager.SpawnBulletHole(new(0.99f, 0.98f, -1), -Vector3.UnitZ, null);
        var (place, radius) = (hole.Transform.Position, Assets.Load<Mesh>("Assets/GameAssets/Effect/Combat/Hole.model")!.Bounds.Extents.X);
        Assert.True(MathF.Max(place.X, place.Y) + radius <= 1, $"{place}");
    }

    /// <summary>A wall that the camera leaves out would leave grey spots in the air.</summary>
    [Fact]
    public void A_hole_is_not_seen_from_behind()
    {
        var mesh = Assets.Load<Mesh>("Assets/GameAssets/Effect/Combat/Hole.model")!;
        Assert.All(mesh.Triangles.Chunk(3), corner =>
        {
            var (a, b, c) = (mesh.Vertices[corner[0]], mesh.Vertices[corner[1]], mesh.Vertices[corner[2]]);
            // The cross product gives the side a triangle faces by the order of its corners. None
            // may face towards negative z, and the small margin lets through triangles seen
            // edge-on.
            Assert.True(Maths.Normalize(Vector3.Cross(b - a, c - a)).Z > -0.01f);
        });
    }

    [Fact]
    public void A_piercing_shot_leaves_a_hole_in_each_wall_and_a_puff_at_the_last()
    {
        const int PiercingPart = 20106002;
        var shooter = new Shooter();
        shooter.Take(Shooter.Rifle);
        shooter.Battle.Give(shooter.Player, PiercingPart);
        foreach (var (metres, tag) in ((int, string)[])[(6, ETag.Wood), (8, ETag.Stone)])
            Shooter.AddWall(new(0, 2, metres), new(6, 4, 0.2f)).SceneObject.Tag = tag;

        // Walls 0.2 thick at 6 and 8 metres have their fronts at 5.9 and 7.9. Holes stand 0.04
        // before them, at 5.86 and 7.86, and the puff 0.1 before the last one, at 7.8. The effects
        // of the first shot are still active at the second, so each count grows with the shots.
        for (var shot = 1; shot <= 2; shot++)
        {
            shooter.Battle.Shoot(shooter.Player, Shooter.Rifle, at: shooter.Position + new Vector3(0, 1.2f, 8), range: 250);
            Assert.Equal([.. Enumerable.Repeat(5.86f, shot), .. Enumerable.Repeat(7.86f, shot)], MetresTo(BATTLE_RES_PATH.BULLET_HOLE));
            Assert.Equal(Enumerable.Repeat(7.8f, shot), MetresTo(BATTLE_EFFECT.HIT_WALL_FX));
        }

        // Effects waiting in a pool are inactive and left out. Rounding to centimetres allows an
        // exact comparison, and sorting makes it independent of the order of the roots.
        IEnumerable<float> MetresTo(string effect) => Scenes.Active.Roots.Where(root => root.SceneObject.Active && root.Name == effect)
            .Select(root => MathF.Round(root.Transform.Position.Z - shooter.Position.Z, 2)).Order();
    }

    [Fact]
    public void An_overlay_shows_once_and_not_at_all_when_it_was_cleared_while_loading()
    {
        TestBattle.OpenLobby();
        var before = Renderer.Running.Length;
        BattleScreenEffectHelper.PlayScreenEffect(BATTLE_EFFECT.FX_GHOST);
        // The clearing comes before any frame has run, while the overlay is still loading. The ten
        // frames after it let the loading finish, and nothing may appear then.
        BattleScreenEffectHelper.ClearScreenEffect(BATTLE_EFFECT.FX_GHOST);
        GameWorld.RunFrames(10);
        Assert.Equal(before, Renderer.Running.Length);

        BattleScreenEffectHelper.PlayScreenEffect(BATTLE_EFFECT.FX_GHOST);
        BattleScreenEffectHelper.PlayScreenEffect(BATTLE_EFFECT.FX_GHOST);
        GameWorld.RunFrames(10);
        // Two plays must add the renderers of one prefab only. Hidden ones are counted as well, so
        // the expected number does not depend on what the prefab has switched off.
        Assert.Equal(before + ResHelper.LoadPrefab(BATTLE_EFFECT.FX_GHOST)!.GetAllInChildren<Renderer>(hidden: true).Count, Renderer.Running.Length);
        BattleScreenEffectHelper.RecyleAllEffect();
        Assert.Equal(before, Renderer.Running.Length);
    }

    [Theory, InlineData(false, "MSG_PARTICLE_COLLISION"), InlineData(true, "MSG_PARTICLE_TRIGGER")]
    public void Particles_tell_what_they_meet(bool isTrigger, string news)
    {
        // Each handler writes its own event's name, so the single expected entry also shows that
        // the other event was not fired.
        List<string> heard = [];
        EventCenter.register(Events.MSG_PARTICLE_COLLISION, (name, _, _) => heard.Add($"{name} MSG_PARTICLE_COLLISION"));
        EventCenter.register(Events.MSG_PARTICLE_TRIGGER, name => heard.Add($"{name} MSG_PARTICLE_TRIGGER"));
        var wall = new SceneObject("wall").Add<BoxCollider>();
        wall.IsTrigger = isTrigger;
        wall.Transform.Position = Vector3.UnitZ;
        var shell = new SceneObject("shell").Add<ParticleSystem>();
        shell.Add<ParticleComponent>().ResName = "shell";
        // With no steady rate, Emit sends exactly one particle towards the wall a metre ahead.
        // MeetsTriggers is on in both cases, so the wall's IsTrigger alone decides which event
        // comes.
        shell.Rate = 0;
        shell.CollisionMask = 1;
        shell.MeetsTriggers = true;
        shell.Emit(1);
        GameWorld.Run(1);
        Assert.Equal([$"shell {news}"], heard);
    }

    [Fact]
    public void Ten_seconds_of_fire_make_no_new_effect_once_the_pools_are_warm()
    {
        // Twenty seconds take about 200 shots, so 400 rounds spare a reload, and without pitch
        // recoil the aim does not climb off the wall.
        var shooter = new Shooter("Weapon.10101001.Magzine=400", "Weapon.10101001.RecoilRatePitch=0");
        Shooter.AddWall(new(0, 10, 30), new(100, 40, 1));
        var gun = shooter.Take(Shooter.Rifle);
        HashSet<SceneObject> seen = [];
        shooter.Press();
        Watch(seconds: 10);
        // The first ten seconds may create objects freely. An object made in the next ten would be
        // a new reference in the set and raise the count.
        var warm = seen.Count;
        Watch(seconds: 10);
        Assert.Equal(warm, seen.Count);
        Assert.InRange(shooter.Shots.Count, 195, 205);
        // Makes sure that an effect at the gun's muzzle was among those watched, so the equal
        // counts cover it too.
        Assert.Contains(seen, shown => shown.Transform.IsBelow(gun.MuzzlePoint!));

        void Watch(int seconds)
        {
            for (var frame = 0; frame < seconds * Time.FrameCap; frame++)
            {
                // Looking after each single frame also catches effects that are gone again a
                // moment later.
                GameWorld.RunFrames(1);
                foreach (var renderer in Renderer.Running) seen.Add(renderer.SceneObject);
            }
        }
    }
}
