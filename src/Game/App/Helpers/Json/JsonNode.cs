using System.Globalization;

namespace Tavrin.App;

/// <summary>A value in a JSON tree. It is kept as text, whatever its kind, and read as what the caller asks for.</summary>
public class JsonNode
{
    protected JsonValueType m_eType;
    protected string m_Data;
    protected string m_Name = "";

    public JsonNode() : this("null", JsonValueType.JsonValueType_Null) { }
    public JsonNode(string value) : this(value, JsonValueType.JsonValueType_String) { }
    public JsonNode(int value) : this(TextOf(value), JsonValueType.JsonValueType_Int) { }
    public JsonNode(float value) : this(TextOf(value), JsonValueType.JsonValueType_Float) { }
    public JsonNode(double value) : this(TextOf(value), JsonValueType.JsonValueType_Double) { }
    public JsonNode(bool value) : this(TextOf(value), JsonValueType.JsonValueType_Bool) { }

    protected JsonNode(string text, JsonValueType type)
    {
        m_Data = text;
        m_eType = type;
    }

    public JsonValueType Type => m_eType;

    public string Value
    {
        get => m_Data;
        set => m_Data = value;
    }

    /// <summary>0 for a text that is no such number, like the other two.</summary>
    public int AsInt
    {
        get => int.TryParse(m_Data, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;
        set => m_Data = TextOf(value);
    }

    public float AsFloat
    {
        get => float.TryParse(m_Data, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;
        set => m_Data = TextOf(value);
    }

    public double AsDouble
    {
        get => double.TryParse(m_Data, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;
        set => m_Data = TextOf(value);
    }

    /// <summary>Any text but "false" and the empty one is true.</summary>
    public bool AsBool
    {
        get => bool.TryParse(m_Data, out var value) ? value : m_Data != "";
        set => m_Data = TextOf(value);
    }

    public virtual JsonArray? AsArray => null;
    public virtual JsonObject? AsObject => null;
    public virtual int Count => 0;

    /// <summary>Null for what a container lacks, and for everything below a value that is none.</summary>
    public virtual JsonNode? this[int index]
    {
        get => null;
        set { }
    }

    /// <inheritdoc cref="this[int]"/>
    public virtual JsonNode? this[string key]
    {
        get => null;
        set { }
    }

    public static implicit operator JsonNode(string value) => new(value);
    public static implicit operator JsonNode(int value) => new(value);
    public static implicit operator JsonNode(float value) => new(value);
    public static implicit operator JsonNode(double value) => new(value);
    public static implicit operator JsonNode(bool value) => new(value);
    public static implicit operator string(JsonNode node) => node.m_Data;
    public static explicit operator int(JsonNode node) => node.AsInt;
    public static explicit operator float(JsonNode node) => node.AsFloat;
    public static explicit operator double(JsonNode node) => node.AsDouble;
    public static explicit operator bool(JsonNode node) => node.AsBool;

    public bool IsNull() => m_eType == JsonValueType.JsonValueType_Null;

    public virtual void Add(string key, JsonNode node) { }
    public virtual void Add(int index, JsonNode node) { }
    public virtual void Add(JsonNode node) { }
    public virtual void Remove(string key) { }
    public virtual void Remove(int index) { }

    /// <param name="nLevel">How deep it stands; −1 writes everything on one line.</param>
    /// <param name="bSpace">It begins a line of its own.</param>
    public virtual void Serialize(TextWriter writer, int nLevel, bool bSpace)
    {
        if (bSpace) writer.Write(GenerateSpace(2 * nLevel));
        writer.Write(m_eType == JsonValueType.JsonValueType_String ? $"\"{m_Data}\"" : m_Data);
    }

    protected static string GenerateSpace(int n) => n < 1 ? "" : new string(' ', n);

    /// <summary>Writes the entries of a container between its brackets; an empty one is left out.</summary>
    protected static void SerializeAll(TextWriter writer, int nLevel, char open, char close, int count, Action<int> writeEntry)
    {
        if (count == 0) return;
        var isIndented = nLevel >= 0;
        writer.Write(open);
        if (isIndented) writer.Write('\n');
        for (var i = 0; i < count; i++)
        {
            if (i > 0) writer.Write(isIndented ? ",\n" : ",");
            writeEntry(i);
        }
        if (isIndented) writer.Write("\n" + GenerateSpace(2 * nLevel));
        writer.Write(close);
    }

    static string TextOf(IFormattable value) => value.ToString(null, CultureInfo.InvariantCulture);

    static string TextOf(bool value) => value ? "true" : "false";
}
