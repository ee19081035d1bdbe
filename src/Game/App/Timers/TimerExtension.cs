/*
 * Passes listeners on to AddEvent and hands the same timer back for the next call; a null timer is
 * skipped and stays null.
 */
namespace Tavrin.App;

/// <summary>Lets listeners be chained after <see cref="STimer.AddTimer"/>.</summary>
public static class TimerExtension
{
    public static STimer? OnComplete(this STimer? timer, TimerEndHandler completedEvent)
    {
        timer?.AddEvent(completedEvent);
        return timer;
    }

    public static STimer? OnUpdate(this STimer? timer, TimerUpdateHandler<float> updateEvent)
    {
        timer?.AddEvent(updateEvent);
        return timer;
    }
}
