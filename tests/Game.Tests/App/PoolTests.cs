/*
 * Checks the pools behind PoolHelper by handing objects out, putting them back and looking at
 * which instance comes next. The constructor sets the helper up for each test, since xunit builds
 * a new instance per test, and Load asks for "effect" below this instance's parent. Tests that
 * depend on delays or on deferred destruction move time on with GameWorld.RunFrames, so no real
 * waiting is involved.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class PoolTests
{
    readonly SceneObject parent = new("parent");

    public PoolTests() => PoolHelper.InitPoolHelper();

    /// <summary>
    /// The factory gives a new object when the pool has none to offer, so identity tells reuse from
    /// creation. The result can still be null below a destroyed parent, which one test relies on
    /// despite the "!".
    /// </summary>
    SceneObject Load() => PoolHelper.LoadPrefabFromPoolByCreateFunc("effect", () => new SceneObject("effect"), parent.Transform)!;

    [Fact]
    public void The_object_recycled_last_is_used_first()
    {
        var (a, b) = (Load(), Load());
        PoolHelper.RecylePrefabToPool("effect", a);
        PoolHelper.RecylePrefabToPool("effect", b);
        Assert.False(b.ActiveInScene);

        // The pool is last in, first out: b went back after a, so b comes first, then a, and the
        // third call has to create.
        Assert.Same(b, Load());
        Assert.Equal((true, parent), (b.ActiveInScene, b.Parent));
        Assert.Same(a, Load());
        Assert.NotSame(a, Load());
    }

    [Fact]
    public void An_object_recycled_twice_has_one_user()
    {
        var obj = Load();
        PoolHelper.RecylePrefabToPool("effect", obj);
        // The second return must not add a second entry, or two later callers would both receive
        // obj.
        PoolHelper.RecylePrefabToPool("effect", obj);
        Assert.Same(obj, Load());
        Assert.NotSame(obj, Load());
    }

    [Fact]
    public void A_timed_recycle_counts_milliseconds_and_forgets_what_went_back_before()
    {
        var obj = Load();
        PoolHelper.RecylePrefabToPoolWithTime("effect", obj, 500);
        // The counts fit 16 whole milliseconds per frame: 31 frames make 496, still below 500, and
        // the 32nd makes 512.
        GameWorld.RunFrames(31);
        Assert.True(obj.Active);
        GameWorld.RunFrames(1);
        Assert.False(obj.Active);

        Load();
        // The delay is pending when the object goes back by hand and is taken out again. Forty
        // frames are well past 500 ms, so a surviving delay would switch off an object that is in
        // use again.
        obj.Add<DelayRecycle>().Recycle(500, "effect");
        PoolHelper.RecylePrefabToPool("effect", obj);
        Load();
        GameWorld.RunFrames(40);
        Assert.Equal((true, null), (obj.Active, obj.Get<DelayRecycle>()));
    }

    [Fact]
    public void What_is_destroyed_or_has_no_pool_is_not_kept()
    {
        var (dead, late) = (Load(), Load());
        PoolHelper.RecylePrefabToPoolWithTime("effect", dead, 100);
        // Destroyed while its timed return is pending; the ten frames below pass the 100 ms, so
        // the return falls due on a dead object.
        dead.DestroyNow();
        PoolHelper.ClearAllPrefab();
        PoolHelper.RecylePrefabToPool("effect", late);
        GameWorld.RunFrames(10);
        Assert.True(late.IsDestroyed);

        var kept = Load();
        PoolHelper.RecylePrefabToPool("effect", kept);
        kept.DestroyNow();
        Assert.NotSame(kept, Load());
    }

    [Fact]
    public void An_object_that_is_about_to_be_destroyed_is_not_handed_out()
    {
        var doomed = Load();
        PoolHelper.RecylePrefabToPool("effect", doomed);
        // Destroy takes effect later, unlike DestroyNow, so the pool still holds an object that
        // looks alive when Load runs in the same frame.
        doomed.Destroy();
        Assert.NotSame(doomed, Load());
    }

    [Fact]
    public void A_reused_object_is_shown_where_it_is_wanted_and_ends_with_its_scene()
    {
        SceneObject[] all = [Load(), Load(), Load()];
        foreach (var each in all) PoolHelper.RecylePrefabToPool("effect", each);

        Assert.Same(parent, PoolHelper.LoadPrefabFromPool("effect", parent.Transform)!.Parent);
        PoolHelper.LoadPrefabFromPool("effect");
        // The callback switches the object on itself, and has run by the time the call returns, as
        // no frame passes before the assertion.
        PoolHelper.LoadPrefabFromPoolAsync("effect", static idle => idle!.Active = true);

        Assert.All(all, each => Assert.Equal((true, parent.Scene), (each.ActiveInScene, each.Scene)));
    }

    [Fact]
    public void Nothing_is_handed_out_below_a_destroyed_parent()
    {
        // Leaves one idle object, so the nulls below come from the dead parent and not from an
        // empty pool.
        PoolHelper.RecylePrefabToPool("effect", Load());
        parent.DestroyNow();
        var answers = new List<SceneObject?> { Load(), PoolHelper.LoadPrefabFromPool("effect", parent.Transform) };
        PoolHelper.LoadPrefabFromPoolAsync("effect", answers.Add, parent.Transform);

        Assert.Equal([null, null, null], answers);
    }

    [Fact]
    public void Clearing_destroys_what_is_idle()
    {
        var (idle, used) = (Load(), Load());
        PoolHelper.RecylePrefabToPool("effect", idle);
        PoolHelper.ClearPrefabPool("effect");
        GameWorld.RunFrames(1);
        Assert.Equal((true, false), (idle.IsDestroyed, used.IsDestroyed));
    }

    [Fact]
    public void Plain_objects_share_pools()
    {
        ClassPoolHelper.RecyleClassInsToPool("list", new List<int>());
        var list = PoolHelper.GetClassInsByCreateFunc("list", static () => new List<int>());
        ClassPoolHelper.RecyleClassInsToPool("list", list);
        // The class helper keeps its pools under the name with "sign_" in front, which is how Pool
        // finds the same list here.
        Assert.Same(list, Pool.GetItemByClass<List<int>>("sign_list"));
        ClassPoolHelper.RecyleClassInsToPool("list", list);
        // A pooled item of another type is answered with null instead of a failed cast.
        Assert.Null(Pool.GetItem<string>("sign_list"));
    }
}
