/*
 * Lists three types of game settings as an array of LuaBinder.
 */
using Tavrin.Settings;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] settingsTypes =
    [
        typeof(BattleAllSetting),
        typeof(GameSettings),
        typeof(SensitivityData),
    ];
}
