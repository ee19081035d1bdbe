namespace Tavrin.Bench;

/// <summary>About a second of a server's life, and the stage in which it ended.</summary>
sealed class Sample
{
    public EStage Stage { get; set; }
    /// <summary>Of the game.</summary>
    public double Seconds { get; set; }
    public int Clients { get; set; }
    public int Living { get; set; }
    /// <summary>The main thread's CPU time in each tick.</summary>
    public List<float> TickMilliseconds { get; set; } = [];
    /// <summary>The CPU time of all threads.</summary>
    public double ProcessSeconds { get; set; }
    public long AllocatedBytes { get; set; }
    public long ResidentBytes { get; set; }
    /// <summary>What the last collection has left of the managed heap.</summary>
    public long HeapBytes { get; set; }
    /// <summary>All that went into datagrams: with the transport's headers, acknowledgements, pings and repeats.</summary>
    public long SentBytes { get; set; }
    public long SentDatagrams { get; set; }
    public long ReceivedBytes { get; set; }
    /// <summary>The messages to all clients together, by kind.</summary>
    public Dictionary<string, Traffic> Kinds { get; set; } = [];
}
