/*
 * Checks helpers that act on a small tree of scene objects: setting layers, building layer masks,
 * switching and moving objects, walking the tree, and adding or removing components. xUnit builds
 * a new instance for each test, so every test starts from the tree made in the constructor and may
 * destroy or rearrange it freely. Where a removal is checked through IsDestroyed, a frame is run
 * between the call and the check.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class SceneHelperTests
{
    readonly SceneObject root = new("root");
    readonly SceneObject shown, hidden, below;

    /// <summary>
    /// The tree is root with the children shown and hidden, and below under shown. Only below and
    /// hidden carry a renderer, and only hidden is inactive, so each layer call can be told apart
    /// by which of the four it changes.
    /// </summary>
    public SceneHelperTests()
    {
        shown = new SceneObject("shown", root);
        below = new SceneObject("below", shown);
        below.Add<MeshRenderer>();
        hidden = new SceneObject("hidden", root) { Active = false };
        hidden.Add<MeshRenderer>();
    }

    [Fact]
    public void Layers_are_set_on_what_is_shown_or_drawn()
    {
        // Without recursion not even the root changes. The render variant then reaches below
        // alone, the one active object with a renderer, and the recursive call takes all but the
        // inactive one.
        LayerHelper.SetObjLayer(root, ELayer.Goods, recursive: false);
        Assert.Equal("Default Default Default Default", Layers());
        LayerHelper.SetObjRenderLayer(root, ELayer.UI);
        Assert.Equal("Default Default UI Default", Layers());
        LayerHelper.SetObjLayer(root, ELayer.Goods, recursive: true);
        Assert.Equal("Goods Goods Goods Default", Layers());

        string Layers() => $"{root.Layer} {shown.Layer} {below.Layer} {hidden.Layer}";
    }

    [Fact]
    public void Masks_hold_their_layers()
    {
        Assert.Equal(0x10, LayerHelper.GetLayerMask(ELayer.Water));
        // A mask has one bit for each layer number: 0x200001 is bits 0 and 21, and 0x200011 adds
        // bit 4, the one for Water above.
        Assert.Equal(0x200001, LayerHelper.GetEnviromentLayerMask());
        Assert.Equal(0x200011, LayerHelper.GetGoodsGroundLayerMask());
        Assert.Equal(0x21E001, LayerHelper.GetAutoAimLayerMask());
        Assert.Equal(0x218215, LayerHelper.GetHitLayerMask());
        Assert.Equal(0x21A215, LayerHelper.GetBombLayerMask());
        Assert.Equal(0x20E011, LayerHelper.GetAirshipCheckLayerMask());
        Assert.Equal(0, LayerHelper.GetLayerMask(null));
        // The value 3 adds no bit: the result is 1, not 9.
        Assert.Equal(1, LayerHelper.GetLayerMask([ELayer.Default, (ELayer)3]));
    }

    [Fact]
    public void Missing_and_destroyed_objects_are_left_alone()
    {
        shown.DestroyNow();
        shown.SafeSetActive(false);
        ((Component?)null).SafeSetActive(true);
        shown.SwitchShadow(false);
        Assert.True(shown.SafeGameObjIsNull());
        // Active is still true because the switch-off above came after the destruction and was
        // ignored.
        Assert.True(shown.Active);
    }

    [Fact]
    public void Children_move_and_are_copied_with_their_local_places()
    {
        var target = new SceneObject("target");
        target.Transform.Position = new(5, 5, 5);
        shown.Transform.SetLocal(new(1, 2, 3), Maths.Euler(0, 90, 0), new(2, 1, 1));

        // The copy has to come first, since moving empties the root. That also gives the order
        // below: two copies, then the two originals.
        root.CopyChildTo(target);
        root.MoveChildTo(target);

        Assert.Equal(0, root.Transform.ChildCount);
        Assert.Equal(["shown", "hidden", "shown", "hidden"], target.Transform.Children.Select(child => child.Name));
        // Child 0 is the copy and shown the original. The target stands at (5, 5, 5), so keeping
        // world places instead of local ones would fail here.
        Assert.All([target.Transform.GetChild(0), shown.Transform], child =>
            Assert.Equal((new Vector3(1, 2, 3), new Vector3(2, 1, 1)), (child.LocalPosition, child.LocalScale)));
    }

    [Fact]
    public void A_walk_skips_what_lies_below_a_refused_object()
    {
        var visited = new List<string>();
        root.Traverse(o =>
        {
            visited.Add(o.Name);
            // Returning false cuts off what lies below shown but not its siblings, and the
            // inactive hidden is visited too.
            return o != shown;
        });
        Assert.Equal(["root", "shown", "hidden"], visited);
    }

    [Fact]
    public void Components_are_removed_one_by_one_or_all_together()
    {
        var first = root.Add<BoxCollider>();
        var second = root.Add<BoxCollider>();
        var third = shown.Add<BoxCollider>();

        root.RemoveComponent<BoxCollider>();
        GameWorld.RunFrames(1);
        Assert.Equal((true, false), (first.IsDestroyed, second.IsDestroyed));
        Assert.Same(second, root.AddMissComponent<BoxCollider>());

        // The base type matches the remaining box, but only on the root itself: the one on shown
        // survives.
        root.RemoveComponents<Collider>();
        GameWorld.RunFrames(1);
        Assert.Equal((true, false), (second.IsDestroyed, third.IsDestroyed));
    }
}
