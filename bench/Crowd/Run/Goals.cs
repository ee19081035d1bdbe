/*
 * Sets what two battles and the ten rounds have measured against upper limits, one row each. A
 * missed goal shows only in the printed text, as nothing is returned or thrown.
 */
namespace Tavrin.Bench;

/// <summary>What the server is to achieve, beside what it did.</summary>
static class Goals
{
    public static void Print(CrowdBattle full, CrowdBattle half, TenRounds rounds)
    {
        var island = full[EStage.Island];
        Console.WriteLine($"\n{"",-52}measured     goal");
        Row("main thread on the island, mean ms a tick", island.MeanTick, 4);
        Row("main thread on the island, 99 % of the ticks, ms", island.Tick99, 12);
        Row($"the mean against that of {half.Clients} clients", island.MeanTick / half[EStage.Island].MeanTick, 2.5);
        Row("memory at its highest, MB", Math.Max(full.MostMegabytes, rounds.MostMegabytes), 250);
        // The limit is itself measured, after the second round, so any growth by the last one
        // misses it: 101 MB against 100.
        Row("memory after ten rounds against after two, MB", rounds.After[^1].ResidentBytes / 1e6, rounds.After[1].ResidentBytes / 1e6);
        Row("to a client on the island, KB/s", island.SentKilobytes, 19);
        Row("to a client on the deck, KB/s", full[EStage.Deck].SentKilobytes, 100);
        if (!full.HasKeptUp || !half.HasKeptUp) Console.WriteLine("THE MACHINE HAS NOT KEPT UP: only the rows of the memory count.");
    }

    /// <summary>
    /// Judges the unrounded figure: 4.004 against 4 prints as 4.00 and is still MISSED, while
    /// exactly 4 is met.
    /// </summary>
    static void Row(string what, double measured, double most) =>
        Console.WriteLine($"{what,-52}{measured,8:0.00}{most,9:0.0}  {(measured <= most ? "met" : "MISSED")}");
}
