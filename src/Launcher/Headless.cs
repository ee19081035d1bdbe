using Tavrin.Engine;

namespace Tavrin.Launcher;

/// <summary>Runs the engine without a window.</summary>
static class Headless
{
    public static void Run(double? quitAfter)
    {
        FrameLoop.Receive.Add(() =>
        {
            if (Time.Real >= quitAfter) FrameLoop.Quit();
        });
        FrameLoop.Run();
    }
}
