using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Monkeys;

/// <summary>What comes to his mind: one stretch of steps, each a text that <see cref="Monkey.Do"/> understands.</summary>
sealed class Ideas(Random random, string mode)
{
    const int StretchLength = 300;

    /// <summary>What stays as it is unless he presses one of these keys. Each stretch goes without some of them, or nobody could tell.</summary>
    public static readonly Dictionary<string, string[]> KeysOfChoices = new()
    {
        ["hand"] = ["D1", "D2", "D3", "X", "G", "wheel", "!gun"],
        ["pose"] = ["C", "Z"],
        ["run"] = ["Equal"],
        ["screen"] = ["Tab", "I", "M", "Escape", "Enter", "J", "Grave", "T", "LeftAlt"],
    };

    /// <summary>Those that he needs most stand here more than once.</summary>
    static readonly EKey[] holds =
    [
        EKey.MouseLeft, EKey.MouseLeft, EKey.MouseLeft, EKey.MouseRight, EKey.MouseRight, EKey.MouseRight, EKey.W, EKey.W, EKey.S, EKey.A, EKey.D,
        EKey.LeftShift, EKey.E, EKey.LeftAlt, EKey.V, EKey.T, EKey.Q, EKey.MouseMiddle,
    ];
    static readonly EKey[] taps =
    [
        EKey.Space, EKey.Space, EKey.C, EKey.Z, EKey.R, EKey.B, EKey.D1, EKey.D2, EKey.D3, EKey.X, EKey.G, EKey.G, EKey.H, EKey.H, EKey.F, EKey.F, EKey.D5, EKey.D6, EKey.Q,
        EKey.J, EKey.Tab, EKey.M, EKey.Escape, EKey.Enter, EKey.Grave, EKey.Equal,
    ];

    /// <summary>The language, touch controls and where they are, which guns fire on release, and what is picked up.</summary>
    static readonly int[] settings = [0, 110, 103, 104, 105, 108, 109, 601, 605, 114];

    readonly HashSet<EKey> held = [];
    readonly List<string> steps = [];
    HashSet<string> leftOut = [];
    int length;

    public List<string> Think()
    {
        leftOut = [.. KeysOfChoices.Values.Append([Fingers.Touch]).Where(_ => random.Next(2) == 0).SelectMany(static keys => keys)];
        if (mode == "Flight") steps.Add(Monkey.NextBattle + " 1");
        while (length < StretchLength)
            switch (random.Next(24))
            {
                case < 4: Add("!" + Pick(Mishaps.Of(mode))); break;
                case < 6: Add($"look {random.Next(-600, 600)} {random.Next(-2500, 2500)}"); break;
                case < 7: Add($"wheel {random.Next(2) * 2 - 1}"); break;
                case < 13: Toggle(Pick(holds)); break;
                case < 19: Add($"{Pick(taps)}"); break;
                case < 21: Drag(); break;
                case < 22: Add($"{Monkey.Setting} {Pick(settings)} {random.Next(2)}"); break;
                case < 23 when random.Next(5) == 0: Add(Monkey.NextBattle); break;
                case < 23: break;
                default: Rummage(); break;
            }
        return steps;
    }

    void Add(string step)
    {
        // Most actions are cut off, some come to their end.
        var wait = random.Next(4) == 0 ? random.Next(30, 90) : random.Next(1, 25);
        if (leftOut.Contains(Monkey.KeyOf(step))) return;
        steps.Add($"{step} {wait}");
        length += wait;
    }

    void Toggle(EKey key) => Add(held.Remove(key) ? $"-{key}" : held.Add(key) ? $"+{key}" : "");

    /// <summary>From one thing on the screen to another, or he taps or keeps hold of it.</summary>
    void Drag()
    {
        var finger = random.Next(2);
        for (var places = random.Next(1, 4); places > 0; places--) Add($"{Fingers.Touch} {finger} 0.{random.Next(1000):000}");
        if (random.Next(4) > 0) Add($"{Fingers.Lift} {finger}");
    }

    void Rummage()
    {
        Add($"{EKey.I}");
        for (var times = random.Next(1, 5); times > 0; times--) Drag();
    }

    T Pick<T>(T[] all) => all[random.Next(all.Length)];
}
