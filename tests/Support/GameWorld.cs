using Tavrin.Engine;

namespace Tavrin.Tests;

/// <summary>The real engine without a window, on a clock that the test drives. Each test starts from nothing.</summary>
public static class GameWorld
{
    static readonly List<string> errors = [];

    /// <summary>Runs frames at the frame cap until the seconds are over.</summary>
    public static void Run(double seconds)
    {
        var frames = (int)Math.Round(seconds * Time.FrameCap);
        RunFrames(frames);
    }

    public static void RunFrames(int count)
    {
        for (var i = 0; i < count; i++) FrameLoop.RunFrame(1.0 / Time.FrameCap);
    }

    /// <summary>What was logged as an error since the last call. Errors that nobody takes fail the test.</summary>
    public static List<string> TakeErrors()
    {
        lock (errors)
        {
            var taken = errors.ToList();
            errors.Clear();
            return taken;
        }
    }

    internal static void Begin()
    {
        Folders.Data = Path.Combine(Path.GetTempPath(), $"tavrin-tests-{Environment.ProcessId}");
        Statics.Reset();
        // Files take real time, and the test's clock runs on meanwhile.
        Assets.LoadsInBackground = false;
        TakeErrors();
        EngineLog.Written += (level, text, _) =>
        {
            if (level != ELogLevel.Error) return;
            lock (errors) errors.Add(text);
        };
    }

    internal static void End()
    {
        if (Directory.Exists(Folders.Data)) Directory.Delete(Folders.Data, recursive: true);
        var left = TakeErrors();
        if (left.Count > 0) Assert.Fail("The test left errors in the log:\n" + string.Join("\n", left));
    }
}
