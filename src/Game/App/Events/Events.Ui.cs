using System.Numerics;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.App;

public static partial class Events
{
    /// <summary>uint item, int index, ClothesAbandonType.</summary>
    public static readonly EventName<uint, int, ClothesAbandonType> BAG_ABANDON_CLOTHES_ITEM = new();
    /// <summary>uint item, int count.</summary>
    public static readonly EventName<uint, int> BAG_ABANDON_ITEM = new();
    public static readonly EventName<BagShowType> BAG_CHANGE_BAG_OR_CLOTHES_LIST = new();
    /// <summary>int index.</summary>
    public static readonly EventName<int> BAG_CHANGE_CLOTHES_PROJECT = new();
    /// <summary>CharEqpItemType, uint item.</summary>
    public static readonly EventName<CharEqpItemType, uint> BAG_DIS_TAKE_ITEM = new();
    /// <summary>uint item, CharEqpItemType.</summary>
    public static readonly EventName<uint, CharEqpItemType> BAG_DIS_TAKE_SPECIAL = new();
    /// <summary>CharEqpItemType, uint item.</summary>
    public static readonly EventName<CharEqpItemType, uint> BAG_DROP_EQUIPMENT = new();
    /// <summary>uint new weapon, uint old weapon.</summary>
    public static readonly EventName<uint, uint> BAG_MELEE_WEAPON_TAKE = new();
    /// <summary>The player set whether scopes can be changed in battle.</summary>
    public static readonly EventName BAG_MIRROR_LIST_UPDATE = new();
    /// <summary>uint item, uint replaced item, ClothesAbandonType.</summary>
    public static readonly EventName<uint, uint, ClothesAbandonType> BAG_PICK_UP_CLOTHES_ITEM = new();
    /// <summary>uint item, int count.</summary>
    public static readonly EventName<uint, int> BAG_PICK_UP_ITEM = new();
    /// <summary>uint item.</summary>
    public static readonly EventName<uint> BAG_SELECT_GRENADE = new();
    /// <summary>CharEqpItemType target, uint item, int config id, CharEqpItemType origin.</summary>
    public static readonly EventName<CharEqpItemType, uint, int, CharEqpItemType> BAG_TAKE_ITEM = new();
    /// <summary>uint item, CharEqpItemType.</summary>
    public static readonly EventName<uint, CharEqpItemType> BAG_TAKE_SPECIAL = new();
    /// <summary>uint item, int config id.</summary>
    public static readonly EventName<uint, int> BAG_USE_ITEM = new();
    /// <summary>CharEqpItemType target, uint weapon, CharEqpItemType origin.</summary>
    public static readonly EventName<CharEqpItemType, uint, CharEqpItemType> BAG_WEAPON_TAKE = new();
    public static readonly EventName<bool> CLIENT_SHOW_BIG_MAP = new();
    public static readonly EventName CMD_GETOFF_MOUNT = new();
    public static readonly EventName GO_DOWN_CABLEWAY = new();
    public static readonly EventName GO_UP_CABLEWAY = new();
    /// <summary>Vector2 stick, bool runs.</summary>
    public static readonly EventName<Vector2, bool> HUD_CONTROL_JOYSTICK_MOVE = new();
    /// <summary>bool sprints.</summary>
    public static readonly EventName<bool> HUD_CONTROL_JOYSTICK_UP = new();
    /// <summary>bool dragging.</summary>
    public static readonly EventName<bool> HUD_DRAG_STATE = new();
    /// <summary>Vector2 pixels.</summary>
    public static readonly EventName<Vector2> HUD_FIRE_RIGHT_MOVE = new();
    /// <summary>The player attacks, with whatever he holds.</summary>
    public static readonly EventName HUD_START_FIRE = new();
    /// <summary>Vector2 pixels times sensitivity.</summary>
    public static readonly EventName<Vector2> HUD_FREE_DRAY_EVENT = new();
    /// <summary>bool sprints.</summary>
    public static readonly EventName<bool> HUD_FREE_JOYSTICK_UP = new();
    public static readonly EventName HUD_TIME_TWEEN_ON_CLICK_CANCEL = new();
    /// <summary>The player set whether marks are shown.</summary>
    public static readonly EventName<bool> IS_SHOW_MARK = new();
    public static readonly EventName JUMP_PARADROP = new();
    /// <summary>The layout of the HUD has changed: its panels place their controls anew.</summary>
    public static readonly EventName Custom_Setting = new();
    public static readonly EventName KEEP_CUSTOM_SETTING = new();
    /// <summary>Also for the scripts.</summary>
    public static readonly EventName<bool> KEEP_CUSTOM_SETTING_TO_LUA = new();
    /// <summary>float seconds held.</summary>
    public static readonly EventName<float> MSG_ACTION_BURST_ATTACK = new();
    public static readonly EventName MSG_ACTION_DRAW = new();
    /// <summary>int weapon.</summary>
    public static readonly EventName<int> MSG_ACTION_NORMAL_ATTACK = new();
    public static readonly EventName MSG_ACTION_SPRINT_INTERVAL_CMD_SERVER = new();
    /// <summary>Vector2 screen point.</summary>
    public static readonly EventName<Vector2> MSG_ACTION_SPRINT_SHOW = new();
    public static readonly EventName MSG_ACTION_SPRINT_SHUTDOWN = new();
    /// <summary>bool locked.</summary>
    public static readonly EventName<bool> MSG_ACTION_SPRINT_STATE_CHANGE = new();
    public static readonly EventName<bool> MSG_ACTION_SPRINT_VIEW_STATE = new();
    /// <summary>The player set whether there is a left fire button.</summary>
    public static readonly EventName<bool> MSG_FIRELEFT_BTN_STATE = new();
    /// <summary>uint box.</summary>
    public static readonly EventName<uint> MSG_GUIDE_KILLEDBOXBTN_CLICK = new();
    /// <summary>NetworkIdentity player.</summary>
    public static readonly EventName<NetworkIdentity> MSG_GUIDE_PICKUP_FIRST_WEAPON = new();
    public static readonly EventName MSG_MOTION_CLOSE = new();
    public static readonly EventName MSG_RESCUE_EXCUTE = new();
    /// <summary>The player set whether a blocked weapon shows.</summary>
    public static readonly EventName<bool> MSG_WEAPON_BARRIER_STATE = new();
    public static readonly EventName OPEN_PARADROP = new();
    /// <summary>uint target.</summary>
    public static readonly EventName<uint> PARACHUTING_CANCEL_FOLLOW = new();
    /// <summary>uint target.</summary>
    public static readonly EventName<uint> PARACHUTING_FOLLOW = new();
    /// <summary>uint target.</summary>
    public static readonly EventName<uint> PARACHUTING_REQUEST_INVITE = new();
    public static readonly EventName PARACHUTING_REQUEST_INVITEALL = new();
    /// <summary>uint target.</summary>
    public static readonly EventName<uint> PARACHUTING_REQUEST_TRANSFER = new();
    /// <summary>uint inviter, ResponseType.</summary>
    public static readonly EventName<uint, ResponseType> PARACHUTING_RESPONSE_INVITE = new();
    /// <summary>uint giver, ResponseType.</summary>
    public static readonly EventName<uint, ResponseType> PARACHUTING_RESPONSE_TRANSFER = new();
    public static readonly EventName<bool> SET_SCOPE_ACTIVE = new();
    public static readonly EventName<float> SPRINTLEFT_Y = new();
}
