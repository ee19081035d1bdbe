namespace Tavrin.Services;

/// <summary>
/// For silence and waiting. It only runs forward, and only while the services do: neither a clock that is set nor a machine
/// that has slept makes anybody look silent.
/// </summary>
sealed class ServiceClock(TimeProvider system)
{
    /// <summary>More between two ticks was no waiting: nobody could have been heard.</summary>
    static readonly TimeSpan longestStep = TimeSpan.FromSeconds(2);

    long lastTick = system.GetTimestamp();

    /// <summary>Since the services began.</summary>
    public TimeSpan Now { get; private set; }

    public void Tick()
    {
        var tick = system.GetTimestamp();
        var step = system.GetElapsedTime(lastTick, tick);
        Now += step < longestStep ? step : longestStep;
        lastTick = tick;
    }
}
