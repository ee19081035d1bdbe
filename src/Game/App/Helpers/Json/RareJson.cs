/*
 * Reads JSON in one pass with a stack of open containers instead of recursion, and writes trees
 * through the nodes' own Serialize. Characters gather in a buffer until a colon turns them into a
 * name, or a comma or closing bracket stores them in the current container. A container is
 * attached to its parent as soon as it opens, so children added later are already part of the
 * tree.
 */
using System.Globalization;
using System.Text;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// A lenient JSON reader and writer for small descriptions. All values are read as texts, empty ones not at all, and
/// texts are written without escapes. For everything else there is <c>System.Text.Json</c>.
/// </summary>
public static class RareJson
{
    /// <summary>The outermost object or array; null for an empty text.</summary>
    public static JsonNode? ParseJson(string strJson)
    {
        strJson = strJson.Trim();
        if (strJson == "") return null;
        var open = new Stack<JsonNode>();
        JsonNode? current = null;
        var name = "";
        var value = new StringBuilder();
        var isQuoted = false;

        for (var i = 0; i < strJson.Length; i++)
        {
            var c = strJson[i];
            switch (c)
            {
                case '"':
                    isQuoted = !isQuoted;
                    break;
                // This stands before the quoted case, so line breaks are dropped inside quoted
                // texts too.
                case '\r' or '\n':
                    break;
                case '\\':
                    // Stepping past the backslash here keeps an escaped quotation mark from
                    // toggling isQuoted.
                    i++;
                    if (isQuoted && i < strJson.Length) value.Append(Unescape(strJson, ref i));
                    break;
                // The cases below see only unquoted characters, so the comma and brackets in
                // "a,[b]" stay text.
                case var _ when isQuoted:
                    value.Append(c);
                    break;
                case ' ' or '\t':
                    break;
                case '{' or '[':
                    name = name.Trim();
                    JsonNode container = c == '{' ? new JsonObject(name) : new JsonArray(name);
                    Store(current, name, container);
                    open.Push(container);
                    current = container;
                    Clear();
                    break;
                case '}' or ']':
                    if (!open.TryPop(out _))
                    {
                        EngineLog.Error($"解析{strJson}文件失败!");
                        throw new FormatException("JSON Parse: Too many closing brackets");
                    }
                    // The last value has no comma after it, so the bracket stores it. After a
                    // nested container the buffer is empty and nothing is added twice.
                    if (value.Length > 0) Store(current, name.Trim(), value.ToString());
                    // When the outermost container closes, the stack is empty and current stays on
                    // it, ready to be returned.
                    if (open.TryPeek(out var above)) current = above;
                    Clear();
                    break;
                case ':':
                    name = value.ToString();
                    value.Clear();
                    break;
                case ',':
                    // The text becomes a node of the string kind, so a 5 that was read is written
                    // back as "5".
                    if (value.Length > 0) Store(current, name, value.ToString());
                    Clear();
                    break;
                default:
                    value.Append(c);
                    break;
            }
        }
        if (isQuoted) throw new FormatException("JSON Parse: Quotation marks seems to be messed up.");
        return current;

        void Clear()
        {
            name = "";
            value.Clear();
        }
    }

    /// <param name="bFormat">On lines of their own, indented by two blanks.</param>
    public static void Serialize(JsonNode node, string strJsonFile, bool bFormat)
    {
        // Checked before the writer opens, because opening empties an existing file.
        if (node is not (JsonObject or JsonArray)) throw new ArgumentException("JSON Serialize: Json root node is not obj or array!");
        using var writer = new StreamWriter(strJsonFile);
        node.Serialize(writer, bFormat ? 0 : -1, bSpace: false);
    }

    /// <summary>
    /// An array ignores the name, and an object drops a value without one. The outermost container
    /// arrives with a null parent and is stored nowhere.
    /// </summary>
    static void Store(JsonNode? container, string name, JsonNode node)
    {
        if (container is JsonArray) container.Add(node);
        else if (name != "") container?.Add(name, node);
    }

    /// <summary>The character that an escape stands for. The index moves to the last one that belongs to it.</summary>
    static char Unescape(string text, ref int index)
    {
        switch (text[index])
        {
            case 'b': return '\b';
            case 'f': return '\f';
            case 'n': return '\n';
            case 'r': return '\r';
            case 't': return '\t';
            case 'u':
                if (index + 4 >= text.Length) throw new FormatException("JSON Parse: An escape lacks some of its four digits.");
                index += 4;
                return (char)ushort.Parse(text.AsSpan(index - 3, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
            default: return text[index];
        }
    }
}
