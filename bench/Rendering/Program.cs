using System.Diagnostics;
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Sample;

// What joining equal meshes saves against one draw call each, and what a steady frame allocates.
// xvfb-run -a artifacts/bin/Rendering.Bench/release/Tavrin.Rendering.Bench
const int copies = 20_000, frames = 60;

return DesktopHost.Run(new DesktopOptions { Width = 64, Height = 64 }, "Bench", host =>
{
    SampleScene.Build();
    // Until the smoke is at its full height.
    var (time, bytes) = Measure(warmUp: 400);
    Console.WriteLine($"sample scene: {host.Counts.Calls} draw calls, {host.Counts.Triangles} triangles, {time:0.00} ms and {bytes} bytes a frame");
    Scenes.Close(Scenes.Active);

    Quality.Select(0);
    var crate = new MeshBuilder { Color = Palette.Of("wood") }.Box(Vector3.One).ToMesh();
    Compare("crates", crate, host);
    // Without a graphics card the crates' corners take most of the time. One triangle each shows what the calls cost.
    var triangle = new Mesh { Vertices = [new(0, 0, 0), new(0, 1, 0), new(1, 0, 0)], Triangles = [0, 1, 2] };
    triangle.RecalculateBounds();
    Compare("triangles", triangle, host);
    FrameLoop.Quit();
});

static void Compare(string name, Mesh mesh, DesktopHost host)
{
    new SceneObject("camera").Add<Camera>().Clear = EClear.Color;
    var material = new Material(Shaders.Solid);
    var renderers = new MeshRenderer[copies];
    for (var i = 0; i < copies; i++)
    {
        renderers[i] = new SceneObject(name).Add<MeshRenderer>();
        renderers[i].Transform.Position = new Vector3(i % 200 - 100, i / 200 - 50, 180);
        (renderers[i].Mesh, renderers[i].SharedMaterial) = (mesh, material);
    }
    var (joined, _) = Measure(warmUp: 20);
    var joinedCalls = host.Counts.Calls;
    // Values of its own keep a renderer from being joined with others.
    foreach (var renderer in renderers)
    {
        renderer.Overrides = new ShaderValues();
        renderer.Overrides.SetColor("_Color", Color.White);
    }
    var (single, _) = Measure(warmUp: 20);
    Console.WriteLine($"{copies} {name}: {joined:0.00} ms in {joinedCalls} draw call(s), {single:0.00} ms in {host.Counts.Calls}: {single / joined:0.0} times faster joined");
    Scenes.Close(Scenes.Active);
}

// The quickest frame, since whatever else the machine does only slows frames down, and what half of them allocate at most.
static (double Milliseconds, long Bytes) Measure(int warmUp)
{
    for (var i = 0; i < warmUp; i++) FrameLoop.RunFrame(1 / 60.0);
    var (times, bytes) = (new double[frames], new long[frames]);
    for (var i = 0; i < frames; i++)
    {
        var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        FrameLoop.RunFrame(1 / 60.0);
        (times[i], bytes[i]) = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - before);
    }
    Array.Sort(times);
    Array.Sort(bytes);
    return (times[0], bytes[frames / 2]);
}
