using Tavrin.Engine;

namespace Tavrin.Tests;

/// <summary>The real engine without a window, on a clock that the test drives. Each test starts from nothing.</summary>
public static class GameWorld
{
    static readonly string content = Folders.Content;
    static readonly List<string> errors = [];
    static string temporary = "";
    static int number;
    static bool listens = true;

    /// <summary>Runs frames at the frame cap until the seconds are over.</summary>
    public static void Run(double seconds)
    {
        var frames = (int)Math.Round(seconds * Time.FrameCap);
        RunFrames(frames);
    }

    public static void RunFrames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            FrameLoop.RunFrame(1.0 / Time.FrameCap);
            ScreenNotes.AfterFrame();
        }
    }

    /// <summary>Runs frames until something is done that takes real time: another thread, a file, a socket.</summary>
    public static void RunUntil(Func<bool> isDone, string what = "the end")
    {
        ScreenNotes.UseRealTime();
        var start = Environment.TickCount64;
        do
        {
            Assert.True(Environment.TickCount64 - start < 180_000, $"Waited in vain for {what}.");
            Thread.Yield();
            RunFrames(1);
        }
        while (!isDone());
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

    /// <summary>As after a new start of the program: only the files in <see cref="Folders.Data"/> are still there.</summary>
    public static void Restart()
    {
        // First, since what ends below may load something, and whoever loads remembers the folder.
        Folders.Content = content;
        Statics.Reset();
        Randoms.Seed(1);
        // Files take real time, and the test's clock runs on meanwhile.
        Assets.LoadsInBackground = false;
        EngineLog.Written += Listen;
    }

    internal static void Begin()
    {
        // Whoever uses the log first is the last to forget it, so this hears of failures while all others clear their state.
        EngineLog.Written += Listen;
        temporary = Directory.CreateTempSubdirectory("tavrin-tests-").FullName;
        // Programs that a test starts leave their files here too.
        Environment.SetEnvironmentVariable("TMPDIR", temporary);
        Folders.Data = Path.Combine(temporary, "0");
        Restart();
    }

    /// <summary>Begins the next test's world, and fails the last one if it has left errors.</summary>
    internal static void Renew()
    {
        var last = Folders.Data;
        Folders.Data = Path.Combine(temporary, $"{++number}");
        Restart();
        Delete(last);
        var left = TakeErrors();
        if (left.Count > 0) Assert.Fail("The test left errors in the log:\n" + string.Join("\n", left));
    }

    /// <summary>What only an onlooker provokes is no error of the test: texts that nobody draws, for one, lack their tables.</summary>
    internal static void WithoutListening(Action look)
    {
        var before = listens;
        listens = false;
        look();
        listens = before;
    }

    internal static void End() => Delete(temporary);

    static void Delete(string folder)
    {
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (IOException)
        {
            // A thread of the test is still writing there. The whole folder goes at the end.
        }
    }

    static void Listen(ELogLevel level, string text, object? context)
    {
        if (level != ELogLevel.Error || !listens) return;
        lock (errors) errors.Add(text);
    }
}
