using System.Text.Json;
using Tavrin.App;

namespace Tavrin.Content;

/// <summary>The manifest of a downloadable set of packs.</summary>
public sealed class BundleRoot
{
    /// <summary>The folder of its files, on the server and on the device.</summary>
    public string? name;
    /// <summary>The <see cref="BuildMark"/> of the build that they were made by.</summary>
    public string? ver;
    public BundleUnitModel[]? bUnits;

    /// <summary>Null for a text that is no manifest.</summary>
    public static BundleRoot? Parse(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<BundleRoot>(text, FieldJson.Options);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public string ToJson() => JsonSerializer.Serialize(this, FieldJson.Options);
}
