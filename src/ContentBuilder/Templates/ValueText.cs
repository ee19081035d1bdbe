/*
 * Converts the text of one value into an object of a wanted type. Read picks the reader by that
 * type and is called again for the parts of lists and records, so these can nest. Links within the
 * template go through findNode, which the caller ties to the object where paths start; other links
 * become an AssetPath.
 */
using System.Globalization;
using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Templates;

/// <summary>Turns the text of a component's value into what the built template holds.</summary>
sealed class ValueText(BuildInput input, Func<TextNode, TemplateNode> findNode)
{
    public object? Read(TextNode text, Type type)
    {
        // Nothing gives null for a nullable or reference type and an error for other value types.
        // A string goes on and becomes an empty text below.
        if (text.IsNull && type != typeof(string))
            return !type.IsValueType || Nullable.GetUnderlyingType(type) != null ? null : throw text.Error($"A value of type {type.Name} belongs here.");
        // Must come before the test for generic types: Nullable is generic itself, and an optional
        // number would be read as a list.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum) return text.Choice(type);
        if (type.IsArray) return ReadMany(text, type.GetElementType()!);
        // Any generic type left counts as a list of its first type argument.
        if (type.IsGenericType) return ReadMany(text, type.GenericTypeArguments[0]);
        if (type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)) || type.IsAssignableTo(typeof(Asset))) return ReadLink(text, type);
        if (RecordMember.ListOf(type) is { } members) return ReadRecord(text, type, members);
        if (type == typeof(string)) return text.IsNull ? "" : text.Text;
        if (type == typeof(bool)) return text.Bool();
        if (type == typeof(float)) return text.Float();
        if (type == typeof(double)) return (double)text.Float();
        if (type == typeof(Vector2)) return text.Vector2();
        if (type == typeof(Vector3)) return text.Vector3();
        if (type == typeof(Vector4)) return text.Vector4();
        if (type == typeof(Quaternion)) return Maths.Euler(text.Vector3());
        if (type == typeof(Color)) return text.Color();
        // 'is var' matches always and just names the array; Floats has already refused any count
        // but four.
        if (type == typeof(Rect)) return text.Floats(4) is var r ? new Rect(r[0], r[1], r[2], r[3]) : null;
        if (type == typeof(Bounds)) return text.Floats(6) is var b ? new Bounds(new(b[0], b[1], b[2]), new(b[3], b[4], b[5])) : null;
        if (type == typeof(Matrix4x4)) return ReadPlace(text);
        return ReadWhole(text, type);
    }

    /// <summary>The values of a record by their names.</summary>
    public Dictionary<string, object?> ReadRecord(TextNode text, Type type, RecordMember[] members)
    {
        // Holds only the names that the text gives; the others are left out, not filled with
        // defaults.
        var values = new Dictionary<string, object?>();
        foreach (var (name, value) in text.Entries)
        {
            var member = Array.Find(members, m => m.Name == name.Text && ValueKind.Of(m.Type) != null);
            if (member == null) throw name.Error($"{type.Name} has no value '{name.Text}' to set. Possible: {string.Join(", ", members.Select(static m => m.Name))}.");
            values[member.Name] = Read(value, member.Type);
        }
        return values;
    }

    /// <summary>
    /// Only 'at' is required. The rotation falls back to zero angles and the scale, one number for
    /// all axes, to 1.
    /// </summary>
    static Matrix4x4 ReadPlace(TextNode text)
    {
        text.AllowOnly("at", "rotation", "scale");
        return Maths.Matrix(text.Need("at").Vector3(), Maths.Euler(text["rotation"]?.Vector3() ?? Vector3.Zero), new Vector3(text["scale"]?.Float() ?? 1));
    }

    /// <summary>
    /// Arrays and generic lists both end as an array of objects, whatever their element type.
    /// </summary>
    object?[] ReadMany(TextNode text, Type element) => [.. text.Items.Select(item => Read(item, element))];

    object ReadLink(TextNode text, Type type)
    {
        var isPart = type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component));
        // A leading dot marks a path within the template. Everything else is an asset, as are
        // links of asset types even with a dot.
        if (!isPart || !text.Text.StartsWith('.'))
        {
            // A component cannot be an asset by itself, so the template that holds it is asked
            // for. The result is not kept: the value holds the path as written.
            input.Asset(text, isPart ? typeof(SceneObject) : type);
            return new AssetPath(text.Text);
        }
        var node = findNode(text);
        // Transform and UiRect are not looked up among the components; whether the node has a Rect
        // decides which of them it counts as having.
        var hasPart = type == typeof(SceneObject)
            || type.IsAssignableFrom(node.Rect != null ? typeof(UiRect) : typeof(Transform))
            || node.Components.Exists(c => c.Type.Type.IsAssignableTo(type));
        // The link holds the object even where one of its components was asked for.
        return hasPart ? node : throw text.Error($"'{node.Name}' has no {type.Name}.");
    }

    /// <summary>A whole number, or the layers of a mask by their names.</summary>
    static object ReadWhole(TextNode text, Type type)
    {
        // Each layer sets the bit of its number: layers 3 and 5 give 8 | 32 = 40. An empty list
        // gives 0.
        if (text.IsList && type == typeof(int)) return text.Items.Aggregate(0, static (mask, layer) => mask | 1 << (int)layer.Choice<ELayer>());
        try
        {
            // Decimal holds the full range of long and ulong, and the conversion then checks the
            // narrower type. '1.5' fails in parsing, as only a sign is allowed besides digits; 300
            // for a byte fails in the conversion.
            return Convert.ChangeType(decimal.Parse(text.Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture), type, CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            throw text.Error($"'{text.Text}' is no whole number that fits here.");
        }
    }
}
