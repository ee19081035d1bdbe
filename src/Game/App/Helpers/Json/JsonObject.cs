/*
 * Keeps the children of an object node under their names, in insertion order, and writes them in
 * that order. Setting a name that exists replaces the value but keeps its place.
 */
namespace Tavrin.App;

public sealed class JsonObject : JsonNode
{
    readonly OrderedDictionary<string, JsonNode> m_dicValus = [];

    public JsonObject(string name) : base("null", JsonValueType.JsonValueType_Object) => m_Name = name;

    public override JsonObject AsObject => this;
    public override int Count => m_dicValus.Count;

    /// <summary>
    /// Only the getter is overridden, so assigning by position ends in the base setter, which does
    /// nothing.
    /// </summary>
    public override JsonNode? this[int index] => index >= 0 && index < Count ? m_dicValus.GetAt(index).Value : null;

    public override JsonNode? this[string key]
    {
        get => m_dicValus.GetValueOrDefault(key);
        set => Add(key, value ?? new JsonNode());
    }

    public override void Add(string key, JsonNode node) => m_dicValus[key] = node;

    public override void Remove(string key) => m_dicValus.Remove(key);

    public override void Serialize(TextWriter writer, int nLevel, bool bSpace)
    {
        if (Count > 0 && bSpace) writer.Write(GenerateSpace(2 * nLevel));
        var below = nLevel < 0 ? -1 : nLevel + 1;
        SerializeAll(writer, nLevel, '{', '}', Count, i =>
        {
            var (key, node) = m_dicValus.GetAt(i);
            // The indentation goes before the key, so the child gets bSpace false; otherwise
            // blanks would land between colon and value.
            writer.Write($"{GenerateSpace(2 * below)}\"{key}\":");
            node.Serialize(writer, below, bSpace: false);
        });
    }
}
