/*
 * Draws a text as flat strokes into a MeshBuilder. Add moves a pen from letter to letter, looks up
 * the lines of each in a table and has AddStroke lay a rectangle between each two neighbouring
 * points. It works in the units of that table, and the builder's place turns them upright and
 * shrinks them to metres.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Models;

/// <summary>Painted letters for signs: flat strokes, one metre high, centred on the origin and read from −z.</summary>
static class Letters
{
    /// <summary>
    /// In the units of the table. Letters are 4 wide, so an Advance of 6 leaves a gap of 2 between
    /// them.
    /// </summary>
    const float Height = 6, Advance = 6, HalfStroke = 0.55f;

    /// <summary>Lines through points of two digits each: x from 0 to 4, y from 0 to 6.</summary>
    static readonly Dictionary<char, string> strokes = new()
    {
        [' '] = "",
        ['-'] = "0343",
        ['<'] = "350331",
        ['>'] = "154311",
        ['m'] = "0004344340 2420",
        ['0'] = "100105163645413010",
        ['1'] = "152620 1030",
        ['2'] = "05163645440040",
        ['3'] = "0516364544334241301001 2333",
        ['4'] = "30360242",
        ['5'] = "460604344341301001",
        ['6'] = "36160501103041433404",
        ['7'] = "064610",
        ['8'] = "13040516364544331302011030414233",
        ['9'] = "10304145361605031242",
        ['A'] = "000516364540 0343",
        ['B'] = "000636454433424130 0030 0333",
        ['C'] = "4536160501103041",
        ['D'] = "00063645413000",
        ['E'] = "46060040 0333",
        ['F'] = "460600 0333",
        ['G'] = "45361605011030414323",
        ['H'] = "0006 4046 0343",
        ['I'] = "2026 1030 1636",
        ['J'] = "4641301001",
        ['K'] = "0006 461340",
        ['L'] = "060040",
        ['M'] = "0006234640",
        ['N'] = "00064046",
        ['O'] = "100105163645413010",
        ['P'] = "00063645443303",
        ['Q'] = "100105163645413010 2240",
        ['R'] = "00063645443303 2340",
        ['S'] = "453616050413334241301001",
        ['T'] = "2026 0646",
        ['U'] = "060110304146",
        ['V'] = "062046",
        ['W'] = "0600234046",
        ['X'] = "0046 0640",
        ['Y'] = "062346 2320",
        ['Z'] = "06460040",
    };

    /// <summary>
    /// Takes (x, y, z) to (x, z, −y): what lies flat stands up, and its upper side faces −z.
    /// </summary>
    static readonly Matrix4x4 upright = new(1, 0, 0, 0, 0, 0, -1, 0, 0, 1, 0, 0, 0, 0, 0, 1);

    public static void Add(MeshBuilder builder, TextNode text)
    {
        // Applied from left to right: stand up, shrink, then go where the caller's place says.
        // Strokes reach half their width beyond the points, so 6 + 2 × 0.55 = 7.1 units become one
        // metre. The place is changed for good, so the caller must set it anew before each call.
        builder.Place = upright * Matrix4x4.CreateScale(1 / (Height + 2 * HalfStroke)) * builder.Place;
        // Half a gap is kept on either side of each letter. Two letters start at 1 − 6 = −5 and at
        // 1, and so cover −5 to −1 and 1 to 5, which is centred.
        var pen = new Vector2(1 - text.Text.Length * Advance / 2, -Height / 2);
        foreach (var letter in text.Text)
        {
            var lines = strokes.GetValueOrDefault(letter) ?? throw text.Error($"There is no letter '{letter}'. Possible: {string.Concat(strokes.Keys)}");
            // A space lifts the pen. Within a line each point is joined to the one before it:
            // "0343" is one stroke from (0, 3) to (4, 3).
            foreach (var line in lines.Split(' '))
                for (var i = 2; i < line.Length; i += 2) AddStroke(builder, pen + PointAt(line, i - 2), pen + PointAt(line, i));
            pen.X += Advance;
        }
    }

    static Vector2 PointAt(string line, int index) => new(line[index] - '0', line[index + 1] - '0');

    static void AddStroke(MeshBuilder builder, Vector2 from, Vector2 to)
    {
        // The two points must differ, since a length of zero cannot be normalized.
        var along = Vector2.Normalize(to - from) * HalfStroke;
        var across = new Vector2(-along.Y, along.X);
        // Strokes run on by 0.6 × 0.55 = 0.33 at both ends, so that they overlap where they meet
        // at an angle and leave no notch.
        var beyond = along * 0.6f;
        builder.Outline([from - beyond - across, to + beyond - across, to + beyond + across, from - beyond + across], thickness: 0);
    }
}
