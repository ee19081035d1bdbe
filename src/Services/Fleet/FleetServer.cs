namespace Tavrin.Services.Fleet;

/// <summary>A battle server, as its fleet knows it.</summary>
sealed class FleetServer(int slot, string key, int port, IServerProcess process, TimeSpan now)
{
    /// <summary>The states bear the names that the sidecar gives them.</summary>
    public enum EState { Scheduled, Ready, Allocated, Shutdown }

    public int Slot => slot;
    /// <summary>The secret path of its routes.</summary>
    public string Key => key;
    public int Port => port;
    public IServerProcess Process => process;
    public EState State { get; private set; }
    public TimeSpan StateSince { get; private set; } = now;
    public TimeSpan LastHeard { get; set; } = now;
    public Dictionary<string, string> Annotations { get; } = [];
    /// <summary>The round for which it is allocated.</summary>
    public string? RoundId { get; set; }
    /// <summary>Where its players find it; null until they may come.</summary>
    public int? ActivePort { get; set; }

    public void Enter(EState state, TimeSpan now)
    {
        State = state;
        StateSince = now;
        RoundId = null;
        ActivePort = null;
    }
}
