/*
 * Pins down which callbacks a component gets, and in what order, while objects are shown, hidden,
 * copied, moved and destroyed, also from inside callbacks. Witness components write each callback
 * into one shared list; Witness.Take returns it as text and empties it, so each comparison covers
 * only what happened since the last Take. Several tests therefore call Take just to drop the
 * opening callbacks. Time.FrameCap decides whether fixed steps show up: at 50 each frame here
 * brings one, at 1000 the first two frames bring none.
 */
namespace Tavrin.Engine.Tests;

public class LifecycleTests
{
    static Witness Add(string label, SceneObject? parent = null, Action<string>? act = null)
    {
        // The object starts hidden, so no callback comes before the label and the act are set.
        // Tests show it by setting Active.
        var o = new SceneObject(label, parent) { Active = false };
        var witness = o.Add<Witness>();
        (witness.Label, witness.Act) = (label, act);
        return witness;
    }

    [Fact]
    public void Callbacks_come_in_order_over_a_life()
    {
        var witness = Add("a");
        Assert.Equal("", Witness.Take());
        witness.SceneObject.Active = true;
        Assert.Equal("a created, a enabled", Witness.Take());

        Time.FrameCap = 50;
        GameWorld.RunFrames(1);
        Assert.Equal("a start, a step, a frame, a late", Witness.Take());

        witness.Enabled = false;
        GameWorld.RunFrames(1);
        witness.Enabled = true;
        GameWorld.RunFrames(1);
        // Enabling again brings no second start; that comes once in a life.
        Assert.Equal("a disabled, a enabled, a step, a frame, a late", Witness.Take());

        // Destroy waits for the end of the frame: the component still gets its step, frame and
        // late before it goes. DestroyNow acts at once.
        witness.SceneObject.Destroy();
        Assert.True(witness.IsAlive());
        GameWorld.RunFrames(1);
        Assert.Equal("a step, a frame, a late, a disabled, a destroyed", Witness.Take());
        Assert.False(witness.IsAlive());
        Assert.False(witness.SceneObject.IsAlive());
    }

    [Fact]
    public void A_tree_is_created_parents_first_and_hidden_children_wait()
    {
        var root = Add("root");
        var hidden = Add("hidden", root.SceneObject);
        // Active is set below a hidden root, so nothing is called until the root itself is shown.
        Add("child", root.SceneObject).SceneObject.Active = true;
        root.SceneObject.Active = true;
        Assert.Equal("root created, root enabled, child created, child enabled", Witness.Take());
        hidden.SceneObject.Active = true;
        Assert.Equal("hidden created, hidden enabled", Witness.Take());
    }

    [Fact]
    public void What_appears_in_a_pass_starts_before_its_first_frame_and_joins_the_next_pass()
    {
        Time.FrameCap = 1000;
        SceneObject? born = null;
        var maker = Add("a", act: what =>
        {
            // The check on born lets only the first frame make an object; without it the second
            // frame would make another.
            if (what != "frame" || born != null) return;
            var witness = Add("b");
            born = witness.SceneObject;
            born.Active = true;
        });
        maker.SceneObject.Active = true;
        GameWorld.RunFrames(2);
        // b is born during the frame pass and gets no frame in it. It starts before the late pass,
        // joins that, and has its first frame in the next round.
        Assert.Equal("a created, a enabled, a start, a frame, b created, b enabled, b start, a late, b late, a frame, b frame, a late, b late", Witness.Take());
    }

    [Fact]
    public void An_object_destroyed_now_inside_its_own_callback_gets_no_more()
    {
        Time.FrameCap = 1000;
        Witness a = null!;
        a = Add("a", act: what =>
        {
            if (what == "frame") a.SceneObject.DestroyNow();
        });
        a.SceneObject.Active = true;
        GameWorld.RunFrames(2);
        // After the object is gone, the late pass of the same frame and the whole second frame
        // pass it by.
        Assert.Equal("a created, a enabled, a start, a frame, a disabled, a destroyed", Witness.Take());
    }

    [Fact]
    public void Last_callbacks_bring_nothing_to_life()
    {
        var parent = new SceneObject("parent");
        Witness dying = null!;
        dying = Add("a", parent, what =>
        {
            if (what != "destroyed") return;
            // Each way of waking something is tried during the last callback: the component, a new
            // child, a new component, the object and its parent. None may add a line to the list.
            dying.Enabled = false;
            dying.Enabled = true;
            Add("child", dying.SceneObject).SceneObject.Active = true;
            dying.Add<Witness>().Label = "late comer";
            dying.SceneObject.Active = false;
            dying.SceneObject.Active = true;
            parent.Active = false;
            parent.Active = true;
        });
        dying.SceneObject.Active = true;
        GameWorld.RunFrames(1);
        Witness.Take();
        dying.SceneObject.DestroyNow();
        GameWorld.RunFrames(2);
        Assert.Equal("a disabled, a destroyed", Witness.Take());
    }

    [Fact]
    public void A_component_that_removes_itself_loses_no_neighbour_a_callback()
    {
        var o = new SceneObject { Active = false };
        foreach (var label in "abcd")
        {
            var witness = o.Add<Witness>();
            witness.Label = $"{label}";
            witness.Act = what =>
            {
                // The switch binds tighter than ==, so the callback's name is compared with the
                // word chosen for this label. Here a goes in "created", b in "disabled" and c in
                // "destroyed"; d stays.
                if (what == witness.Label switch { "a" => "created", "b" => "disabled", "c" => "destroyed", _ => "" }) witness.DestroyNow();
            };
        }
        o.Active = true;
        // Showing finishes one component before the next. As a was never enabled, it is destroyed
        // without a "disabled".
        Assert.Equal("a created, a destroyed, b created, b enabled, c created, c enabled, d created, d enabled", Witness.Take());
        o.DestroyNow();
        // Destroying an object disables all its components first and then destroys them. b removes
        // itself during the first round, so its "destroyed" comes early and is not repeated, and c
        // is not destroyed twice.
        Assert.Equal("b disabled, b destroyed, c disabled, d disabled, c destroyed, d destroyed", Witness.Take());
    }

    [Fact]
    public void Nobody_gets_a_frame_before_the_start()
    {
        Time.FrameCap = 1000;
        Witness late = null!;
        var first = Add("a", act: what =>
        {
            if (what == "start") late.SceneObject.Active = true;
        });
        late = Add("b");
        late.SceneObject.Active = true;
        // b has now been created and enabled but hidden again before any frame, so it still lacks
        // its start.
        late.SceneObject.Active = false;
        first.SceneObject.Active = true;
        Witness.Take();
        GameWorld.RunFrames(1);
        // b wakes during the start of a, too late to start before this frame pass. It is left out
        // of that pass, starts after it and joins the late pass.
        Assert.Equal("a start, b enabled, a frame, b start, b late, a late", Witness.Take());
    }

    [Fact]
    public void What_is_being_destroyed_takes_its_whole_tree_along()
    {
        var pool = new SceneObject("pool");
        Witness child = null!;
        SceneObject? born = null;
        var parent = Add("parent", act: what =>
        {
            if (what != "destroyed") return;
            // The child is already doomed with its parent: moving it to the pool must not rescue
            // it, and an object born below it dies as well.
            child.SceneObject.SetParent(pool);
            born = new SceneObject("born", child.SceneObject);
        });
        child = Add("child", parent.SceneObject);
        parent.SceneObject.Active = true;
        parent.SceneObject.DestroyNow();
        // Reordering a dead child must not bring it back into a list of children.
        child.Transform.MoveToLast();
        Assert.Empty(pool.Transform.Children);
        Assert.False(born.IsAlive());
        Assert.Null(Scenes.FindObject("parent"));
        // A destroyed object is refused as a parent, so the pool stays a root.
        pool.SetParent(parent.SceneObject);
        Assert.Null(pool.Parent);
    }

    [Fact]
    public void Hiding_a_child_while_its_parent_is_created_keeps_the_child_waiting()
    {
        Witness child = null!;
        var parent = Add("p", act: what =>
        {
            // The child was due to be created right after its parent, so whether it is shown must
            // be looked at again once the parent's callback has run.
            if (what == "created") child.SceneObject.Active = false;
        });
        child = Add("c", parent.SceneObject);
        child.SceneObject.Active = true;
        parent.SceneObject.Active = true;
        Assert.Equal("p created, p enabled", Witness.Take());
    }

    [Fact]
    public void A_failing_callback_is_logged_and_stops_nothing_else()
    {
        Time.FrameCap = 1000;
        Add("bad", act: _ => throw new InvalidOperationException("on purpose")).SceneObject.Active = true;
        Add("good").SceneObject.Active = true;
        Witness.Take();
        GameWorld.RunFrames(2);
        // Witness notes a callback before running its act, so the throwing ones are listed too. A
        // failure does not disable the component: "bad" is called again in the second frame.
        Assert.Equal("bad start, good start, bad frame, good frame, bad late, good late, bad frame, good frame, bad late, good late", Witness.Take());
        Assert.All(GameWorld.TakeErrors(), text => Assert.Contains("on purpose", text));
    }

    [Fact]
    public void A_copy_has_the_tree_the_values_and_references_into_itself()
    {
        // Nothing in a template gets callbacks, as the empty list after one frame shows; only its
        // copies come to life.
        var template = SceneObject.NewTemplate("crate");
        var lid = new SceneObject("lid", template);
        lid.Transform.LocalPosition = new(0, 1, 0);
        var outside = new SceneObject("outside");
        var witness = template.Add<Witness>();
        (witness.Label, witness.Number, witness.Friend) = ("t", 7, lid);
        // One reference points into the tree and one out of it. In a copy the first must lead to
        // the copy's own lid, while the second still leads to the same outside object.
        witness.Friends = [lid.Add<Witness>(), outside.Transform];
        GameWorld.RunFrames(1);
        Assert.Equal("", Witness.Take());

        var copy = template.Instantiate();
        var twin = copy.Get<Witness>()!;
        Assert.Equal("t created, t enabled, w created, w enabled", Witness.Take());
        Assert.Equal(7, twin.Number);
        // The dictionary is copied too; if it were shared, a change in one copy would show in the
        // other.
        Assert.NotSame(template.Get<Witness>()!.Own, twin.Own);
        Assert.Same(copy.Find("lid"), twin.Friend);
        Assert.NotSame(lid, twin.Friend);
        Assert.Same(copy.Find("lid")!.Get<Witness>(), twin.Friends![0]);
        Assert.Same(outside.Transform, twin.Friends[1]);
        Assert.Equal(new(0, 1, 0), copy.Find("lid")!.Transform.LocalPosition);
    }

    [Fact]
    public void Closing_a_scene_destroys_its_objects_but_keeps_what_stays()
    {
        var scene = Scenes.New("map");
        // New objects go into the active scene, so this must come before the two are added.
        Scenes.Active = scene;
        var gone = Add("gone");
        var kept = Add("kept");
        gone.SceneObject.Active = kept.SceneObject.Active = true;
        kept.SceneObject.KeepAcrossScenes();
        Witness.Take();
        Scenes.Close(scene);
        Assert.Equal("gone disabled, gone destroyed", Witness.Take());
        Assert.Null(Scenes.FindObject("gone"));
        Assert.Same(kept.SceneObject, Scenes.FindObject("kept"));
    }

    [Fact]
    public void An_object_may_close_its_scene_with_its_last_callback()
    {
        var scene = Scenes.Active = Scenes.New("map");
        Add("neighbour").SceneObject.Active = true;
        var door = Add("door", act: what =>
        {
            // Closes the scene while one of its objects is halfway through being destroyed. The
            // door must not be called again, and the neighbour still gets both last callbacks.
            if (what == "destroyed") Scenes.Close(scene);
        });
        door.SceneObject.Active = true;
        Witness.Take();
        door.SceneObject.DestroyNow();
        Assert.Equal("door disabled, door destroyed, neighbour disabled, neighbour destroyed", Witness.Take());
        Assert.Empty(scene.Roots);
    }
}
