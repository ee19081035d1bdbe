namespace Tavrin.App;

public static partial class Events
{
    /// <summary>No arguments.</summary>
    public const string AIR_LIST_PLAYER_DIC_UPDATE = nameof(AIR_LIST_PLAYER_DIC_UPDATE);
    /// <summary>No arguments.</summary>
    public const string ASSISTANT_WEAPON_INFO_UPDATE = nameof(ASSISTANT_WEAPON_INFO_UPDATE);
    /// <summary>No arguments.</summary>
    public const string BAG_BEAR_INFO_UPDATE = nameof(BAG_BEAR_INFO_UPDATE);
    /// <summary>No arguments.</summary>
    public const string BAG_CONSUME_LIST_UPDATE = nameof(BAG_CONSUME_LIST_UPDATE);
    /// <summary>No arguments.</summary>
    public const string BAG_GRENADE_LIST_UPDATE = nameof(BAG_GRENADE_LIST_UPDATE);
    /// <summary>No arguments.</summary>
    public const string BAG_LIST_UPDATE = nameof(BAG_LIST_UPDATE);
    /// <summary>No arguments.</summary>
    public const string BAG_WEAPON_INFO_UPDATE = nameof(BAG_WEAPON_INFO_UPDATE);
    /// <summary>No arguments.</summary>
    public const string BODY_WEAPON_INFO_UPDATE = nameof(BODY_WEAPON_INFO_UPDATE);
    /// <summary>No arguments.</summary>
    public const string CLOTHES_LIST_UPDATE = nameof(CLOTHES_LIST_UPDATE);
    /// <summary>No arguments.</summary>
    public const string HEAD_WEAPON_INFO_UPDATE = nameof(HEAD_WEAPON_INFO_UPDATE);
    /// <summary>No arguments.</summary>
    public const string MAIN_WEAPON_INFO_UPDATE = nameof(MAIN_WEAPON_INFO_UPDATE);
    /// <summary>uint box.</summary>
    public const string MSG_GUIDE_KILLEDBOXBTN_SHOW = nameof(MSG_GUIDE_KILLEDBOXBTN_SHOW);
    /// <summary>SlotController, int weapon slot.</summary>
    public const string MSG_PICKUP_SLOT_EQUIP = nameof(MSG_PICKUP_SLOT_EQUIP);
    /// <summary>No arguments.</summary>
    public const string MSG_PICKUP_SLOT_EQUIP_DONTSHOW = nameof(MSG_PICKUP_SLOT_EQUIP_DONTSHOW);
    /// <summary>No arguments.</summary>
    public const string NEAR_CHECK_REFRESH = nameof(NEAR_CHECK_REFRESH);
    /// <summary>No arguments.</summary>
    public const string NEAR_LIST_UPDATE = nameof(NEAR_LIST_UPDATE);
    /// <summary>No arguments.</summary>
    public const string NEAR_WEAPON_INFO_UPDATE = nameof(NEAR_WEAPON_INFO_UPDATE);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_AMMO_CHANGED = nameof(ON_AMMO_CHANGED);
    /// <summary>int item.</summary>
    public const string PICKUP_AMMO = nameof(PICKUP_AMMO);
    /// <summary>No arguments.</summary>
    public const string REFRESH_AMMO = nameof(REFRESH_AMMO);
    /// <summary>No arguments.</summary>
    public const string RESERVE_WEAPON_INFO_UPDATE = nameof(RESERVE_WEAPON_INFO_UPDATE);
    /// <summary>No arguments.</summary>
    public const string SPECIAL_WEAPON_INFO_UPDATE = nameof(SPECIAL_WEAPON_INFO_UPDATE);
}
