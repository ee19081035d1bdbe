namespace Tavrin.Battle.Tests.Monkeys;

/// <summary>
/// Whatever a player has done, and whatever has befallen him: once he lets go of everything and rests on free ground, he is
/// as one who has done nothing. A failure names the fewest steps that show it, and what else they have changed.
/// </summary>
public sealed class MonkeyTests
{
    const int StretchesOfABattle = 20, MostChangesTold = 30;
    const string WithHisKeys = "With his keys he ";

    /// <summary>How the keys of each kind of player worked in a battle in which he had done nothing.</summary>
    readonly Dictionary<int, Dictionary<string, string>> usual = [];

    /// <summary>The last one plays with his fingers.</summary>
    [Theory, InlineData("Survival", 1), InlineData("Team battle", 2), InlineData("Training", 9)]
    public void Once_he_rests_he_is_as_one_who_has_done_nothing(string mode, int seed) => Hunt(mode, seed, stretches: 20);

    /// <summary>For a night: MONKEY="Survival 7 2000" plays so many stretches from that seed on.</summary>
    [Fact(Explicit = true)]
    public void He_goes_on_and_on()
    {
        var words = Environment.GetEnvironmentVariable("MONKEY")!.Split(' ');
        Hunt(string.Join(' ', words[..^2]), int.Parse(words[^2]), int.Parse(words[^1]));
    }

    /// <summary>Tells each fault once, as soon as it is found, and goes on.</summary>
    void Hunt(string mode, int seed, int stretches)
    {
        var (random, found) = (new Random(seed), new Dictionary<string, int>());
        Monkey? monkey = null;
        List<string> since = [];
        for (var stretch = 1; stretch <= stretches; stretch++)
        {
            if (monkey == null)
            {
                monkey = Begin(mode, seed);
                since = [];
            }
            // Its keys are tried only before the battle is left, since that takes as long as a stretch.
            var isLast = stretch % StretchesOfABattle == 0;
            var steps = new Ideas(random, mode).Think();
            var faults = Play(monkey, steps, triesKeys: isLast);
            since.AddRange(steps);
            if (faults.Count > 0)
            {
                // One that is known may have brought the others along.
                if (!faults.Exists(found.ContainsKey)) TestContext.Current.TestOutputHelper!.WriteLine(Explain(mode, seed, FindSteps(mode, seed, steps.Count, since, faults[0]), faults[0]));
                foreach (var fault in faults) found[fault] = found.GetValueOrDefault(fault) + 1;
                monkey = null;
            }
            if (!isLast) continue;
            seed++;
            monkey = null;
        }
        Assert.True(found.Count == 0, string.Join('\n', found.Select(static each => $"{each.Value} x {each.Key}")));
    }

    /// <summary>The camera was still in his head as his gun went to his back; the movement of a skill that he had broken off was still loading.</summary>
    [Theory]
    [InlineData("Survival", 3, "+MouseRight 15, !water 4, X 40")]
    [InlineData("Training", 2, "!wheel 75, !water 17, !blur 32, F 13, touch 1 ControlPlayerView/ActionGroup/SkillBtn 23, touch 1 ControlPlayerView/ActionGroup/SkillBtn 18, touch 1 ControlPlayerView/WeaponBG/WeaponAssist/UnSelected 75")]
    public void What_he_has_found_once_stays_mended(string mode, int seed, string steps) => Assert.Empty(Play(Begin(mode, seed), [.. steps.Split(", ")], triesKeys: false));

    Monkey Begin(string mode, int seed)
    {
        GameWorld.Renew();
        var monkey = new Monkey(mode, seed);
        if (!usual.TryAdd(monkey.Kind, [])) return monkey;
        usual[monkey.Kind] = Verdict.Abilities(monkey.Hud);
        return Begin(mode, seed);
    }

    /// <summary>Gives what is wrong afterwards. The steps are then as he did them.</summary>
    List<string> Play(Monkey monkey, List<string> steps, bool triesKeys)
    {
        var battle = monkey.Hud.Battle;
        for (var i = 0; i < steps.Count; i++) steps[i] = monkey.Do(steps[i]);
        monkey.LetGo();
        var pressed = steps.Select(Monkey.KeyOf).ToHashSet();
        var (first, now, isUsual) = (monkey.First, monkey.Choices(), usual[monkey.Kind]);
        // In the next one he begins with other guns, or none.
        if (monkey.Hud.Battle != battle) now["hand"] = first["hand"];
        List<string> faults =
        [
            .. now.Keys.Where(choice => now[choice] != first[choice] && !Ideas.KeysOfChoices[choice].Append(Fingers.Touch).Any(pressed.Contains)).Select(choice => $"unasked, his {choice}: {now[choice]}, not {first[choice]}"),
            .. Verdict.Contradictions(monkey.Hud),
        ];
        monkey.TidyUp();
        faults.AddRange(Verdict.Contradictions(monkey.Hud).Select(static fault => $"{fault}, even with his rifle in hand"));
        if (faults.Count == 0) faults.AddRange(monkey.Changes);
        if (triesKeys) faults.AddRange(Verdict.Abilities(monkey.Hud).Where(can => can.Value != isUsual[can.Key]).Select(can => $"{WithHisKeys}{can.Key}: {can.Value}, not {isUsual[can.Key]}"));
        faults.AddRange(GameWorld.TakeErrors());
        return faults;
    }

    /// <summary>As few as possible: the last stretch, or as many before it as it takes, without what the fault does not need.</summary>
    List<string> FindSteps(string mode, int seed, int last, List<string> since, string fault)
    {
        while (last < since.Count && !ShowsIt(since[^last..])) last *= 2;
        var steps = last < since.Count ? since[^last..] : since;
        // Halves, quarters, and at last single steps.
        for (var size = (steps.Count + 1) / 2; size > 0; size /= 2)
            for (var at = 0; at < steps.Count;)
            {
                List<string> fewer = [.. steps[..at], .. steps[Math.Min(at + size, steps.Count)..]];
                if (ShowsIt(fewer)) steps = fewer;
                else at += size;
            }
        return steps;

        bool ShowsIt(List<string> steps) => Play(Begin(mode, seed), steps, triesKeys: fault.StartsWith(WithHisKeys, StringComparison.Ordinal)).Contains(fault);
    }

    string Explain(string mode, int seed, List<string> steps, string fault)
    {
        var idle = LeftBy(["look 0 0 5"]);
        // What two idle players don't have in common is chance.
        idle.UnionWith(LeftBy(["look 0 0 100"]));
        var changes = LeftBy(steps).Except(idle).Take(MostChangesTold);
        return $"{mode}, seed {seed}: {fault}\nafter: {string.Join(", ", steps)}\nWhat else is different:\n  {string.Join("\n  ", changes)}";

        HashSet<string> LeftBy(List<string> done)
        {
            Play(Begin(mode, seed), done, triesKeys: false);
            return [.. Leftovers.List().Where(static line => !line.EndsWith("entries", StringComparison.Ordinal))];
        }
    }
}
