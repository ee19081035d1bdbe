using Tavrin.App;

namespace Tavrin.Battle.Tests;

/// <summary>Notes events in the order in which they are fired, each as its name and its arguments: "STATEVIEW_COUNTDOWN 3".</summary>
public sealed class EventTrace
{
    public List<string> Lines { get; } = [];

    public EventTrace Of(params EventName[] names)
    {
        foreach (var name in names) EventCenter.register(name, () => Lines.Add(name.Text));
        return this;
    }

    public EventTrace Of<T>(EventName<T> name, Func<T, object?>? describe = null)
    {
        EventCenter.register(name, argument => Lines.Add($"{name.Text} {(describe == null ? argument : describe(argument))}"));
        return this;
    }

    public EventTrace Of<T1, T2>(EventName<T1, T2> name)
    {
        EventCenter.register(name, (first, second) => Lines.Add($"{name.Text} {first} {second}"));
        return this;
    }

    /// <summary>What was fired since the last call.</summary>
    public string[] Take()
    {
        string[] taken = [.. Lines];
        Lines.Clear();
        return taken;
    }
}
