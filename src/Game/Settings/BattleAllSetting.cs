using System.Globalization;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Settings;

/// <summary>The settings as the scripts pushed them. A push changes what it names and leaves the rest.</summary>
public static class BattleAllSetting
{
    static BattleAllSetting() => Statics.OnReset(() => dicSettingInfo = []);

    /// <summary>By id, in the order in which the ids first came.</summary>
    public static Dictionary<int, SettingInfo> dicSettingInfo { get; set; } = [];

    /// <summary>Takes over a table of settings by id, and applies all settings. A value of a wrong kind is an error for the calling script.</summary>
    public static void SaveSetting(ScriptTable? table)
    {
        Log.log("缓存设置表数据");
        if (table == null)
        {
            Log.logError("无设置表配置");
            return;
        }
        var entries = table.GetPairs();
        try
        {
            foreach (var (key, value) in entries)
            {
                var id = Convert.ToInt32(key, CultureInfo.InvariantCulture);
                if (!dicSettingInfo.TryGetValue(id, out var info)) dicSettingInfo[id] = info = new SettingInfo();
                Read(value as ScriptTable ?? throw new InvalidCastException($"Setting {id} is no table."), info);
            }
        }
        finally
        {
            foreach (var entry in entries) (entry.Value as IDisposable)?.Dispose();
        }
        GameSettings.Instance.SaveSetting();
    }

    static void Read(ScriptTable table, SettingInfo info)
    {
        foreach (var (name, value) in table.GetPairs())
        {
            switch (name)
            {
                case "value": info.value = (float)Convert.ToDouble(value, CultureInfo.InvariantCulture); break;
                case "propId": info.propId = Convert.ToInt32(value, CultureInfo.InvariantCulture); break;
                case "isOpen": info.isOpen = Convert.ToBoolean(value, CultureInfo.InvariantCulture); break;
            }
        }
    }
}
