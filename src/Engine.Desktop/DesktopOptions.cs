using System.Globalization;

namespace Tavrin.Engine.Desktop;

/// <summary>What the command line asks of the window, the same in every program that opens one.</summary>
public sealed class DesktopOptions
{
    /// <summary>The lines for <c>--help</c>.</summary>
    public const string Help = """
          --shot SECONDS:FILE    save what the window shows after some seconds, as a picture; can be repeated
          --quit-after SECONDS   end by itself
          --size WIDTHxHEIGHT    size of the window in pixels
        """;

    /// <summary>When to save pictures, in seconds since the start, and where to.</summary>
    public List<(double Seconds, string File)> Shots { get; } = [];

    public double? QuitAfter { get; set; }
    public int Width { get; set; } = 1280;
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
            if (name is not ("--shot" or "--quit-after" or "--size"))
            {
                i++;
                continue;
            }
            var value = i + 1 < arguments.Count ? arguments[i + 1] : "";
            if (!options.Set(name, value))
            {
                error = name switch
                {
                    "--shot" => $"--shot needs SECONDS:FILE, not '{value}'.",
                    "--size" => $"--size needs WIDTHxHEIGHT, not '{value}'.",
                    _ => $"--quit-after needs a number of seconds, not '{value}'.",
                };
                return null;
            }
            arguments.RemoveRange(i, 2);
        }
        return options;
    }

    bool Set(string name, string value)
    {
        var parts = value.Split(name == "--size" ? 'x' : ':', 2);
        switch (name)
        {
            case "--shot" when parts.Length == 2 && parts[1] != "" && TryReadSeconds(parts[0], out var at):
                Shots.Add((at, parts[1]));
                return true;
            case "--quit-after" when TryReadSeconds(value, out var seconds):
                QuitAfter = seconds;
                return true;
            case "--size" when parts.Length == 2 && int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out var width)
                && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out var height) && width is > 0 and < 16384 && height is > 0 and < 16384:
                (Width, Height) = (width, height);
                return true;
            default:
                return false;
        }
    }

    static bool TryReadSeconds(string text, out double seconds) =>
        double.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out seconds);
}
