using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>Runs the frames of every role: steps, frame callbacks, routines, animation, late callbacks, in this order.</summary>
public static partial class FrameLoop
{
    const double LongestFrame = 0.25;
    /// <summary>In frames of the cap.</summary>
    const double CoarsestFastFrame = 2;

    /// <summary>Begins the frame: input and network receive.</summary>
    public static readonly FramePhase Receive = new();
    /// <summary>After the late callbacks: network send, drawing and sound.</summary>
    public static readonly FramePhase Send = new();

    static double unstepped;

    static FrameLoop() => Statics.OnReset(() =>
    {
        unstepped = 0;
        IsQuitting = false;
        ExitCode = 0;
        Speed = 1;
        Pace = null;
    });

    /// <summary>True from the moment the program was asked to end.</summary>
    public static bool IsQuitting { get; private set; }

    /// <summary>What the process is to end with.</summary>
    public static int ExitCode { get; private set; }

    /// <summary>So many seconds pass in the game in each real one, in so many times the frames.</summary>
    public static double Speed { get; set; } = 1;

    /// <summary>For a fast run of several programs; null for one that minds its own clock.</summary>
    public static CommonPace? Pace { get; set; }

    /// <summary>Ends <see cref="Run"/> after the current frame.</summary>
    public static void Quit() => IsQuitting = true;

    /// <summary>The same, for a program that has failed.</summary>
    public static void Quit(int exitCode)
    {
        ExitCode = exitCode;
        Quit();
    }

    /// <summary>Runs frames in real time under the frame cap until somebody quits.</summary>
    public static void Run()
    {
        if (OperatingSystem.IsWindows()) _ = timeBeginPeriod(1);
        var clock = Stopwatch.StartNew();
        var (last, due) = (0.0, 0.0);
        while (!IsQuitting)
        {
            var now = clock.Elapsed.TotalSeconds;
            // Whoever answers a request does so in real time.
            var elapsed = (now - last) * (WebRequest.IsAnyUnderWay ? Math.Min(1, Speed) : Speed);
            // A fast run that the machine cannot keep up with gets slower, not coarser.
            if (Speed > 1) elapsed = Math.Min(elapsed, CoarsestFastFrame / Time.FrameCap);
            RunFrame(elapsed);
            last = now;
            Pace?.Keep(elapsed);
            // Counted from when the last frame was due, not from when it came, so that the rate is kept.
            due = Math.Max(due + 1.0 / Time.FrameCap / Speed, clock.Elapsed.TotalSeconds);
            Sleep(clock, due);
        }
        Pace?.Leave();
        Application.Quit();
        DeviceStore.Finish();
    }

    /// <summary>One frame that began <paramref name="elapsed"/> real seconds after the one before.</summary>
    public static void RunFrame(double elapsed)
    {
        elapsed = Math.Min(elapsed, Math.Max(LongestFrame, 1.0 / Time.FrameCap));
        Time.Frame++;
        Time.Real += elapsed;
        Time.RealDelta = (float)elapsed;
        var delta = elapsed * Time.Scale;
        Time.Now += delta;
        Time.Delta = (float)delta;

        MainThread.Run();
        Receive.Run();
        Input.Update();
        Pointers.Update();
        RunSteps(delta);
        Callbacks.RunFrames();
        Routines.Run(atFrameEnd: false);
        Tweens.Update();
        Animators.Update();
        AimIk.UpdateAll();
        Callbacks.RunLateFrames();
        Canvas.BeforeDrawing.Invoke();
        Canvases.Update();
        Send.Run();
        Routines.Run(atFrameEnd: true);
        Lifecycle.EndFrame();
        DeviceStore.Save();
    }

    static void RunSteps(double delta)
    {
        unstepped += delta;
        // A hair of tolerance, so that frames of exactly one step make one step each.
        const double due = Time.FixedDelta - 1e-6;
        if (unstepped >= due) Bodies.Return();
        while (unstepped >= due)
        {
            unstepped -= Time.FixedDelta;
            Time.Delta = Time.FixedDelta;
            Callbacks.RunSteps();
            Physics.Step();
        }
        Time.Delta = (float)delta;
        Bodies.ShowBetween((float)(unstepped / Time.FixedDelta));
    }

    /// <summary>Sleeps in whole milliseconds, so it may wake up to one too late. It never spins: idle servers share a machine.</summary>
    static void Sleep(Stopwatch clock, double until)
    {
        while (!IsQuitting && until - clock.Elapsed.TotalSeconds is > 0 and var left)
            Thread.Sleep((int)Math.Ceiling(Math.Min(left, 0.1) * 1000));
    }

    /// <summary>Has Windows wake sleepers by the millisecond, not 64 times a second. It holds until the program ends.</summary>
    [LibraryImport("winmm")]
    private static partial int timeBeginPeriod(uint milliseconds);
}
