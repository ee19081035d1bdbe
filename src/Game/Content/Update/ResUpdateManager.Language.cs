using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Content;

public sealed partial class ResUpdateManager
{
    /// <summary>Chosen once a process.</summary>
    static string curLanguage = "";

    /// <summary>A text of the update's screens, in the language that the player chose before, or in the device's.</summary>
    public static string GetLanguageDescByID(int ID)
    {
        if (curLanguage == "") initCurLanguage();
        return Configs.HotUpdateLanguage.TryGetValue(ID, out var row) ? LanguageUtil.Text(row, curLanguage) ?? "" : "no config";
    }

    static void initCurLanguage()
    {
        var key = Cache.GetString("quenLanguageSelect");
        Log.log("缓存中的语言", key);
        if (string.IsNullOrEmpty(key))
        {
            foreach (var row in Configs.LanguageType.Values)
            {
                if (row.Enable != 1 || row.EngineFlag != Device.Language) continue;
                curLanguage = row.Abbreviation;
                break;
            }
        }
        else if (Configs.LanguageType.TryGetValue(key, out var chosen))
        {
            curLanguage = chosen.Abbreviation;
        }
        else
        {
            Log.logError("不存在的语言配置", key);
        }
        if (curLanguage == "") curLanguage = "EN";
        Log.log("当前语言设置", curLanguage);
    }
}
