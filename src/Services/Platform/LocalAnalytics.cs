using Tavrin.Social;

namespace Tavrin.Services.Platform;

/// <summary>Keeps the latest of what the game reports, and sends it nowhere.</summary>
public sealed class LocalAnalytics : IAnalyticsClass
{
    const int MostKept = 1000;

    readonly Queue<(string Name, string Properties)> calls = [];

    /// <summary>Events by their names, and changes of the player's properties by those of the calls.</summary>
    public IReadOnlyCollection<(string Name, string Properties)> Calls => calls;

    public void track(string eventName, string properties) => Keep(eventName, properties);

    public void userSet(string properties) => Keep(nameof(userSet), properties);

    public void userAdd(string properties) => Keep(nameof(userAdd), properties);

    public void userOnce(string properties) => Keep(nameof(userOnce), properties);

    void Keep(string name, string properties)
    {
        calls.Enqueue((name, properties));
        if (calls.Count > MostKept) calls.Dequeue();
    }
}
