/*
 * Plays one round with a server and scripted clients, and prints its figures by stage. The
 * constructor does all the running: it blocks until the island has been sampled for long enough,
 * copies the samples, then tells the clients to finish and closes the session. The tables are
 * drawn from that copy, while errors, frame rates and peak memory still come from the closed
 * session, which therefore stays in a field.
 */
namespace Tavrin.Bench;

/// <summary>One round of Survival that has humans only, from the deck until they have fought on the island for a while.</summary>
sealed class CrowdBattle
{
    const int IslandSeconds = 30, KindsShown = 12;
    /// <summary>Below these, less is said in a second than in a real battle.</summary>
    const int LeastTicks = 48, LeastFrames = 16;

    readonly Session session;

    public CrowdBattle(string folder, int clients, Pace pace)
    {
        Clients = clients;
        using (session = new Session(folder, clients, pace, "--seed", "1", "--set", $"BattleMatch.9.MaxCount={clients}"))
        {
            for (var i = 0; i < clients; i++) session.AddClient("player.lua");
            // Measured is still null here, so the indexer looks at the samples as they arrive. The
            // seconds are the game's: at speed 0.3, these 30 take about 100 real ones.
            session.WaitFor("the fights on the island", () => this[EStage.Island].Seconds >= IslandSeconds);
            // Copied before the clients are told to stop, so that their leaving does not weigh on
            // the averages.
            Measured = [.. session.Samples];
            session.Tell("over");
            session.WaitFor("the clients to end", () => session.HaveClientsEnded, minutes: 1);
        }
    }

    public int Clients { get; }

    public IEnumerable<string> Errors => session.Errors;

    /// <summary>
    /// Looks at all samples of the session, also those after the copy. There is at least one, as
    /// the constructor has waited for the island.
    /// </summary>
    public double MostMegabytes => session.Samples.Max(static sample => sample.ResidentBytes) / 1e6;

    /// <summary>Otherwise the machine was too busy, and the figures are too good.</summary>
    public bool HasKeptUp => this[EStage.Island].TicksASecond >= LeastTicks && ClientFrames >= LeastFrames;

    /// <summary>
    /// Without any reports this is 0 instead of an exception, and HasKeptUp is then false.
    /// </summary>
    double ClientFrames => session.ClientFrames.DefaultIfEmpty().Average();

    Sample[]? Measured { get; }

    public Stretch this[EStage stage] => new(Measured ?? session.Samples, stage);

    public void Print()
    {
        Console.WriteLine($"\n{Clients} clients, at {ClientFrames:0} frames a second on the island");
        if (!HasKeptUp) Console.WriteLine("THE MACHINE HAS NOT KEPT UP, so these figures do not count. Try slow motion.");
        Console.WriteLine("                       main thread, ms a tick   garbage     all   KB/s a client");
        Console.WriteLine("        seconds ticks/s    mean   99 % longest  KB/tick threads   down  with IP     up");
        foreach (var stage in new[] { EStage.Arrival, EStage.Deck, EStage.Flight, EStage.Island })
        {
            // A stage without sampled time gets no row, as there is nothing to divide by.
            if (this[stage] is not { Seconds: > 0 } s) continue;
            Console.WriteLine($"{stage,-8}{s.Seconds,7:0}{s.TicksASecond,8:0.0}{s.MeanTick,8:0.00}{s.Tick99,7:0.00}{s.LongestTick,8:0.0}{s.GarbageKilobytesATick,9:0.0}"
                + $"{s.Cores,8:0%}{s.SentKilobytes,7:0.0}{s.SentKilobytesWithHeaders,9:0.0}{s.ReceivedKilobytes,7:0.0}");
        }
    }

    public void PrintKinds(EStage stage)
    {
        Console.WriteLine($"\n{$"{stage}, to one of {Clients} clients",-56}messages/s    KB/s");
        foreach (var (kind, messages, kilobytes) in this[stage].Kinds.Take(KindsShown)) Console.WriteLine($"  {kind,-56}{messages,8:0.0}{kilobytes,8:0.00}");
    }
}
