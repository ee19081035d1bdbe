using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Sample;

var arguments = args.ToList();
if (DesktopOptions.Take(arguments, out var error) is not { } options || arguments.Count > 0)
{
    Console.Error.WriteLine(error != "" ? error : $"Unknown argument '{arguments[0]}'. What there is:\n{DesktopOptions.Help}");
    return 2;
}
return DesktopHost.Run(options, "Sample", static host =>
{
    var watch = System.Diagnostics.Stopwatch.StartNew(); var n = 0;
    FrameLoop.Send.Add(() => { if (++n % 60 == 0) { Console.WriteLine($"{watch.ElapsedMilliseconds / 60f:0.0} ms a frame, cpu {System.Diagnostics.Process.GetCurrentProcess().TotalProcessorTime.TotalMilliseconds:0}, {host.Counts.Calls} calls, {host.Counts.Triangles} triangles, {GC.GetAllocatedBytesForCurrentThread()}"); watch.Restart(); } });
    Landscape.Build();
    Panels.Build();
    var camera = new SceneObject("camera") { Tag = ETag.MainCamera };
    camera.Add<Camera>();
    camera.Add<CircleCamera>();
});
