using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tavrin.Engine;

/// <summary>
/// Small values that survive a restart, by name: numbers and texts. They are written when the frame ends, on another
/// thread. All windows of a player have the same: each writes only what it has changed, and takes over what the others have.
/// </summary>
public static class DeviceStore
{
    /// <summary>Milliseconds until a file that could not be written is tried again, and between two looks at what others have written.</summary>
    const int RetryPause = 5000, LookPause = 250;

    static JsonObject? values;
    /// <summary>The file as it was when it was last read or written here, and the values as they were when that began.</summary>
    static JsonObject known = [], sent = [];
    static DateTime stamp;
    /// <summary>Where the values came from, and go back to.</summary>
    static string folder = "";
    static bool hasChanged;
    static long nextTry, nextLook;
    static EStoreFault fault;
    static Task<Answer>? exchange;

    static DeviceStore() => Statics.OnReset(Forget);

    /// <summary>How often another window's changes have come in.</summary>
    public static int Renewals { get; private set; }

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
        fault = EStoreFault.None;
        return taken;
    }

    /// <summary>Begins to write what has changed, or to read what others have written. Changes that come meanwhile wait for a later call.</summary>
    public static void Save()
    {
        if (values == null || exchange is { IsCompleted: false }) return;
        TakeAnswer();
        var now = Environment.TickCount64;
        if (now < (hasChanged ? nextTry : nextLook)) return;
        nextLook = now + LookPause;
        if (hasChanged || DeviceFile.StampOf(folder) != stamp) Begin();
    }

    /// <summary>Returns when everything is written that can be.</summary>
    internal static void Finish()
    {
        TakeAnswer();
        if (!hasChanged) return;
        Begin();
        TakeAnswer();
    }

    static void Begin()
    {
        var (target, last, mine, writes) = (folder, known, (JsonObject)Values.DeepClone(), hasChanged);
        (sent, hasChanged) = (mine, false);
        exchange = Task.Run(() => Exchange(target, last, mine, writes));
    }

    static Answer Exchange(string target, JsonObject last, JsonObject mine, bool writes)
    {
        try
        {
            return new Answer(DeviceFile.Exchange(target, last, mine, writes, out var written), written, "");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new Answer(last, default, error.Message);
        }
    }

    /// <summary>Waits for what is under way.</summary>
    static void TakeAnswer()
    {
        if (exchange == null) return;
        var answer = exchange.Result;
        exchange = null;
        if (answer.Error != "")
        {
            // Told once, however often it fails.
            if (nextTry == 0)
            {
                EngineLog.Warning($"Settings could not be saved: {answer.Error}");
                fault = EStoreFault.Unsaved;
            }
            nextTry = Environment.TickCount64 + RetryPause;
            hasChanged = true;
            return;
        }
        (known, stamp, nextTry) = (answer.Values, answer.Stamp, 0);
        if (JsonNode.DeepEquals(known, sent)) return;
        values = JsonMerge.Merge(sent, Values, known);
        Renewals++;
    }

    /// <summary>Drops what is in memory, so that the file is read again.</summary>
    static void Forget()
    {
        Finish();
        values = null;
        hasChanged = false;
        fault = EStoreFault.None;
        nextTry = nextLook = Renewals = 0;
    }

    /// <summary>A value of another kind counts as missing.</summary>
    static T Get<T>(string name, T missing) =>
        Values[name] is JsonValue value && value.TryGetValue<T>(out var found) ? found : missing;

    static void Set<T>(string name, T value)
    {
        // As it will be read from the file, where a number is a number.
        var next = JsonValue.Create(JsonSerializer.SerializeToElement(value, DeviceFile.Layout));
        if (JsonNode.DeepEquals(Values[name], next)) return;
        Values[name] = next;
        hasChanged = true;
    }

    static JsonObject Read()
    {
        folder = Folders.Data;
        stamp = DeviceFile.StampOf(folder);
        var read = DeviceFile.Read(folder, out var found, out var isWhole);
        known = (JsonObject)read.DeepClone();
        fault = Folders.Unwritable != null ? EStoreFault.Unsaved : found;
        hasChanged |= !isWhole && read.Count > 0;
        return read;
    }

    /// <param name="Values">What the file says now.</param>
    /// <param name="Error">Empty when all went well.</param>
    sealed record Answer(JsonObject Values, DateTime Stamp, string Error);
}
