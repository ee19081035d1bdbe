using System.Globalization;
using Tavrin.App;

namespace Tavrin.Settings;

/// <summary>How fast the view turns in one situation.</summary>
public sealed class SensitivityData
{
    public float Min { get; set; }
    /// <summary>What the player has chosen.</summary>
    public float Current { get; set; }
    public float Max { get; set; }
    /// <summary>A fixed factor on top.</summary>
    public float Default { get; set; }

    /// <summary>Current and fixed value together.</summary>
    internal float Factor => Current * Default;

    /// <param name="text">Least, current and greatest value, parted by '|'.</param>
    public void SetValue(string text)
    {
        var parts = text.Split('|');
        if (parts.Length == 3 && TryParse(parts[0], out var min) && TryParse(parts[1], out var current) && TryParse(parts[2], out var max))
        {
            Min = min;
            Current = current;
            Max = max;
            return;
        }
        Log.logError("Sensitivity Setting config error!");
        Min = 0.1f;
        Current = 1;
        Max = 3;
    }

    static bool TryParse(string text, out float value) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
