/*
 * Holds the shared event keys for changes to the bag, nearby items, clothes, weapon slots and
 * ammunition. Most have no type arguments, so they signal only that something changed, and a
 * listener has to read the new state elsewhere. Where there are type arguments, they fix what is
 * passed and in which order. The class is partial, so a field name must be unique across all of
 * Events.
 */
using Tavrin.Combat;

namespace Tavrin.App;

public static partial class Events
{
    public static readonly EventName AIR_LIST_PLAYER_DIC_UPDATE = new();
    public static readonly EventName ASSISTANT_WEAPON_INFO_UPDATE = new();
    public static readonly EventName BAG_BEAR_INFO_UPDATE = new();
    public static readonly EventName BAG_CONSUME_LIST_UPDATE = new();
    public static readonly EventName BAG_GRENADE_LIST_UPDATE = new();
    public static readonly EventName BAG_LIST_UPDATE = new();
    public static readonly EventName BAG_WEAPON_INFO_UPDATE = new();
    public static readonly EventName BODY_WEAPON_INFO_UPDATE = new();
    public static readonly EventName CLOTHES_LIST_UPDATE = new();
    public static readonly EventName HEAD_WEAPON_INFO_UPDATE = new();
    public static readonly EventName MAIN_WEAPON_INFO_UPDATE = new();
    /// <summary>uint box.</summary>
    public static readonly EventName<uint> MSG_GUIDE_KILLEDBOXBTN_SHOW = new();
    /// <summary>SlotController, int weapon slot.</summary>
    public static readonly PlayerEventName<SlotController, int> MSG_PICKUP_SLOT_EQUIP = new();
    /// <summary>
    /// Takes no slot or controller, unlike MSG_PICKUP_SLOT_EQUIP, so a handler written for one does
    /// not fit the other.
    /// </summary>
    public static readonly PlayerEventName MSG_PICKUP_SLOT_EQUIP_DONTSHOW = new();
    public static readonly EventName NEAR_CHECK_REFRESH = new();
    public static readonly EventName NEAR_LIST_UPDATE = new();
    public static readonly EventName NEAR_WEAPON_INFO_UPDATE = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_AMMO_CHANGED = new();
    /// <summary>int item.</summary>
    public static readonly EventName<int> PICKUP_AMMO = new();
    /// <summary>
    /// Passes no item, whereas PICKUP_AMMO passes an int for it.
    /// </summary>
    public static readonly EventName REFRESH_AMMO = new();
    public static readonly EventName RESERVE_WEAPON_INFO_UPDATE = new();
    public static readonly EventName SPECIAL_WEAPON_INFO_UPDATE = new();
}
