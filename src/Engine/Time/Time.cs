namespace Tavrin.Engine;

/// <summary>The clocks of the running frame. Only <see cref="FrameLoop"/> moves them.</summary>
public static class Time
{
    /// <summary>Length of a fixed step, on every role.</summary>
    public const float FixedDelta = 0.02f;

    static Time() => Statics.OnReset(Reset);

    /// <summary>Scaled seconds since the last frame; the length of the step inside <c>OnFixedStep</c>.</summary>
    public static float Delta { get; internal set; }

    /// <summary>The same without the time scale.</summary>
    public static float RealDelta { get; internal set; }

    /// <summary>Scaled seconds since the program started.</summary>
    public static double Now { get; internal set; }

    /// <summary>Unscaled seconds since the program started. Of a stall, only as much counts as the longest frame lasts.</summary>
    public static double Real { get; internal set; }

    /// <summary>Seconds by the clock on the wall, however the game runs: for the patience with a peer.</summary>
    public static double Wall => Environment.TickCount64 / 1000.0;

    /// <summary>The number of frames begun.</summary>
    public static int Frame { get; internal set; }

    /// <summary>How fast the scaled clock runs.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>The most frames a second. It can change at any time.</summary>
    public static int FrameCap { get; set => field = Math.Max(1, value); } = 60;

    static void Reset()
    {
        Delta = RealDelta = 0;
        Now = Real = 0;
        Frame = 0;
        Scale = 1;
        FrameCap = 60;
    }
}
