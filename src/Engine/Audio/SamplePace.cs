using System.Diagnostics;

namespace Tavrin.Engine;

/// <summary>Keeps a file to the speed of a sound device.</summary>
sealed class SamplePace
{
    readonly Stopwatch clock = Stopwatch.StartNew();
    long passed;

    /// <summary>Sleeps until so many more samples have had their time.</summary>
    public void WaitFor(int samples)
    {
        passed += samples;
        var milliseconds = passed * 1000 / SoundMixer.Rate - clock.ElapsedMilliseconds;
        if (milliseconds > 0) Thread.Sleep((int)milliseconds);
    }
}
