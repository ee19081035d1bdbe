namespace Tavrin.Engine;

/// <summary>Whoever keeps static state says here how to clear it, so that each test starts from nothing.</summary>
public static class Statics
{
    static readonly List<Action> resets = [];

    /// <summary>Another number after each reset, by which work in the background sees that whoever asked for it is gone.</summary>
    public static int World { get; private set; }

    /// <summary>Registered once, in the static constructor of the class that keeps the state.</summary>
    public static void OnReset(Action clear)
    {
        lock (resets) resets.Add(clear);
    }

    /// <summary>Clears everything, the latest registration first.</summary>
    public static void Reset()
    {
        // Twice: what ends in the first round, as a battle does, still uses others that were cleared before it.
        ClearAll();
        ClearAll();
        World++;
    }

    static void ClearAll()
    {
        Action[] all;
        lock (resets) all = [.. resets];
        for (var i = all.Length - 1; i >= 0; i--) Guard.Run(all[i]);
    }
}
