/*
 * Picks a measurement by the shape of the arguments, prints its results and turns the outcome into
 * an exit code. The runs keep their data in one temporary folder and add what was logged to one
 * list of errors. The folder is deleted only if that list stays empty; a timeout returns 1 at once
 * and leaves it in place.
 */
using Tavrin.Bench;

const string Help = """
    Measures a dedicated server with real clients; docs/performance.md says how.
      bench/Crowd/run                       all of it, and the table of the goals: needs 8 idle cores and 10 GB
      bench/Crowd/run all CLIENTS [PACE]    the same with fewer clients than 50, or at another pace
      bench/Crowd/run battle CLIENTS [PACE] one round
      bench/Crowd/run rounds                the memory over ten rounds
    PACE is FRAMES [SPEED]: the clients' frames a second (20), and seconds of the game in a real one (1; 0.3 for a busy machine).
    """;
const int FullHouse = 50;

var folder = Directory.CreateTempSubdirectory("tavrin-crowd-").FullName;
var errors = new List<string>();
try
{
    switch (args)
    {
        case []:
            MeasureAll(FullHouse, ReadPace([]));
            break;
        // A count that is no number fails the guard and ends at the help text.
        case ["all", var count, .. var pace] when int.TryParse(count, out var clients):
            MeasureAll(clients, ReadPace(pace));
            break;
        case ["battle", var count, .. var pace] when int.TryParse(count, out var clients):
            Show(new CrowdBattle(folder, clients, ReadPace(pace)));
            break;
        case ["rounds"]:
            ShowRounds(new TenRounds(folder));
            break;
        default:
            Console.WriteLine(Help);
            break;
    }
}
catch (TimeoutException failure)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
// Equal messages are printed once with their number, as many clients may log the same one.
foreach (var same in errors.CountBy(static error => error)) Console.WriteLine($"\nLogged as an error, {same.Value} times: {same.Key}");
if (errors.Count > 0) Console.WriteLine($"\nThe logs lie in {folder}.");
else Directory.Delete(folder, recursive: true);
return errors.Count > 0 ? 1 : 0;

// Missing words become null and take the defaults: no words give 20 frames at speed 1, and "10"
// alone gives 10 frames at speed 1.
static Pace ReadPace(string[] words) => new(int.Parse(words.ElementAtOrDefault(0) ?? "20"), double.Parse(words.ElementAtOrDefault(1) ?? "1"));

void MeasureAll(int clients, Pace pace)
{
    // The constructor returns only when the round is over, so the full house has the machine to
    // itself. Each run has its own subfolder, since the next two overlap.
    var full = new CrowdBattle(Path.Combine(folder, "full"), clients, pace);
    Show(full);
    // Side by side they load the machine about as the full house did.
    var weighing = Task.Run(() => new TenRounds(Path.Combine(folder, "rounds")));
    // Whole-number division: 50 clients give 25, and 51 do too.
    var half = new CrowdBattle(Path.Combine(folder, "half"), clients / 2, pace);
    half.Print();
    errors.AddRange(half.Errors);
    // GetResult rethrows the task's own exception, not an AggregateException, so a timeout in
    // there still reaches the catch above.
    var rounds = weighing.GetAwaiter().GetResult();
    ShowRounds(rounds);
    Goals.Print(full, half, rounds);
}

void Show(CrowdBattle battle)
{
    battle.Print();
    Console.WriteLine($"The server held at most {battle.MostMegabytes:0} MB.");
    foreach (var stage in new[] { EStage.Deck, EStage.Flight, EStage.Island }) battle.PrintKinds(stage);
    errors.AddRange(battle.Errors);
}

void ShowRounds(TenRounds rounds)
{
    rounds.Print();
    errors.AddRange(rounds.Errors);
}
