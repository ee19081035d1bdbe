using System.Diagnostics;
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;

// Many copies of a crate: how much joining them saves against one draw call each, and what a steady frame allocates.
// xvfb-run -a artifacts/bin/Rendering/release/Tavrin.Rendering.Bench
const int copies = 20_000, frames = 60;

return DesktopHost.Run(new DesktopOptions { Width = 64, Height = 64 }, "Bench", host =>
{
    Quality.Select(0);
    new SceneObject("camera").Add<Camera>().Clear = EClear.Color;
    var mesh = new MeshBuilder { Color = Palette.Of("wood") }.Box(Vector3.One).ToMesh();
    var material = new Material(Shaders.Solid);
    var crates = new MeshRenderer[copies];
    for (var i = 0; i < copies; i++)
    {
        crates[i] = new SceneObject("crate").Add<MeshRenderer>();
        crates[i].Transform.Position = new Vector3(i % 200 - 100, i / 200 - 50, 120);
        (crates[i].Mesh, crates[i].SharedMaterial) = (mesh, material);
    }

    var (joined, allocated) = Measure();
    Console.WriteLine($"{copies} crates: {host.Counts.Calls} draw call(s), {joined:0.00} ms a frame, {allocated} bytes allocated in {frames} frames");

    // Values of its own keep a renderer from being joined with others.
    foreach (var crate in crates)
    {
        crate.Overrides = new ShaderValues();
        crate.Overrides.SetColor("_Color", Color.White);
    }
    var (single, _) = Measure();
    Console.WriteLine($"one by one: {host.Counts.Calls} draw calls, {single:0.00} ms a frame");
    Console.WriteLine($"joined is {single / joined:0.0} times faster");
    FrameLoop.Quit();
});

static (double Milliseconds, long Bytes) Measure()
{
    for (var i = 0; i < 10; i++) FrameLoop.RunFrame(1 / 60.0);
    var times = new double[frames];
    var before = GC.GetAllocatedBytesForCurrentThread();
    for (var i = 0; i < frames; i++)
    {
        var start = Stopwatch.GetTimestamp();
        FrameLoop.RunFrame(1 / 60.0);
        times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
    var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
    Array.Sort(times);
    return (times[frames / 2], bytes);
}
