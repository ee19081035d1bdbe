using Tavrin.Character;
using Tavrin.Network;

namespace Tavrin.Items;

/// <summary>The items of a player, on the server and on his client.</summary>
public sealed partial class ItemSyncComp : CharacterNetCompoentBase
{
    /// <summary>Server: for each item, up to how many of it the player wants picked up.</summary>
    public readonly Dictionary<int, int> m_ItemPickSetting = [];

    /// <summary>Server: a weapon part that a better one replaces is dropped instead of kept.</summary>
    public bool m_AutoAbandon;

    [Command]
    void OnCmd_PickSettingModify(int[]? propId, int[]? values)
    {
        if (propId == null || values == null || propId.Length != values.Length) return;
        for (var i = 0; i < propId.Length; i++) m_ItemPickSetting[propId[i]] = values[i];
    }

    [Command]
    void OnCmd_AutoAbandonModify(bool isBool) => m_AutoAbandon = isBool;
}
