using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Tavrin.Engine;

/// <summary>Small values that survive a restart, by name: numbers and texts. They are written when the frame ends.</summary>
public static class DeviceStore
{
    static readonly JsonSerializerOptions layout = new()
    {
        WriteIndented = true,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        // A float that is no number must not keep everything else from being written.
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };
    static JsonObject? values;
    static bool hasChanged;

    static DeviceStore() => Statics.OnReset(Forget);

    static string FilePath => Path.Combine(Folders.Data, "device.json");

    static JsonObject Values => values ??= Read();

    public static bool Has(string name) => Values.ContainsKey(name);

    public static int GetInt(string name, int missing = 0) => Get(name, missing);
    public static float GetFloat(string name, float missing = 0) => Get(name, missing);
    public static string GetString(string name, string missing = "") => Get(name, missing);

    public static void SetInt(string name, int value) => Set(name, value);
    public static void SetFloat(string name, float value) => Set(name, value);
    public static void SetString(string name, string value) => Set(name, value);

    public static void Delete(string name) => hasChanged |= Values.Remove(name);

    public static void DeleteAll()
    {
        Values.Clear();
        hasChanged = true;
    }

    /// <summary>Writes at once what has changed. The old file stays until the new one is complete.</summary>
    public static void Save()
    {
        if (!hasChanged) return;
        hasChanged = false;
        try
        {
            var next = FilePath + ".new";
            File.WriteAllText(next, Values.ToJsonString(layout));
            File.Move(next, FilePath, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"Settings could not be saved: {error.Message}");
        }
    }

    /// <summary>Drops what is in memory, so that the file is read again.</summary>
    static void Forget()
    {
        values = null;
        hasChanged = false;
    }

    /// <summary>A value of another kind counts as missing.</summary>
    static T Get<T>(string name, T missing) =>
        Values[name] is JsonValue value && value.TryGetValue<T>(out var found) ? found : missing;

    static void Set<T>(string name, T value)
    {
        // As it will be read from the file, where a number is a number.
        Values[name] = JsonValue.Create(JsonSerializer.SerializeToElement(value, layout));
        hasChanged = true;
    }

    static JsonObject Read()
    {
        try
        {
            if (!File.Exists(FilePath)) return [];
            var options = new JsonDocumentOptions { AllowDuplicateProperties = false };
            if (JsonNode.Parse(File.ReadAllText(FilePath), documentOptions: options) is not JsonObject read) return [];
            // Texts are decoded only when they are used. One that cannot be has to show now.
            read.ToJsonString(layout);
            return read;
        }
        catch (Exception error) when (error is IOException or JsonException or InvalidOperationException)
        {
            EngineLog.Warning($"Settings are damaged and begin anew: {error.Message}");
            return [];
        }
    }
}
