/*
 * Drives an Island through three ways of moving and prints the time and allocation of a tick for
 * each. Three earlier runs only warm the code up, and their results are dropped. Run lands the
 * players, then moves them and times the frame that follows, tick after tick.
 */
using Tavrin.App;
using Tavrin.Bench;
using Tavrin.Engine;

// Who sees whom, for 50 players and 3,000 goods. A whole tick is timed, so the spawns and hides that are written count too.
const double Tick = 0.02;
const int Ticks = 3000;
Log.setLogSwitcher(isOpenLog: false, isOpenError: true, isOpenWaring: false);
Randoms.Seed(1);
var island = new Island(playerCount: 50, goodsCount: 3000);
for (var round = 0; round < 3; round++)
{
    Run(metresASecond: 60, townCount: 10);
    Thread.Sleep(200); // the compiler's second pass
}

Console.WriteLine($"{"ms a tick (goal: under 0.5, 5)",-34}{"mean",8}{"worst",8}{"bytes",8}");
Print("running between ten towns", Run(metresASecond: 6, townCount: 10));
Print("gliding between ten towns", Run(metresASecond: 60, townCount: 10));
Print("landing in one town, running there", Run(metresASecond: 6, townCount: 1));

(double Mean, double Worst, double Bytes) Run(float metresASecond, int townCount)
{
    // The landing is not timed, but the first timed frame is the one that meets everybody's jump.
    island.Land(townCount);
    var (sum, worst) = (0.0, 0.0);
    // Counted around the whole loop, so unlike the time it includes what Move allocates.
    var allocated = GC.GetAllocatedBytesForCurrentThread();
    for (var tick = 0; tick < Ticks; tick++)
    {
        island.Move(metresASecond * (float)Tick, townCount);
        var start = ThreadClock.Milliseconds;
        FrameLoop.RunFrame(Tick);
        var spent = ThreadClock.Milliseconds - start;
        sum += spent;
        worst = Math.Max(worst, spent);
    }
    return (sum / Ticks, worst, (GC.GetAllocatedBytesForCurrentThread() - allocated) / (double)Ticks);
}

static void Print(string what, (double Mean, double Worst, double Bytes) cost) =>
    Console.WriteLine($"{what,-34}{cost.Mean,8:0.000}{cost.Worst,8:0.00}{cost.Bytes,8:0}");
