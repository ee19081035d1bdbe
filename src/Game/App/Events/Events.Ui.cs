namespace Tavrin.App;

public static partial class Events
{
    /// <summary>uint item, int index, ClothesAbandonType.</summary>
    public const string BAG_ABANDON_CLOTHES_ITEM = nameof(BAG_ABANDON_CLOTHES_ITEM);
    /// <summary>uint item, int count.</summary>
    public const string BAG_ABANDON_ITEM = nameof(BAG_ABANDON_ITEM);
    /// <summary>BagShowType.</summary>
    public const string BAG_CHANGE_BAG_OR_CLOTHES_LIST = nameof(BAG_CHANGE_BAG_OR_CLOTHES_LIST);
    /// <summary>int index.</summary>
    public const string BAG_CHANGE_CLOTHES_PROJECT = nameof(BAG_CHANGE_CLOTHES_PROJECT);
    /// <summary>CharEqpItemType, uint item.</summary>
    public const string BAG_DIS_TAKE_ITEM = nameof(BAG_DIS_TAKE_ITEM);
    /// <summary>uint item, CharEqpItemType.</summary>
    public const string BAG_DIS_TAKE_SPECIAL = nameof(BAG_DIS_TAKE_SPECIAL);
    /// <summary>CharEqpItemType, uint item.</summary>
    public const string BAG_DROP_EQUIPMENT = nameof(BAG_DROP_EQUIPMENT);
    /// <summary>uint new weapon, uint old weapon.</summary>
    public const string BAG_MELEE_WEAPON_TAKE = nameof(BAG_MELEE_WEAPON_TAKE);
    /// <summary>The player set whether scopes can be changed in battle. No arguments.</summary>
    public const string BAG_MIRROR_LIST_UPDATE = nameof(BAG_MIRROR_LIST_UPDATE);
    /// <summary>uint item, uint replaced item, ClothesAbandonType.</summary>
    public const string BAG_PICK_UP_CLOTHES_ITEM = nameof(BAG_PICK_UP_CLOTHES_ITEM);
    /// <summary>uint item, int count.</summary>
    public const string BAG_PICK_UP_ITEM = nameof(BAG_PICK_UP_ITEM);
    /// <summary>uint item.</summary>
    public const string BAG_SELECT_GRENADE = nameof(BAG_SELECT_GRENADE);
    /// <summary>CharEqpItemType target, uint item, int config id, CharEqpItemType origin.</summary>
    public const string BAG_TAKE_ITEM = nameof(BAG_TAKE_ITEM);
    /// <summary>uint item, CharEqpItemType.</summary>
    public const string BAG_TAKE_SPECIAL = nameof(BAG_TAKE_SPECIAL);
    /// <summary>uint item, int config id.</summary>
    public const string BAG_USE_ITEM = nameof(BAG_USE_ITEM);
    /// <summary>CharEqpItemType target, uint weapon, CharEqpItemType origin.</summary>
    public const string BAG_WEAPON_TAKE = nameof(BAG_WEAPON_TAKE);
    /// <summary>bool.</summary>
    public const string CLIENT_SHOW_BIG_MAP = nameof(CLIENT_SHOW_BIG_MAP);
    /// <summary>No arguments.</summary>
    public const string CMD_GETOFF_MOUNT = nameof(CMD_GETOFF_MOUNT);
    /// <summary>No arguments.</summary>
    public const string GO_DOWN_CABLEWAY = nameof(GO_DOWN_CABLEWAY);
    /// <summary>No arguments.</summary>
    public const string GO_UP_CABLEWAY = nameof(GO_UP_CABLEWAY);
    /// <summary>Vector2 stick, bool runs.</summary>
    public const string HUD_CONTROL_JOYSTICK_MOVE = nameof(HUD_CONTROL_JOYSTICK_MOVE);
    /// <summary>bool sprints.</summary>
    public const string HUD_CONTROL_JOYSTICK_UP = nameof(HUD_CONTROL_JOYSTICK_UP);
    /// <summary>bool dragging.</summary>
    public const string HUD_DRAG_STATE = nameof(HUD_DRAG_STATE);
    /// <summary>Vector2 pixels.</summary>
    public const string HUD_FIRE_RIGHT_MOVE = nameof(HUD_FIRE_RIGHT_MOVE);
    /// <summary>Vector2 pixels times sensitivity.</summary>
    public const string HUD_FREE_DRAY_EVENT = nameof(HUD_FREE_DRAY_EVENT);
    /// <summary>bool sprints.</summary>
    public const string HUD_FREE_JOYSTICK_UP = nameof(HUD_FREE_JOYSTICK_UP);
    /// <summary>No arguments.</summary>
    public const string HUD_TIME_TWEEN_ON_CLICK_CANCEL = nameof(HUD_TIME_TWEEN_ON_CLICK_CANCEL);
    /// <summary>The player set whether marks are shown. Argument: bool.</summary>
    public const string IS_SHOW_MARK = nameof(IS_SHOW_MARK);
    /// <summary>No arguments.</summary>
    public const string JUMP_PARADROP = nameof(JUMP_PARADROP);
    /// <summary>No arguments.</summary>
    public const string KEEP_CUSTOM_SETTING = nameof(KEEP_CUSTOM_SETTING);
    /// <summary>Also for the scripts. bool.</summary>
    public const string KEEP_CUSTOM_SETTING_TO_LUA = nameof(KEEP_CUSTOM_SETTING_TO_LUA);
    /// <summary>float seconds held.</summary>
    public const string MSG_ACTION_BURST_ATTACK = nameof(MSG_ACTION_BURST_ATTACK);
    /// <summary>No arguments.</summary>
    public const string MSG_ACTION_DRAW = nameof(MSG_ACTION_DRAW);
    /// <summary>int weapon.</summary>
    public const string MSG_ACTION_NORMAL_ATTACK = nameof(MSG_ACTION_NORMAL_ATTACK);
    /// <summary>No arguments.</summary>
    public const string MSG_ACTION_SPRINT_INTERVAL_CMD_SERVER = nameof(MSG_ACTION_SPRINT_INTERVAL_CMD_SERVER);
    /// <summary>Vector2 screen point.</summary>
    public const string MSG_ACTION_SPRINT_SHOW = nameof(MSG_ACTION_SPRINT_SHOW);
    /// <summary>No arguments.</summary>
    public const string MSG_ACTION_SPRINT_SHUTDOWN = nameof(MSG_ACTION_SPRINT_SHUTDOWN);
    /// <summary>bool locked.</summary>
    public const string MSG_ACTION_SPRINT_STATE_CHANGE = nameof(MSG_ACTION_SPRINT_STATE_CHANGE);
    /// <summary>bool.</summary>
    public const string MSG_ACTION_SPRINT_VIEW_STATE = nameof(MSG_ACTION_SPRINT_VIEW_STATE);
    /// <summary>The player set whether there is a left fire button. Argument: bool.</summary>
    public const string MSG_FIRELEFT_BTN_STATE = nameof(MSG_FIRELEFT_BTN_STATE);
    /// <summary>uint box.</summary>
    public const string MSG_GUIDE_KILLEDBOXBTN_CLICK = nameof(MSG_GUIDE_KILLEDBOXBTN_CLICK);
    /// <summary>NetworkIdentity player.</summary>
    public const string MSG_GUIDE_PICKUP_FIRST_WEAPON = nameof(MSG_GUIDE_PICKUP_FIRST_WEAPON);
    /// <summary>No arguments.</summary>
    public const string MSG_MOTION_CLOSE = nameof(MSG_MOTION_CLOSE);
    /// <summary>No arguments.</summary>
    public const string MSG_RESCUE_EXCUTE = nameof(MSG_RESCUE_EXCUTE);
    /// <summary>The player set whether a blocked weapon shows. Argument: bool.</summary>
    public const string MSG_WEAPON_BARRIER_STATE = nameof(MSG_WEAPON_BARRIER_STATE);
    /// <summary>No arguments.</summary>
    public const string OPEN_PARADROP = nameof(OPEN_PARADROP);
    /// <summary>uint target.</summary>
    public const string PARACHUTING_CANCEL_FOLLOW = nameof(PARACHUTING_CANCEL_FOLLOW);
    /// <summary>uint target.</summary>
    public const string PARACHUTING_FOLLOW = nameof(PARACHUTING_FOLLOW);
    /// <summary>uint target.</summary>
    public const string PARACHUTING_REQUEST_INVITE = nameof(PARACHUTING_REQUEST_INVITE);
    /// <summary>No arguments.</summary>
    public const string PARACHUTING_REQUEST_INVITEALL = nameof(PARACHUTING_REQUEST_INVITEALL);
    /// <summary>uint target.</summary>
    public const string PARACHUTING_REQUEST_TRANSFER = nameof(PARACHUTING_REQUEST_TRANSFER);
    /// <summary>uint inviter, ResponseType.</summary>
    public const string PARACHUTING_RESPONSE_INVITE = nameof(PARACHUTING_RESPONSE_INVITE);
    /// <summary>uint giver, ResponseType.</summary>
    public const string PARACHUTING_RESPONSE_TRANSFER = nameof(PARACHUTING_RESPONSE_TRANSFER);
    /// <summary>bool.</summary>
    public const string SET_SCOPE_ACTIVE = nameof(SET_SCOPE_ACTIVE);
    /// <summary>float.</summary>
    public const string SPRINTLEFT_Y = nameof(SPRINTLEFT_Y);
}
