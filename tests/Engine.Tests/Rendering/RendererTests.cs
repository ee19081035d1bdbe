/*
 * Checks what renderers hand to drawing: their bounds, materials, level of detail and bones, and
 * the pool of pictures they draw into. NewBox supplies a renderer with a box of size 1 around its
 * object's origin. Errors the engine logs are read back with GameWorld.TakeErrors, so a test can
 * demand that a fault was reported just once.
 */
using System.Numerics;

namespace Tavrin.Engine.Tests;

public class RendererTests
{
    static MeshRenderer NewBox(string name = "box", SceneObject? parent = null)
    {
        var renderer = new SceneObject(name, parent).Add<MeshRenderer>();
        renderer.Mesh = new MeshBuilder().Box(Vector3.One).ToMesh();
        return renderer;
    }

    [Fact]
    public void Its_box_follows_the_object_and_its_parents()
    {
        var parent = new SceneObject("parent");
        var renderer = NewBox(parent: parent);
        Assert.Equal(new Vector3(0, 0, 0), renderer.Bounds.Center);
        parent.Transform.SetLocal(new(5, 0, 0), Quaternion.Identity, new(2));
        // Scale 2 makes the half size 1, and the parent's place shifts it to 5: from 4 to 6 along
        // x.
        Assert.Equal(new(new(4, -1, -1), new(6, 1, 1)), renderer.Bounds);
        parent.Transform.LocalPosition = Vector3.Zero;
        Assert.Equal(Vector3.Zero, renderer.Bounds.Center);
        parent.Active = false;
        // Moves a hidden parent twice, with a read between, so a box worked out at the first read
        // must be renewed after the second move.
        foreach (var x in (float[])[1, 2])
        {
            parent.Transform.LocalPosition = new(x, 0, 0);
            Assert.Equal(x, renderer.Bounds.Center.X);
        }
    }

    [Fact]
    public void Pictures_come_from_a_pool_and_go_when_nobody_takes_them()
    {
        var picture = RenderTexture.Take(64, 32);
        picture.GiveBack();
        GameWorld.RunFrames(100);
        // Width and height must both match: 32 by 64 does not get the waiting 64 by 32.
        Assert.NotSame(picture, RenderTexture.Take(32, 64));
        Assert.Same(picture, RenderTexture.Take(64, 32));
        picture.GiveBack();
        // An untaken picture outlasts 100 frames but not 200. The picture held here is compared by
        // reference, so a new one of equal size counts as another.
        GameWorld.RunFrames(200);
        RenderTexture.Take(32, 64);
        Assert.NotSame(picture, RenderTexture.Take(64, 32));
    }

    [Fact]
    public void Only_shown_and_enabled_ones_run()
    {
        var renderers = new[] { NewBox("a"), NewBox("b"), NewBox("c"), NewBox("d") };
        renderers[0].SceneObject.Active = false;
        renderers[1].Enabled = false;
        renderers[2].SceneObject.DestroyNow();
        // Being hidden, disabled or destroyed each takes a renderer out of Running, which leaves
        // only the fourth.
        Assert.Equal([renderers[3]], Renderer.Running.ToArray());
        renderers[0].SceneObject.Active = true;
        Assert.Equal(2, Renderer.Running.Length);
    }

    [Fact]
    public void A_material_is_shared_until_somebody_asks_for_an_own_one()
    {
        var shared = new Material(Shaders.Solid) { Color = Color.Black };
        var (a, b) = (NewBox(), NewBox());
        a.SharedMaterial = b.SharedMaterial = shared;
        // Reading Material gives this renderer its own copy and puts it in SharedMaterial too, so
        // the colour change does not reach b.
        a.Material.Color = Color.Magenta;
        Assert.Same(a.Material, a.SharedMaterial);
        Assert.Equal(Color.Magenta, a.SharedMaterial!.Color);
        Assert.Equal(Color.Black, b.SharedMaterial!.Color);
    }

    [Fact]
    public void A_shader_that_nobody_knows_is_none_and_is_reported_once()
    {
        Assert.Null(Shaders.Find("Zorp/Nothing"));
        Assert.NotNull(Shaders.Find("Zorp/Character/Default - Transparent"));
        var material = new Material("Zorp/Nothing");
        // An unknown shader still gives the material a usable, opaque Kind. Find and three reads
        // of Kind together leave a single error.
        Assert.Equal(EBlend.Opaque, material.Kind.Blend);
        Assert.Same(material.Kind, material.Kind);
        Assert.Contains("Zorp/Nothing", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void A_detail_group_chooses_by_the_share_of_the_picture()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        var o = new SceneObject("house");
        var (fine, coarse) = (NewBox("fine", o), NewBox("coarse", o));
        var group = o.Add<LodGroup>();
        (group.Heights, group.Size) = ([0.2f, 0.02f], 1);

        // Level -1 means that the object is too small for either mesh. The bias works against
        // distance: at 20 the coarse mesh is chosen with bias 1, the fine one with bias 5.
        foreach (var (distance, bias, level) in new[] { (2f, 1f, 0), (20f, 1f, 1), (20f, 5f, 0), (90f, 1f, -1) })
        {
            o.Transform.Position = new(0, 0, distance);
            Quality.LodBias = bias;
            LodGroup.ChooseAll(camera);
            // A renderer is beyond detail unless its own level was chosen, so at level -1 both
            // are.
            Assert.Equal((level != 0, level != 1), (fine.IsBeyondDetail, coarse.IsBeyondDetail));
        }
        // The last case left both meshes hidden, so this shows that disabling the group releases
        // them.
        group.Enabled = false;
        Assert.False(fine.IsBeyondDetail || coarse.IsBeyondDetail);
    }

    [Fact]
    public void A_skinned_mesh_finds_its_bones_by_name()
    {
        var figure = new SceneObject("figure");
        var head = new SceneObject("Head", new SceneObject("Spine", figure));
        head.Transform.LocalPosition = new(0, 1.6f, 0);
        var renderer = new SceneObject("body", figure).Add<SkinnedMeshRenderer>();
        // The one vertex hangs on bone 1, "Head". Its place is 0.2 from a head at (3, 1.6, 0),
        // hence the point (3.2, 1.6, 0) that the bounds must contain.
        renderer.Mesh = new Mesh { Vertices = [new(0.2f, 0, 0)], Bones = [1], BoneNames = ["Spine", "Head"] };
        figure.Transform.Position = new(3, 0, 0);
        Span<Matrix4x4> bones = stackalloc Matrix4x4[SkinnedMeshRenderer.MaxBones];
        Assert.Equal(2, renderer.GetBoneMatrices(bones));
        Assert.Equal(new Vector3(3, 1.6f, 0), bones[1].Translation);
        Assert.True(renderer.Bounds.Contains(new(3.2f, 1.6f, 0)));

        // Matrices follow the order of BoneNames, not of the tree. "Tail" does not exist: its slot
        // is still counted and gets the figure's place, and one error names it.
        renderer.Mesh = new Mesh { BoneNames = ["Head", "Tail", "Spine"] };
        Assert.Equal(3, renderer.GetBoneMatrices(bones));
        Assert.Equal(new Vector3(3, 1.6f, 0), bones[0].Translation);
        Assert.Equal(figure.Transform.Position, bones[1].Translation);
        Assert.Contains("'Tail'", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void The_palette_has_32_colours()
    {
        Assert.Equal(32, Palette.Colors.Count);
        Assert.Equal(Color.Of("#FFB23E"), Palette.Find("amber"));
        Assert.Null(Palette.Find("mauve"));
    }
}
