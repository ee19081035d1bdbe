using System.Numerics;
using Tavrin.Bench;

// What the HUD adds to a frame of Training on the main thread: idle, and while the crosshair moves in every frame.
const int frames = 600;

using var range = new TrainingRun();
// Until the compiler has done its best, unoptimised code allocates.
Calls.Measure(frames, TrainingRun.Run);

var hud = TrainingRun.Hud;
var dot = hud.Find("MidArea/Crosshair/Dot")!.Rect!;
var idle = Calls.Measure(frames, TrainingRun.Run);
var moving = Calls.Measure(frames, count =>
{
    for (var i = 0; i < count; i++)
    {
        dot.AnchoredPosition = new Vector2(i % 2, 0);
        TrainingRun.Run(1);
    }
});
hud.Active = false;
var without = Calls.Measure(frames, TrainingRun.Run);

Console.WriteLine($"A frame of Training without the HUD: {without.Nanoseconds / 1e6:0.000} ms, {without.Bytes:0} bytes");
TrainingRun.Report("The idle HUD", idle, without, " (goal: under 1 ms, and no bytes)");
TrainingRun.Report("A HUD that is drawn anew", moving, without);
