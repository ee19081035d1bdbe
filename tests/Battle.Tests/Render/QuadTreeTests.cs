/*
 * Checks the flat boxes of QTAABB and the QuadTree that sorts values by them. Boxes lie on the
 * ground plane and are given as x, z, width and depth. The tests go from the edge rules of single
 * boxes, through the boxes that cover a camera's view, to trees that are filled, cleared and
 * searched with different select infos, all writing into the shared list found.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Battle.Tests.Render;

public sealed class QuadTreeTests
{
    static readonly QTAABB square = new(0, 0, 10, 10);

    readonly List<int> found = [];

    [Fact]
    public void Edges_count_for_containing_but_not_for_overlapping()
    {
        // For points, the lower edges belong to the square and the upper ones do not. A box with
        // the very same edges is still contained, and one that only touches an edge does not
        // intersect.
        Assert.Equal((true, false, false), (square.Contains(0, 0), square.Contains(10, 5), square.Contains(5, 10)));
        Assert.Equal((true, false), (square.Contains(square), square.IsIntersect(new QTAABB(10, 0, 5, 5))));
        // The square ends at x 10 and the other box starts at 12, so the overlap has width 10 - 12
        // = -2. A negative size thus tells how far apart they are.
        Assert.Equal((false, new QTAABB(12, 0, -2, 5)), (square.IsIntersect(new QTAABB(12, 0, 5, 5), out var gap), gap));
        // A box with negative sizes spans x 6 to 10 and z 4 to 10. Taking in x 1 and z 5 turns it
        // into 1 to 10 by 4 to 10 with positive sizes, and the height of 99 plays no part.
        var backward = new QTAABB(10, 10, -4, -6);
        backward.Union(new Vector3(1, 99, 5));
        Assert.Equal(new QTAABB(1, 4, 9, 6), backward);
    }

    [Fact]
    public void Every_point_in_view_lies_over_a_box_of_the_camera()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        var boxes = new List<QTAABB>();
        for (var i = 0; i < 300; i++)
        {
            camera.Transform.SetPositionAndRotation(Randoms.InsideSphere() * 50, Maths.Euler(Randoms.OnSphere() * 180));
            QTAABB.GetCameraAABBs(camera, boxes, overrideFarPlane: 100);
            // Depths from 1 to 99 stay within the far plane of 100 that the boxes were made for.
            var point = camera.ViewportToWorld(new Vector3(Randoms.Value, Randoms.Value, Randoms.Range(1f, 99f)));
            Assert.Contains(boxes, box => box.Contains(point.X, point.Z));
        }
    }

    [Fact]
    public void The_leaf_after_the_limit_splits_a_branch_and_clearing_keeps_branches_for_later()
    {
        var tree = new QuadTree<int>(square, maxLeafPerBranch: 2);
        Fill();
        var ids = BranchIds();
        tree.Clear();
        tree.Select(new AABBSelectInfo<int>(square, found, 0, default, moreActually: false));
        Assert.Empty(found);
        Fill();
        // Equal ids after the second filling mean that the tree took its old branches again
        // instead of making new ones.
        Assert.Equal(ids, BranchIds());

        // The crossing leaf of the partly covered root comes first, the wholly covered quadrant last.
        tree.Select(new AABBSelectInfo<int>(new QTAABB(0, 0, 6, 5), found, 0, default, moreActually: false));
        Assert.Equal([1, 2, 0], found);
        // The search only partly covers the quadrant starting at x 5, whose leaf 2 lies at x 8.
        // Without moreActually that leaf is returned anyway, and with it each leaf's own box is
        // checked and 2 drops out.
        tree.Select(new AABBSelectInfo<int>(new QTAABB(0, 0, 6, 5), found, 0, default, moreActually: true));
        Assert.Equal([1, 0], found);
        tree.Select(new PosSelectInfo<int>(new Vector2(8.5f, 1.5f), found, float.NaN, default, moreActually: true));
        Assert.Equal([2], found);

        void Fill()
        {
            tree.Insert(0, new QTAABB(4, 1, 1, 1));
            tree.Insert(1, new QTAABB(4, 1, 2, 1));
            // Two leaves are still within the limit, so the root has not split, and a box outside
            // the tree is refused. Both parts must be false for the check to pass.
            Assert.False(tree.root.hasSplit || tree.Insert(9, new QTAABB(20, 0, 1, 1)));
            // The third leaf splits the root at x 5. Leaf 1 spans x 4 to 6, fits no quadrant and
            // stays with the root.
            tree.Insert(2, new QTAABB(8, 1, 1, 1));
            Assert.Equal(1, Assert.Single(tree.root.crossBranchesLeaves).value);
        }

        int[] BranchIds() => [.. tree.root.branches.Append(tree.root).OfType<QuadTree<int>.Branch>().Select(static branch => branch.instID).Order()];
    }

    [Fact]
    public void An_exact_selection_is_what_looking_at_every_value_gives()
    {
        var tree = new QuadTree<int>(-100, -100, 200, 200, maxLeafPerBranch: 8);
        // Centres within 98 of the middle keep the boxes, 2 wide, inside the tree's edges at 100,
        // so that none is refused.
        var boxes = Enumerable.Range(0, 2000).Select(static _ => new QTAABB(0, 0, 2, 2) { center = Randoms.InsideCircle() * 98 }).ToArray();
        for (var i = 0; i < boxes.Length; i++) tree.Insert(i, boxes[i]);
        var camera = new SceneObject("camera").Add<Camera>();
        var view = new List<QTAABB>();
        for (var yaw = 0; yaw < 360; yaw += 30)
        {
            camera.Transform.Euler = new Vector3(0, yaw, 0);
            QTAABB.GetCameraAABBs(camera, view, overrideFarPlane: 60);
            tree.Select(new MultiAABBSelectInfo<int>(view, found, 60, Vector2.Zero, moreActually: true));
            // The plain search applies both conditions to every box: it meets the view, and its
            // centre is at most 60 from the origin. The tree's result is sorted, since its order
            // follows the branches.
            Assert.Equal(Enumerable.Range(0, boxes.Length).Where(i => boxes[i].AnyIntersect(view) && boxes[i].center.Length() <= 60), found.Order());
        }
    }
}
