using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tavrin.Engine;

/// <summary>Brings together what two have made of the same values.</summary>
static class JsonMerge
{
    /// <summary>Theirs, with what was changed here. Where both have changed something, each part of it counts by itself, also within a text that holds JSON.</summary>
    public static JsonObject Merge(JsonObject before, JsonObject mine, JsonObject theirs)
    {
        var merged = new JsonObject();
        foreach (var name in theirs.Concat(mine).Select(static value => value.Key).Distinct())
            if (Merge(before[name], mine[name], theirs[name]) is { } value) merged[name] = value;
        return merged;
    }

    static JsonNode? Merge(JsonNode? before, JsonNode? mine, JsonNode? theirs)
    {
        if (JsonNode.DeepEquals(before, mine)) return theirs?.DeepClone();
        if (JsonNode.DeepEquals(before, theirs)) return mine?.DeepClone();
        if (mine is JsonObject my && theirs is JsonObject their) return Merge(before as JsonObject ?? [], my, their);
        return Parse(mine) is { } myParts && Parse(theirs) is { } theirParts
            ? JsonValue.Create(Merge(Parse(before) ?? [], myParts, theirParts).ToJsonString(DeviceFile.Compact))
            : mine?.DeepClone();
    }

    /// <summary>Null for what is no text, or one that holds something else.</summary>
    static JsonObject? Parse(JsonNode? value)
    {
        if (value is not JsonValue || value.GetValueKind() != JsonValueKind.String || value.GetValue<string>() is not ['{', ..] text) return null;
        try
        {
            return JsonNode.Parse(text) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
