using System.Globalization;

namespace Tavrin.Engine.Desktop;

/// <summary>What the command line asks of the window, the same in every program that opens one.</summary>
public sealed class DesktopOptions
{
    /// <summary>The lines for <c>--help</c>.</summary>
    public const string Help = """
          --shot SECONDS:FILE    save what the window shows after some seconds, as a picture; can be repeated
          --quit-after SECONDS   end by itself
        """;

    /// <summary>When to save pictures, in seconds since the start, and where to.</summary>
    public List<(double Seconds, string File)> Shots { get; } = [];

    public double? QuitAfter { get; set; }
    /// <summary>False where a script plays: the real keys, the mouse and the focus then count for nothing.</summary>
    public bool TakesInput { get; set; } = true;
    public Texture? Icon { get; set; }
    /// <summary>Of the window when it opens, on a screen of the usual fineness.</summary>
    public int Width { get; set; } = 1280;
    /// <inheritdoc cref="Width"/>
    public int Height { get; set; } = 720;

    /// <summary>
    /// Takes its own options out of the arguments and leaves the others. Null for a wrong one, with a line that
    /// says what is wrong.
    /// </summary>
    public static DesktopOptions? Take(List<string> arguments, out string error)
    {
        var options = new DesktopOptions();
        error = "";
        for (var i = 0; i < arguments.Count;)
        {
            var name = arguments[i];
            if (name is not ("--shot" or "--quit-after"))
            {
                i++;
                continue;
            }
            var value = i + 1 < arguments.Count ? arguments[i + 1] : "";
            if (!options.Set(name, value))
            {
                error = $"{name} needs {(name == "--shot" ? "SECONDS:FILE" : "a number of seconds")}, not '{value}'.";
                return null;
            }
            arguments.RemoveRange(i, 2);
        }
        return options;
    }

    bool Set(string name, string value)
    {
        var parts = value.Split(':', 2);
        if (!TryReadSeconds(parts[0], out var seconds)) return false;
        if (name == "--quit-after")
        {
            QuitAfter = seconds;
            return parts.Length == 1;
        }
        if (parts.Length < 2 || parts[1] == "") return false;
        Shots.Add((seconds, parts[1]));
        return true;
    }

    static bool TryReadSeconds(string text, out double seconds) =>
        double.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out seconds);
}
