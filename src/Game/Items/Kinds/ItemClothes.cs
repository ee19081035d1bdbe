/*
 * Looks up the clothing row of an id and keeps it together with the avatar part that it names.
 */
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>A piece of clothing that lies in the world.</summary>
public sealed class ItemClothes : Item
{
    public int itemID;
    public AvatarPartType PartType;

    public Configs.AvatarItem? AvatarItem { get; private set; }

    public void DataInit(int canID)
    {
        itemID = canID;
        // An id without a row leaves AvatarItem null and PartType at its earlier value, though
        // itemID is already set.
        AvatarItem = Configs.Avatar.GetValueOrDefault(canID);
        if (AvatarItem != null) PartType = (AvatarPartType)AvatarItem.Part;
        else EngineLog.Error($"-------------ItemClothes-------------AvatarItem is Null:{canID}");
    }

    public void onServerInit(int canID)
    {
        onServerInit();
        DataInit(canID);
    }
}
