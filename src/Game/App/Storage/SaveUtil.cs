using System.Globalization;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// Values by key in one text file, which is written a second after the last change. Any thread may call. Keys hold
/// neither '|' nor line breaks, and texts no line breaks.
/// </summary>
public static class SaveUtil
{
    /// <summary>Milliseconds from the last change to the file.</summary>
    public const double INTERVAL = 1000;

    static readonly Dictionary<string, object?> m_dict = [];
    static readonly Lock m_WriteLock = new();
    static readonly Timer m_Timer = new(static _ => Save());

    static SaveUtil()
    {
        Load();
        Statics.OnReset(Load);
    }

    enum DataType { Int = 0, Float = 1, String = 2, Object = 3 }

    static string FILE_PATH => Path.Combine(Folders.Data, "plix.save");

    public static void SetInt(string key, int value) => Set(key, value);

    public static void SetFloat(string key, float value) => Set(key, value);

    public static void SetString(string key, string value) => Set(key, value);

    /// <summary>Numbers, texts, and arrays of them.</summary>
    public static void SetObject(string key, object? value)
    {
        SerializeUtil.Serialize(value);
        Set(key, value);
    }

    /// <summary>A stored value of another type is an error here, as in <see cref="GetFloat"/> and <see cref="GetObject"/>.</summary>
    public static int GetInt(string key, int defaultValue = 0) => GetObject(key, defaultValue);

    public static float GetFloat(string key, float defaultValue = 0) => GetObject(key, defaultValue);

    /// <summary>Null when the stored value is no text.</summary>
    public static string? GetString(string key, string? defaultValue = null)
    {
        lock (m_WriteLock) return m_dict.TryGetValue(key, out var value) ? value as string : defaultValue;
    }

    public static T? GetObject<T>(string key, T? defaultValue = default)
    {
        lock (m_WriteLock) return m_dict.TryGetValue(key, out var value) ? (T?)value : defaultValue;
    }

    public static bool HasKey(string key)
    {
        lock (m_WriteLock) return m_dict.ContainsKey(key);
    }

    public static void DeleteKey(string key)
    {
        lock (m_WriteLock)
        {
            m_dict.Remove(key);
            SaveSoon();
        }
    }

    /// <summary>Forgets everything and deletes the file at once.</summary>
    public static void DeleteAll()
    {
        lock (m_WriteLock)
        {
            m_dict.Clear();
            File.Delete(FILE_PATH);
        }
    }

    static void Set(string key, object? value)
    {
        if (key.AsSpan().ContainsAny('|', '\r', '\n')) throw new ArgumentException($"'{key}' cannot be a key.");
        if (value is string text && text.AsSpan().ContainsAny('\r', '\n')) throw new ArgumentException("A stored text has one line.");
        lock (m_WriteLock)
        {
            m_dict[key] = value;
            SaveSoon();
        }
    }

    static void SaveSoon() => m_Timer.Change(TimeSpan.FromMilliseconds(INTERVAL), Timeout.InfiniteTimeSpan);

    static void Save()
    {
        lock (m_WriteLock)
        {
            try
            {
                if (m_dict.Count == 0)
                {
                    File.Delete(FILE_PATH);
                    return;
                }
                // The old file stays until the new one is complete.
                var next = FILE_PATH + ".new";
                File.WriteAllLines(next, m_dict.Select(static pair => Format(pair.Key, pair.Value)));
                File.Move(next, FILE_PATH, overwrite: true);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                EngineLog.Error($"The save file could not be written: {error.Message}");
            }
        }
    }

    static void Load()
    {
        lock (m_WriteLock)
        {
            m_Timer.Change(Timeout.Infinite, Timeout.Infinite);
            m_dict.Clear();
            if (!File.Exists(FILE_PATH)) return;
            foreach (var line in File.ReadLines(FILE_PATH))
                if (!TryRead(line)) EngineLog.Warning($"A line of the save file is damaged and left out: {line}");
        }
    }

    static string Format(string key, object? value) => value switch
    {
        int number => string.Create(CultureInfo.InvariantCulture, $"{(int)DataType.Int}|{key}|{number}"),
        float number => string.Create(CultureInfo.InvariantCulture, $"{(int)DataType.Float}|{key}|{number}"),
        string text => $"{(int)DataType.String}|{key}|{text}",
        _ => $"{(int)DataType.Object}|{key}|{Convert.ToBase64String(SerializeUtil.Serialize(value))}",
    };

    static bool TryRead(string line)
    {
        if (line.Split('|', 3) is not [var type, var key, var text]) return false;
        try
        {
            return m_dict.TryAdd(key, type switch
            {
                "0" => int.Parse(text, CultureInfo.InvariantCulture),
                "1" => float.Parse(text, CultureInfo.InvariantCulture),
                "2" => text,
                _ => SerializeUtil.Deserialize(Convert.FromBase64String(text)),
            });
        }
        catch (Exception error) when (error is FormatException or OverflowException or InvalidDataException or System.Text.Json.JsonException)
        {
            return false;
        }
    }
}
