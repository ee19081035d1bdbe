using System.Globalization;
using System.Numerics;

namespace Tavrin.Preview;

/// <summary>What the command line asks for.</summary>
sealed class PreviewOptions
{
    public const string Help = """
        Usage: ./preview PATH… OUT.png [options]
        PATH is a model, sound, template, effect, clip, picture, panel or scene in content/ or its Assets/GameAssets.
        A folder, or several paths, give a contact sheet with names and triangle counts, but without panels and scenes.
          --look PITCH,YAW    where the eye looks: 0,180 sees a thing's front
          --from X,Y,Z        a scene: where the eye stands
          --field DEGREES     a scene: the height of the view; 55 is the game's
          --seconds SECONDS   how long a scene or panel runs before the picture; how much of an effect is shown
          --size WIDTH,HEIGHT of a scene or panel, or of each picture of a sheet
          --only EXTENSION    a folder: only its files of this kind, such as .prefab
          --with PATH         a model or template that the figure of a clip or a garment wears too; can be repeated
          --on PATH           clips: the model or template that plays them; the hero unless it says so
          --over PATH         clips: one that plays beneath them, for the legs; figures: the clip that they stand in
          --aim DEGREES       clips: the figure bends to aim so far up
          --moments COUNT     clips: how many pictures of each
          --far METRES        models as they look from so far
          --show NAME         shows an object that its template hides; can be repeated
          --in-game           one model or template as the game's camera sees it: near, and at 10, 30 and 80 m
          --live              templates and panels keep the game's components, and so run their code
        """;

    /// <summary>Files and folders, as they were written.</summary>
    public List<string> Paths { get; } = [];
    public string Output { get; private set; } = "";
    public Vector2? Look { get; private set; }
    public Vector3? From { get; private set; }
    public float Field { get; private set; } = 55;
    public float? Seconds { get; private set; }
    public Vector2? Size { get; private set; }
    public string Only { get; private set; } = "";
    public List<string> With { get; } = [];
    public List<string> Shown { get; } = [];
    public string? On { get; private set; }
    public string? Over { get; private set; }
    public float? AimDegrees { get; private set; }
    public int? Moments { get; private set; }
    public float FarMetres { get; private set; }
    public bool IsInGame { get; private set; }
    public bool IsLive { get; private set; }

    /// <exception cref="PreviewException">An argument is wrong.</exception>
    public static PreviewOptions Read(string[] arguments)
    {
        var options = new PreviewOptions();
        var left = new Queue<string>(arguments);
        while (left.TryDequeue(out var argument))
        {
            if (argument == "--live") options.IsLive = true;
            else if (argument == "--in-game") options.IsInGame = true;
            else if (argument.StartsWith("--", StringComparison.Ordinal)) options.Set(argument, left.TryDequeue(out var value) ? value : "");
            else options.Paths.Add(argument);
        }
        if (options.Paths.Count < 2 || !options.Paths[^1].EndsWith(".png", StringComparison.Ordinal)) throw new PreviewException(Help);
        options.Output = Path.GetFullPath(options.Paths[^1]);
        options.Paths.RemoveAt(options.Paths.Count - 1);
        return options;
    }

    void Set(string name, string value)
    {
        switch (name)
        {
            case "--look": Look = new Vector2(Numbers(2)); break;
            case "--from": From = new Vector3(Numbers(3)); break;
            case "--field": Field = Numbers(1)[0]; break;
            case "--seconds": Seconds = Numbers(1)[0]; break;
            case "--size": Size = new Vector2(Numbers(2)); break;
            case "--far": FarMetres = Numbers(1)[0]; break;
            case "--aim": AimDegrees = Numbers(1)[0]; break;
            case "--moments": Moments = Math.Max(1, (int)Numbers(1)[0]); break;
            case "--on": On = ContentTree.AssetsAt(value).First(); break;
            case "--over": Over = ContentTree.AssetsAt(value).First(); break;
            case "--only": Only = value; break;
            case "--with": With.Add(value); break;
            case "--show": Shown.Add(value); break;
            default: throw new PreviewException($"There is no option {name}.\n{Help}");
        }

        float[] Numbers(int count)
        {
            var numbers = Array.ConvertAll(value.Split(','), static text => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : float.NaN);
            return numbers.Length == count && numbers.All(float.IsFinite)
                ? numbers
                : throw new PreviewException($"{name} needs {count} numbers with commas between them, not '{value}'.");
        }
    }
}
