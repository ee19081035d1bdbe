/*
 * Checks how InstancingMgrCom culls many copies of one mesh and splits them into draw requests.
 * NewDrawer sets up copies along the z axis before a camera, and NoWindow.Draw runs one frame and
 * returns its requests. The device is static, so the constructor sets it for each test and Dispose
 * takes it away again.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Battle.Tests.Render;

public sealed class InstancingTests : IDisposable
{
    public InstancingTests() => Graphics.Device = new NoWindow();

    public void Dispose() => Graphics.Device = null;

    [Theory]
    [InlineData(1023, new[] { 1023 })]
    [InlineData(1024, new[] { 1023, 1 })]
    [InlineData(2500, new[] { 1023, 1023, 454 })]
    public void Copies_are_drawn_in_calls_of_at_most_1023_or_one_by_one(int copies, int[] calls)
    {
        // The extra copy at -20 lies behind the camera and must be culled, so the requests add up
        // to copies alone. For 2500 that is 1023 + 1023 + 454.
        var drawer = NewDrawer([.. Enumerable.Repeat(20f, copies), -20]);
        Assert.Equal(calls, NoWindow.Draw().Select(static request => request.Count));
        drawer.enabledGPUInstance = false;
        Assert.Equal(copies, NoWindow.Draw().Length);
    }

    [Theory]
    [InlineData(true, new[] { 99.9f, 100, 300 })]
    [InlineData(false, new[] { 99.9f })]
    public void Only_the_quadtree_stops_at_100_metres(bool bySpheres, float[] drawn)
    {
        // The flag chooses culling by spheres, which keeps all three copies. Without it the
        // quadtree drops the copies at 100 and 300 and keeps the one at 99.9.
        NewDrawer([99.9f, 100, 300]).useNewCulling = bySpheres;
        NoWindow.Draw();
        // M43 holds the z translation in System.Numerics matrices, so it tells which copies were
        // kept.
        Assert.Equal(drawn, Graphics.Matrices.ToArray().Select(static place => place.M43));
    }

    /// <summary>Copies on the z axis, and a camera at the origin that the config names.</summary>
    static InstancingMgrCom NewDrawer(float[] places)
    {
        new SceneObject("eye").Add<Camera>();
        var batch = new InstancingSingleBatchingInfos
        {
            sharedMeshObj = new MeshBuilder().Box(Vector3.One).ToMesh(),
            matrixWholeArray = Array.ConvertAll(places, static z => Matrix4x4.CreateTranslation(0, 0, z)),
        };
        // Bounds are added in the order of the matrices, so that the same index means the same
        // copy in both.
        foreach (var z in places) batch.AddBounds(Bounds.Around(new Vector3(0, 0, z), Vector3.One));
        var drawer = new SceneObject("cover").Add<InstancingMgrCom>();
        drawer.instancingCfg = new InstancingAllCfgInfo { list = [batch], camPath = "eye" };
        return drawer;
    }
}
