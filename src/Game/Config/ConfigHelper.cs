using Tavrin.Engine;
using static Tavrin.Config.Configs;

namespace Tavrin.Config;

/// <summary>Look-ups of single rows. What is worked out from several, such as the first clothes, is in <see cref="ConfigsHelper"/>.</summary>
public static class ConfigHelper
{
    /// <summary>The slots of every blueprint: blueprint id, slot id, row. Made at the first use.</summary>
    static Dictionary<int, Dictionary<int, BluePrintSettingItem>>? bluePrintDict;

    static ConfigHelper() => Statics.OnReset(() => bluePrintDict = null);

    public static CardsPropertyItem? getCardsPropertyCfg(int id) => CardsProperty.GetValueOrDefault(id);

    public static Buff_DataItem? getBufferItemCfg(int id) => Buff_Data.GetValueOrDefault(id);

    /// <summary>The template of a buff's effect.</summary>
    public static string fillBufferEffectPath(string name) => $"Assets/GameAssets/Effect/Prefabs/BufferEffects/{name}.prefab";

    public static BluePrintSettingItem? getBluePrintSettingCfg(int designID, int slotIndex)
    {
        if (bluePrintDict == null)
        {
            bluePrintDict = [];
            foreach (var slot in BluePrintSetting.Values)
            {
                if (!bluePrintDict.TryGetValue(slot.BluePrintId, out var slots)) bluePrintDict[slot.BluePrintId] = slots = [];
                slots.Add(slot.SlotsId, slot);
            }
        }

        return bluePrintDict.GetValueOrDefault(designID)?.GetValueOrDefault(slotIndex);
    }
}
