using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.App;

/// <summary>The device's own store of small values, as the game and its scripts use it.</summary>
public static class Cache
{
    /// <summary>What a number is that was never set.</summary>
    const int Missing = -9999;

    public static void SetBool(string? key, bool value) => SetInt(key, value ? 1 : 0);

    public static bool GetBool(string key) => GetInt(key) == 1;

    public static void SetInt(string? key, int value)
    {
        if (key != null) DeviceStore.SetInt(key, value);
    }

    public static int GetInt(string key) => DeviceStore.GetInt(key, Missing);

    public static void SetFloat(string? key, float value)
    {
        if (key != null) DeviceStore.SetFloat(key, value);
    }

    public static float GetFloat(string key) => DeviceStore.GetFloat(key, Missing);

    public static void SetString(string? key, string value)
    {
        if (key != null) DeviceStore.SetString(key, value);
    }

    public static string? GetString(string key) => DeviceStore.Has(key) ? DeviceStore.GetString(key) : null;

    /// <summary>Stores a script table as JSON.</summary>
    public static void SetToJson(string? key, ScriptTable? table)
    {
        if (key == null || table == null) return;
        using var encode = JsonFunction("encode");
        if (encode?.Ask<ScriptTable, string>(table) is not { } text) return;
        DeviceStore.SetString(key, $"{{\"table\":{text}}}");
        Log.logError("设置json成功");
    }

    public static ScriptTable? GetFromJson(string key)
    {
        if (GetString(key) is not { } text) return null;
        using var decode = JsonFunction("decode");
        using var pack = decode?.Ask<string, ScriptTable>(text);
        return pack?.Get<ScriptTable>("table");
    }

    public static void RemovekeyValue(string key) => DeviceStore.Delete(key);

    public static void Clear() => DeviceStore.DeleteAll();

    /// <summary>A function of the scripts' own JSON module, which knows their tables best. Numbers as keys become texts.</summary>
    static ScriptFunction? JsonFunction(string name)
    {
        using var json = LuaManager.instance?.lua?.Run<ScriptTable>("local json = require('cjson').new() json.encode_sparse_array(true) return json");
        return json?.GetFunction(name);
    }
}
