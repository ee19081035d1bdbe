using Tavrin.Bench;

// Survival's bots on the island, and those of Team battle. Name one of the rows to run it alone; seeds may follow, as in "hunts 8 18 28".
var wanted = args.FirstOrDefault();
int[] seeds = args.Length > 1 ? Array.ConvertAll(args[1..], int.Parse) : [.. Enumerable.Range(0, 10)];

using var client = new TrainingRun();
if (wanted is null or "cost") Cost.Measure();
if (wanted is null or "duels") Duels.Measure(seeds);
if (wanted is null or "doors") Doors.Measure(seeds);
if (wanted is null or "hunts") Hunts.Measure(seeds);
if (wanted is null or "battles") Battles.Measure(seeds);
if (wanted is null or "arena") Arenas.Measure(seeds);
if (wanted is null or "lives" || Lives.Names.Contains(wanted)) Lives.Measure(wanted is "lives" ? null : wanted, seeds);
