/*
 * Holds the ordered children of an array node and fills in the index-based members that do nothing
 * in the base class. The list has no gaps: setting index 9 of an array with two entries makes the
 * value its third.
 */
namespace Tavrin.App;

public sealed class JsonArray : JsonNode
{
    readonly List<JsonNode> m_lstValue = [];

    public JsonArray(string name) : base("null", JsonValueType.JsonValueType_Array) => m_Name = name;

    public override JsonArray AsArray => this;
    public override int Count => m_lstValue.Count;

    /// <summary>Setting an index that it lacks appends.</summary>
    public override JsonNode? this[int index]
    {
        get => index >= 0 && index < m_lstValue.Count ? m_lstValue[index] : null;
        set => Add(index, value ?? new JsonNode());
    }

    public override void Add(JsonNode node) => m_lstValue.Add(node);

    public override void Add(int index, JsonNode node)
    {
        if (index >= 0 && index < m_lstValue.Count) m_lstValue[index] = node;
        else m_lstValue.Add(node);
    }

    /// <summary>
    /// Unlike reading or setting, this throws for an index outside the list.
    /// </summary>
    public override void Remove(int index) => m_lstValue.RemoveAt(index);

    public override void Serialize(TextWriter writer, int nLevel, bool bSpace)
    {
        // −1 must be passed on unchanged; adding 1 would give 0 and switch the children to
        // indented output.
        var below = nLevel < 0 ? -1 : nLevel + 1;
        SerializeAll(writer, nLevel, '[', ']', Count, i => m_lstValue[i].Serialize(writer, below, bSpace: true));
    }
}
