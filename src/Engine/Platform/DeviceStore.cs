using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tavrin.Engine;

/// <summary>Small values that survive a restart, by name: numbers and texts. They are written when the frame ends, on another thread.</summary>
public static class DeviceStore
{
    /// <summary>Milliseconds until a file that could not be written is tried again.</summary>
    const int RetryPause = 5000;

    static JsonObject? values;
    /// <summary>Where the values came from, and go back to.</summary>
    static string folder = "";
    static volatile bool hasChanged;
    static long nextTry;
    static volatile EStoreFault fault;
    static Task writing = Task.CompletedTask;

    static DeviceStore() => Statics.OnReset(Forget);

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

    /// <summary>What the player has to be told of his file. Each fault is given once.</summary>
    public static EStoreFault TakeFault()
    {
        _ = Values;
        var taken = fault;
        if (taken != EStoreFault.None) fault = EStoreFault.None;
        return taken;
    }

    /// <summary>Begins to write what has changed. Changes that come meanwhile wait for the next call.</summary>
    public static void Save()
    {
        if (!hasChanged || !writing.IsCompleted || Environment.TickCount64 < nextTry) return;
        hasChanged = false;
        var (target, copy) = (folder, (JsonObject)Values.DeepClone());
        writing = Task.Run(() => Write(target, copy));
    }

    /// <summary>Returns when everything is written that can be.</summary>
    internal static void Finish()
    {
        writing.Wait();
        if (hasChanged) Write(folder, Values);
    }

    static void Write(string target, JsonObject written)
    {
        try
        {
            DeviceFile.Write(target, written);
            nextTry = 0;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Told once, however often it fails.
            if (nextTry == 0)
            {
                EngineLog.Warning($"Settings could not be saved: {error.Message}");
                fault = EStoreFault.Unsaved;
            }
            nextTry = Environment.TickCount64 + RetryPause;
            hasChanged = true;
        }
    }

    /// <summary>Drops what is in memory, so that the file is read again.</summary>
    static void Forget()
    {
        Finish();
        values = null;
        hasChanged = false;
        fault = EStoreFault.None;
        nextTry = 0;
    }

    /// <summary>A value of another kind counts as missing.</summary>
    static T Get<T>(string name, T missing) =>
        Values[name] is JsonValue value && value.TryGetValue<T>(out var found) ? found : missing;

    static void Set<T>(string name, T value)
    {
        // As it will be read from the file, where a number is a number.
        Values[name] = JsonValue.Create(JsonSerializer.SerializeToElement(value, DeviceFile.Layout));
        hasChanged = true;
    }

    static JsonObject Read()
    {
        folder = Folders.Data;
        var read = DeviceFile.Read(folder, out var found, out var isWhole);
        fault = Folders.Unwritable != null ? EStoreFault.Unsaved : found;
        hasChanged |= !isWhole && read.Count > 0;
        return read;
    }
}
