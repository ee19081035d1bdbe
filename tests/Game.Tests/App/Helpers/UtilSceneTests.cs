/*
 * Checks the scene side of Util: finding, adding and destroying children, resolving components by
 * name, copying colliders, switching scenes and resetting effects. The tests share a tree built
 * afresh for each of them, in which two objects have the same name at different depths. Calls that
 * fail softly log an error, which a test collects with GameWorld.TakeErrors, either to count it or
 * just to clear it.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class UtilSceneTests
{
    readonly SceneObject root = new("root") { Layer = ELayer.Goods };
    readonly SceneObject grandchild, child;

    /// <summary>
    /// Both are named X: one lies under A, the other directly under the root and inactive. A comes
    /// first among the root's children, so a depth-first search meets the deeper X before the
    /// shallower one.
    /// </summary>
    public UtilSceneTests()
    {
        grandchild = new SceneObject("X", new SceneObject("A", root));
        child = new SceneObject("X", root) { Active = false };
    }

    [Fact]
    public void Children_are_found_by_path_and_name()
    {
        Assert.Same(grandchild.Transform, Util.FindChildRecursion(root.Transform, "X"));
        Assert.Equal([grandchild.Transform, child.Transform], Util.FindChildsRecursion(root.Transform, "X"));
        // The search looks only below its starting point, so the root's own name is not found.
        Assert.Null(Util.FindChildRecursion(root.Transform, "root"));
        Assert.Same(grandchild, Util.FindChild(root, "A/X"));
        Assert.Null(Util.FindChild(null, "A/X"));
        // Exactly one error was logged in the whole test, and it names the path: the search
        // without a parent reported it.
        Assert.Contains("A/X", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void New_children_stand_where_their_parent_does()
    {
        root.Transform.Position = Vector3.One;
        var template = SceneObject.NewTemplate("template");
        // The template gets a place, rotation and scale of its own, to show that a parent
        // overrides them: both children below end at local rotation identity and scale one,
        // exactly where the parent stands.
        template.Transform.SetLocal(Vector3.One, Maths.Euler(1, 2, 3), new(2, 2, 2));

        foreach (var added in new[] { Util.AddChild(root), Util.AddChild(root, template) })
        {
            Assert.Equal((root, ELayer.Goods, Vector3.One), (added.Parent, added.Layer, added.Transform.Position));
            Assert.Equal((Quaternion.Identity, Vector3.One), (added.Transform.LocalRotation, added.Transform.LocalScale));
        }
        // Without a parent the template's own position is kept.
        Assert.Equal((null, Vector3.One), (Util.AddChild(null, template).Parent, Util.AddChild(null, template).Transform.Position));

        Util.SetTransformChildLayer(root.Transform, "UI");
        // The root keeps its layer; everything below it changes, at any depth and even when
        // inactive.
        Assert.Equal((ELayer.Goods, ELayer.UI, ELayer.UI), (root.Layer, grandchild.Layer, child.Layer));

        Util.DestroyObjAllChild(root.Transform);
        GameWorld.RunFrames(1);
        Assert.Equal(0, root.Transform.ChildCount);
    }

    [Fact]
    public void Components_are_added_by_name()
    {
        // A short name finds engine and game types alike, the UI lookup takes the full name, and
        // the lookup in the game's assembly doesn't know the engine's Button.
        Assert.Equal(typeof(Button), Util.GetTypeFromAssembly("Button"));
        Assert.Equal(typeof(Button), Util.GetTypeFromAssemblyEngineUI("Tavrin.Engine.Button"));
        Assert.Equal(typeof(TimerManager), Util.GetTypeFromAssembly("TimerManager"));
        Assert.Null(Util.GetTypeFromAssemblyGame("Button"));

        var box = Util.AddMissingComponent(root, "BoxCollider");
        Assert.Same(box, Util.AddMissingComponent(root, "BoxCollider"));
        Assert.NotSame(box, Util.AddComponent(root, "BoxCollider"));
        // A base type's name matches too, and gives the first of the two boxes now on the root.
        Assert.Same(box, Util.GetChildComponent(root, "", "Collider"));
        Assert.Null(Util.GetChildComponent(root, "nowhere", "Collider"));
        Assert.Throws<ArgumentException>(() => Util.AddComponent(root, "Nothing"));
        // An unknown name throws from AddComponent but gives null here. Only one error is logged
        // in the whole test.
        Assert.Null(Util.AddMissingComponent(root, "Nothing"));
        Assert.Single(GameWorld.TakeErrors());
    }

    [Fact]
    public void A_copied_collider_has_the_same_shape()
    {
        child.Tag = ETag.Metal;
        Util.AddBoxCollider(child, Vector3.One, new(2), isTrigger: true);
        // A second box with other values, to show that the copy takes the first one.
        Util.AddBoxCollider(child, Vector3.Zero, new(5), isTrigger: false);
        // With copyTriggerValue set, the source's own value (true) wins and triggerValue is
        // ignored. The tag is copied, while keepLayer leaves the root on Goods.
        Util.CopyCollider(child, root, keepLayer: true, copyTriggerValue: true, triggerValue: false);
        var box = root.Get<BoxCollider>()!;
        Assert.Equal((Vector3.One, new Vector3(2), true), (box.Center, box.Size, box.IsTrigger));
        Assert.Equal((ETag.Metal, ELayer.Goods), (root.Tag, root.Layer));

        var capsule = grandchild.Add<CapsuleCollider>();
        (capsule.Radius, capsule.Height, capsule.Axis) = (1, 4, EAxis.X);
        Util.CopyCollider(grandchild, child.Parent!.Find("A")!, keepLayer: false, copyTriggerValue: false, triggerValue: true);
        var copy = root.Find("A")!.Get<CapsuleCollider>()!;
        // Radius and height are copied but the axis is not: X in the source, Y in the copy. With
        // copyTriggerValue off, the trigger value comes from the argument.
        Assert.Equal((1, 4, EAxis.Y, true), (copy.Radius, copy.Height, copy.Axis, copy.IsTrigger));
    }

    [Fact]
    public void Scenes_come_and_go()
    {
        Scenes.New("Island");
        // An unknown scene must not throw, nor keep the next call from working.
        Util.ChangeActiveScene("nowhere");
        Util.ChangeActiveScene("Island");
        Assert.Equal("Island", Scenes.Active.Name);

        var calls = 0;
        Util.LoadSceneTemp("nowhere", isSingle: true, () => calls++);
        Util.UnLoadSceneTemp("Island", () => calls++);
        GameWorld.RunFrames(3);
        // Both callbacks have run, so a load that finds no scene still reports its end to the
        // caller.
        Assert.Equal(2, calls);
        Assert.Null(Scenes.Find("Island"));
        GameWorld.TakeErrors();
    }

    [Fact]
    public void An_effect_stands_still_at_its_beginning()
    {
        var animator = root.Add<Animator>();
        Util.ResetEffectAnimation(animator);
        Assert.False(animator.Enabled);
        // No frame runs after this call, so a callback here would mean that the end was reported
        // before the animation had played.
        Util.PlayAndDisableAnim(animator, () => Assert.Fail("It has not played yet."));
        Assert.True(animator.Enabled);
        Util.ResetEffectAnimation(null);
    }
}
