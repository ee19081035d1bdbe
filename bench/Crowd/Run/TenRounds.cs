namespace Tavrin.Bench;

/// <summary>One server plays short rounds in fast motion, each with two clients and their bots, and is weighed after each.</summary>
sealed class TenRounds
{
    const int Rounds = 10, Clients = 2, Speed = 12, RestSamples = 6;

    readonly Session session;

    public TenRounds(string folder)
    {
        using (session = new Session(folder, Clients, new Pace(Frames: 20, Speed)))
        {
            for (var i = 0; i < Clients; i++) session.AddClient("visitor.lua");
            for (var round = 1; round <= Rounds; round++)
            {
                session.WaitFor("the server to be ready", IsAtRest);
                session.Tell($"round{round}");
                session.WaitFor($"round {round}", () => session.Samples[^1].Stage == EStage.Flight);
                session.WaitFor($"the end of round {round}", IsAtRest);
                After.Add(session.Samples[^1]);
            }
        }
    }

    /// <summary>The idle server after each round.</summary>
    public List<Sample> After { get; } = [];

    public IEnumerable<string> Errors => session.Errors;

    public double MostMegabytes => session.Samples.Max(static sample => sample.ResidentBytes) / 1e6;

    public void Print()
    {
        Console.WriteLine($"\nMB after each of {Rounds} rounds with bots; at most {MostMegabytes:0} in between");
        Console.WriteLine("  resident    " + string.Concat(After.Select(static sample => $"{sample.ResidentBytes / 1e6,7:0.0}")));
        Console.WriteLine("  managed heap" + string.Concat(After.Select(static sample => $"{sample.HeapBytes / 1e6,7:0.0}")));
    }

    /// <summary>It has been idle for long enough to have cleared up.</summary>
    bool IsAtRest() => session.Samples.TakeLast(RestSamples).Count(static sample => sample.Stage == EStage.Idle) == RestSamples;
}
