using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.App;

public static partial class Util
{
    /// <summary>The scripts keep here whether the view is open, and nobody else sets it.</summary>
    public static bool BattleSettingViewOpenBoo;
    /// <inheritdoc cref="BattleSettingViewOpenBoo"/>
    public static bool RoleSkillViewOpenBoo;

    /// <param name="type">1 for information, 2 for a warning, 3 for an error.</param>
    public static void log(int type, params object?[] parts)
    {
        switch (type)
        {
            case 1: Log.log(parts); break;
            case 2: Log.logWarning(parts); break;
            case 3: Log.logError(parts); break;
        }
    }

    public static void SetLogSwitcher(bool isOpenLog, bool isOpenError, bool isOpenWarning) =>
        Log.setLogSwitcher(isOpenLog, isOpenError, isOpenWarning);

    /// <summary>Test command: the server puts an item before the player's feet, where it allows that.</summary>
    public static void requestServerToCreateItem(int itemId)
    {
        Log.log("请求生成物品", itemId);
        CharacterManager.GetLocalCharacter()?.SyncNetComp?.TestCreateItem(itemId);
    }

    public static Vector3 getLocalPlayerPosition() =>
        CharacterManager.GetLocalCharacter() is { } character && character.Actor.IsAlive() ? character.Actor.Transform.Position : Vector3.Zero;

    /// <summary>0 without a battle.</summary>
    public static int GetCurrMapId() => TavrinNetworkManager.Instance?.mapID ?? 0;
}
