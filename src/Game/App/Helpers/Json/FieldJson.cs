using System.Text.Json;

namespace Tavrin.App;

/// <summary>JSON of the records that hold their values in fields, as those of the backend and of the content server do.</summary>
public static class FieldJson
{
    public static readonly JsonSerializerOptions Options = new() { IncludeFields = true };
}
