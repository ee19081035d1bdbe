/*
 * Turns brace-wrapped, comma-separated texts into vectors and a quaternion, and adds ordinal
 * string tests and a null-tolerant attribute check for XML nodes. The vector methods share one
 * parser, which strips the braces, cuts at the commas and reads with the invariant culture, so a
 * decimal point is understood whatever the locale of the machine.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Reads vectors from texts like "{1,2,3}". What is no number, or too few of them, is an error.</summary>
public static class Extensions
{
    public static string TrimBracket(this string source) => source.TrimStart('{').TrimEnd('}');

    public static Vector2 ToVector2(this string value)
    {
        var numbers = ReadNumbers(value, 2);
        return new(numbers[0], numbers[1]);
    }

    public static Vector3 ToVector3(this string value)
    {
        var numbers = ReadNumbers(value, 3);
        return new(numbers[0], numbers[1], numbers[2]);
    }

    public static Vector4 ToVector4(this string value)
    {
        var numbers = ReadNumbers(value, 4);
        return new(numbers[0], numbers[1], numbers[2], numbers[3]);
    }

    /// <summary>From (pitch, yaw, roll) in degrees.</summary>
    public static Quaternion ToQuaternion(this string value) => Maths.Euler(value.ToVector3());

    public static bool StartsWithFast(this string a, string b) => a.StartsWith(b, StringComparison.Ordinal);

    public static bool EndsWithFast(this string a, string b) => a.EndsWith(b, StringComparison.Ordinal);

    /// <summary>Whether a node has an attribute.</summary>
    public static bool Contains(this XmlNode node, string attributeName) => node.Attributes?[attributeName] != null;

    /// <summary>
    /// Parts beyond count are cut off before parsing, so "{1,2,3,x}" still gives a Vector3, while
    /// "{1,2}" makes the range throw there.
    /// </summary>
    static float[] ReadNumbers(string value, int count) =>
        Array.ConvertAll(value.TrimBracket().Split(',')[..count], part => float.Parse(part, NumberStyles.Float, CultureInfo.InvariantCulture));
}
