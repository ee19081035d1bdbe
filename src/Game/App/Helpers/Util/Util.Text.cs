using System.Globalization;
using System.Text.RegularExpressions;
using Tavrin.Engine;

namespace Tavrin.App;

public static partial class Util
{
    static readonly int[] numValList = [1000, 900, 500, 400, 100, 90, 50, 40, 10, 9, 5, 4, 1];
    static readonly string[] romaValList = ["M", "CM", "D", "CD", "C", "XC", "L", "XL", "X", "IX", "V", "IV", "I"];
    static readonly Dictionary<string, Color> hex2ColorCache = [];

    /// <summary>The Roman numeral; empty for zero and below.</summary>
    public static string GetRomeNumByNum(int num)
    {
        var text = "";
        for (var i = 0; i < numValList.Length; i++)
        {
            for (; num >= numValList[i]; num -= numValList[i]) text += romaValList[i];
        }
        return text;
    }

    /// <summary>A number of bytes for people to read, "1.5KB".</summary>
    public static string SizeToMes(long size) => size switch
    {
        < 1024 => "1KB",
        <= 1024 * 1024 => (size / 1024.0).ToString("0.0") + "KB",
        _ => (size / (1024.0 * 1024)).ToString("0.0") + "MB",
    };

    /// <summary>What stands between the first dot and the next.</summary>
    public static string GetSuffix(string path) => path.Split('.') is [_, var suffix, ..] ? suffix : "";

    /// <summary>The last name of a path, up to the path's first dot.</summary>
    public static string GetFileNameByPath(string path)
    {
        path = path.Split('.')[0];
        return path[(path.LastIndexOf('/') + 1)..];
    }

    /// <summary>The name of the asset pack for a path.</summary>
    public static string Name2ABName(string name) => name.ToLowerInvariant().Replace('/', '_');

    /// <summary>Puts in what escapes such as \n and \u0041 stand for.</summary>
    public static string changeStrCode(string str) => Regex.Unescape(str);

    /// <summary>The colour of six hex digits, with or without "#" in front.</summary>
    public static Color ChangeHexToColor(string hex)
    {
        if (hex2ColorCache.TryGetValue(hex, out var color)) return color;
        var start = hex.StartsWith('#') ? 1 : 0;
        return hex2ColorCache[hex] = new Color(Part(0), Part(1), Part(2));

        float Part(int index) => byte.Parse(hex.AsSpan(start + 2 * index, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture) / 255f;
    }

    /// <summary>The colour of a name, or of "#" and 3, 4, 6 or 8 hex digits; a clear one for anything else.</summary>
    public static Color GetColor(string text) => Color.TryParse(text, out var color) ? color : Color.Clear;
}
