namespace Tavrin.App;

public static partial class Events
{
    /// <summary>On the object itself. uint item, int index, ClothesAbandonType.</summary>
    public const string ACTION_ABANDON_CLOTHES_ITEM = nameof(ACTION_ABANDON_CLOTHES_ITEM);
    /// <summary>On the object itself. uint item, int count.</summary>
    public const string ACTION_ABANDON_ITEM = nameof(ACTION_ABANDON_ITEM);
    /// <summary>On the object itself. int index.</summary>
    public const string ACTION_CHANGE_CLOTHES_PROJECT = nameof(ACTION_CHANGE_CLOTHES_PROJECT);
    /// <summary>On the object itself. bool on.</summary>
    public const string ACTION_CHARGE = nameof(ACTION_CHARGE);
    /// <summary>On the object itself. CharEqpItemType, uint item.</summary>
    public const string ACTION_DROP_EQUIPMENT = nameof(ACTION_DROP_EQUIPMENT);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ACTION_MANUALRELOAD = nameof(ACTION_MANUALRELOAD);
    /// <summary>On the object itself. uint item, uint replaced item, ClothesAbandonType.</summary>
    public const string ACTION_PICK_UP_CLOTHES_ITEM = nameof(ACTION_PICK_UP_CLOTHES_ITEM);
    /// <summary>On the object itself. uint item, int count.</summary>
    public const string ACTION_PICK_UP_ITEM = nameof(ACTION_PICK_UP_ITEM);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ACTION_RELOAD = nameof(ACTION_RELOAD);
    /// <summary>On the object itself. uint item.</summary>
    public const string ACTION_SELECT_GRENADE = nameof(ACTION_SELECT_GRENADE);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ACTION_START_FIRE = nameof(ACTION_START_FIRE);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ACTION_STOP_FIRE = nameof(ACTION_STOP_FIRE);
    /// <summary>On the object itself. uint new weapon, uint old weapon.</summary>
    public const string ACTION_TAKE_MELEE_WEAPON = nameof(ACTION_TAKE_MELEE_WEAPON);
    /// <summary>On the object itself. CharEqpItemType, uint item.</summary>
    public const string ACTION_TAKE_OFF_ITEM = nameof(ACTION_TAKE_OFF_ITEM);
    /// <summary>On the object itself. uint item, CharEqpItemType.</summary>
    public const string ACTION_TAKE_OFF_SPECIAL_ITEM = nameof(ACTION_TAKE_OFF_SPECIAL_ITEM);
    /// <summary>On the object itself. CharEqpItemType target, uint item, int config id, CharEqpItemType origin.</summary>
    public const string ACTION_TAKE_ON_ITEM = nameof(ACTION_TAKE_ON_ITEM);
    /// <summary>On the object itself. uint item, CharEqpItemType.</summary>
    public const string ACTION_TAKE_ON_SPECIAL_ITEM = nameof(ACTION_TAKE_ON_SPECIAL_ITEM);
    /// <summary>On the object itself. CharEqpItemType target, uint weapon, CharEqpItemType origin.</summary>
    public const string ACTION_TAKE_ON_WEAPON = nameof(ACTION_TAKE_ON_WEAPON);
    /// <summary>On the object itself. uint item, int config id.</summary>
    public const string ACTION_USE_ITEM = nameof(ACTION_USE_ITEM);
    /// <summary>No arguments.</summary>
    public const string ACTIVE_QUITE_BATTLE = nameof(ACTIVE_QUITE_BATTLE);
    /// <summary>float yaw, float pitch.</summary>
    public const string AUTO_AIM = nameof(AUTO_AIM);
    /// <summary>No arguments.</summary>
    public const string BAG_CLOTHES_ITEM_PROJECT_UPDATE = nameof(BAG_CLOTHES_ITEM_PROJECT_UPDATE);
    /// <summary>No arguments.</summary>
    public const string BAG_CLOTHES_ITEM_UPDATE = nameof(BAG_CLOTHES_ITEM_UPDATE);
    /// <summary>No arguments.</summary>
    public const string BAG_CLOTHES_USE_INDEX_UPDATE = nameof(BAG_CLOTHES_USE_INDEX_UPDATE);
    /// <summary>uint victim, uint causer.</summary>
    public const string BEFORE_PLAYER_DIE = nameof(BEFORE_PLAYER_DIE);
    /// <summary>float angle.</summary>
    public const string CHARA_ROTATE_Y = nameof(CHARA_ROTATE_Y);
    /// <summary>BattleInfoEffectType, int count.</summary>
    public const string CLIENT_BATTLE_INFO_EFFECT = nameof(CLIENT_BATTLE_INFO_EFFECT);
    /// <summary>WeaponType, bool banned.</summary>
    public const string CLIENT_BUFFER_UNUSE_WEAPON_CHANGE = nameof(CLIENT_BUFFER_UNUSE_WEAPON_CHANGE);
    /// <summary>On the object itself. bool shown.</summary>
    public const string CLIENT_CHARACTER_ACTOR_RENDERER_CHANGE = nameof(CLIENT_CHARACTER_ACTOR_RENDERER_CHANGE);
    /// <summary>uint character.</summary>
    public const string CLIENT_CREATE_ALL_MODEL_OVER = nameof(CLIENT_CREATE_ALL_MODEL_OVER);
    /// <summary>int character, bool is the local player, CharacterNetCore.</summary>
    public const string CLIENT_CREATE_PLAYER = nameof(CLIENT_CREATE_PLAYER);
    /// <summary>uint character, CharacterNetCore.</summary>
    public const string CLIENT_CREATE_PLAYER_OVER = nameof(CLIENT_CREATE_PLAYER_OVER);
    /// <summary>uint character.</summary>
    public const string CLIENT_DESTORY_PLAYER = nameof(CLIENT_DESTORY_PLAYER);
    /// <summary>float share of the greatest health with extra, float share without.</summary>
    public const string CLIENT_HP_CHANGE_EVENT = nameof(CLIENT_HP_CHANGE_EVENT);
    /// <summary>int kills.</summary>
    public const string CLIENT_KILL_NUM_CHANGE = nameof(CLIENT_KILL_NUM_CHANGE);
    /// <summary>EntityBase.</summary>
    public const string CLIENT_ON_ENTITY_CLEAR = nameof(CLIENT_ON_ENTITY_CLEAR);
    /// <summary>EntityBase.</summary>
    public const string CLIENT_ON_ENTITY_CREATE = nameof(CLIENT_ON_ENTITY_CREATE);
    /// <summary>No arguments.</summary>
    public const string CLIENT_ON_LOCAL_PLAYER_DIED = nameof(CLIENT_ON_LOCAL_PLAYER_DIED);
    /// <summary>No arguments.</summary>
    public const string CLIENT_ON_LOCAL_PLAYER_REBORN = nameof(CLIENT_ON_LOCAL_PLAYER_REBORN);
    /// <summary>EStateType, ESubStateType.</summary>
    public const string CLIENT_ON_LOCAL_PLAYER_STATE_CHANGE = nameof(CLIENT_ON_LOCAL_PLAYER_STATE_CHANGE);
    /// <summary>bool is watching.</summary>
    public const string CLIENT_ON_START_GAME = nameof(CLIENT_ON_START_GAME);
    /// <summary>No arguments.</summary>
    public const string CLIENT_PLAYER_MOVE = nameof(CLIENT_PLAYER_MOVE);
    /// <summary>string old id, string new id.</summary>
    public const string CLIENT_ROUND_ID_CHANGE_EVENT = nameof(CLIENT_ROUND_ID_CHANGE_EVENT);
    /// <summary>string old id, string new id.</summary>
    public const string CLIENT_TEAM_ID_CHANGE_EVENT = nameof(CLIENT_TEAM_ID_CHANGE_EVENT);
    /// <summary>bool success.</summary>
    public const string HP_HEAL_RESULT_STATE = nameof(HP_HEAL_RESULT_STATE);
    /// <summary>bool may fire.</summary>
    public const string HUD_CANCLE_FIRE = nameof(HUD_CANCLE_FIRE);
    /// <summary>No arguments.</summary>
    public const string HUD_REFRESH_WEAPON_INFO = nameof(HUD_REFRESH_WEAPON_INFO);
    /// <summary>CharacterActor.</summary>
    public const string HUD_SET_ACTOR = nameof(HUD_SET_ACTOR);
    /// <summary>bool.</summary>
    public const string HUD_TIME_CANCEL_BTN_DISPLAY = nameof(HUD_TIME_CANCEL_BTN_DISPLAY);
    /// <summary>string text.</summary>
    public const string HUD_TIME_TWEEN_CANCEL = nameof(HUD_TIME_TWEEN_CANCEL);
    /// <summary>float seconds, string text.</summary>
    public const string HUD_TIME_TWEEN_OPEN = nameof(HUD_TIME_TWEEN_OPEN);
    /// <summary>int play id.</summary>
    public const string HUD_USE_ITEM_UI_GUID = nameof(HUD_USE_ITEM_UI_GUID);
    /// <summary>No arguments.</summary>
    public const string LOCAL_CLIENT_BORADING = nameof(LOCAL_CLIENT_BORADING);
    /// <summary>uint character, CharacterNetCore.</summary>
    public const string LOCAL_CLIENT_CREATE_PLAYER_OVER = nameof(LOCAL_CLIENT_CREATE_PLAYER_OVER);
    /// <summary>No arguments.</summary>
    public const string LOG_PLAYER_INFO = nameof(LOG_PLAYER_INFO);
    /// <summary>float seconds, uint player.</summary>
    public const string MAP_SHOW_PLAYER_POSITION = nameof(MAP_SHOW_PLAYER_POSITION);
    /// <summary>eActorState.</summary>
    public const string MSG_ACTION_CHANGE_POSE = nameof(MSG_ACTION_CHANGE_POSE);
    /// <summary>bool on.</summary>
    public const string MSG_ACTION_CHARGE_STATE = nameof(MSG_ACTION_CHARGE_STATE);
    /// <summary>uint player.</summary>
    public const string MSG_ACTION_DRAW_OVER = nameof(MSG_ACTION_DRAW_OVER);
    /// <summary>No arguments.</summary>
    public const string MSG_ACTION_EXIT_CHARGE = nameof(MSG_ACTION_EXIT_CHARGE);
    /// <summary>No arguments.</summary>
    public const string MSG_ACTION_RELOAD_SHUTDOWN = nameof(MSG_ACTION_RELOAD_SHUTDOWN);
    /// <summary>No arguments.</summary>
    public const string MSG_AIM_OVER = nameof(MSG_AIM_OVER);
    /// <summary>List&lt;Item&gt;.</summary>
    public const string MSG_AUTOPICKUP_LIST = nameof(MSG_AUTOPICKUP_LIST);
    /// <summary>bool.</summary>
    public const string MSG_BARRIER_STATE = nameof(MSG_BARRIER_STATE);
    /// <summary>No arguments.</summary>
    public const string MSG_GUIDE_CHARGE_ATTACK = nameof(MSG_GUIDE_CHARGE_ATTACK);
    /// <summary>No arguments.</summary>
    public const string MSG_GUIDE_FIRE = nameof(MSG_GUIDE_FIRE);
    /// <summary>No arguments.</summary>
    public const string MSG_GUIDE_PICKUP_ITEM = nameof(MSG_GUIDE_PICKUP_ITEM);
    /// <summary>No arguments.</summary>
    public const string MSG_GUIDE_RESCUE_ENTER = nameof(MSG_GUIDE_RESCUE_ENTER);
    /// <summary>No arguments.</summary>
    public const string MSG_GUIDE_ROTATE = nameof(MSG_GUIDE_ROTATE);
    /// <summary>No arguments.</summary>
    public const string MSG_GUIDE_USEITEM = nameof(MSG_GUIDE_USEITEM);
    /// <summary>bool.</summary>
    public const string MSG_RESCUE_SHOW = nameof(MSG_RESCUE_SHOW);
    /// <summary>A blast throws the local player's character. No arguments.</summary>
    public const string MSG_SELF_REPELLED = nameof(MSG_SELF_REPELLED);
    /// <summary>Dictionary&lt;int, MapAlphaType&gt;, MapAudioType.</summary>
    public const string MSG_UPDATE_MAP_AUDIO_TIPS = nameof(MSG_UPDATE_MAP_AUDIO_TIPS);
    /// <summary>List&lt;string&gt; player uids.</summary>
    public const string MSG_UPDATE_ROUND_LISTENER = nameof(MSG_UPDATE_ROUND_LISTENER);
    /// <summary>CharacterActor.</summary>
    public const string MSG_WEAPON_CHANGED = nameof(MSG_WEAPON_CHANGED);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_CLIENT_INVINCIBLE = nameof(ON_CLIENT_INVINCIBLE);
    /// <summary>uint character.</summary>
    public const string ON_CLIENT_PLAYER_DIT = nameof(ON_CLIENT_PLAYER_DIT);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_CLOTHES_ITEM_CHANGED = nameof(ON_CLOTHES_ITEM_CHANGED);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_CLOTHES_PROJECT_CHANGED = nameof(ON_CLOTHES_PROJECT_CHANGED);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_CLOTHES_USE_INDEX_CHANGED = nameof(ON_CLOTHES_USE_INDEX_CHANGED);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_DEAD = nameof(ON_DEAD);
    /// <summary>Item.</summary>
    public const string ON_GOODS_PICKUP = nameof(ON_GOODS_PICKUP);
    /// <summary>Item.</summary>
    public const string ON_GOODS_PUTDOWN = nameof(ON_GOODS_PUTDOWN);
    /// <summary>On the object itself. float share of the greatest health with extra, float share without.</summary>
    public const string ON_HEALTH_CHANGED = nameof(ON_HEALTH_CHANGED);
    /// <summary>uint character, int change, int health, float greatest health before.</summary>
    public const string ON_HP_CHANGE = nameof(ON_HP_CHANGE);
    /// <summary>On the object itself. int kills.</summary>
    public const string ON_KILL_NUM_CHANGED = nameof(ON_KILL_NUM_CHANGED);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_LOAD_OVER = nameof(ON_LOAD_OVER);
    /// <summary>No arguments.</summary>
    public const string ON_LOCAL_AIRSHIP_JUMP = nameof(ON_LOCAL_AIRSHIP_JUMP);
    /// <summary>uint player.</summary>
    public const string ON_PLAYER_DIE = nameof(ON_PLAYER_DIE);
    /// <summary>uint player.</summary>
    public const string ON_PLAYER_FALL_DOWN = nameof(ON_PLAYER_FALL_DOWN);
    /// <summary>uint player.</summary>
    public const string ON_PLAYER_WEAK_TO_DIE = nameof(ON_PLAYER_WEAK_TO_DIE);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_POISON_DAMAGE = nameof(ON_POISON_DAMAGE);
    /// <summary>On the object itself. eActorState.</summary>
    public const string ON_POSE_STATE_CHANGED = nameof(ON_POSE_STATE_CHANGED);
    /// <summary>On the object itself. float seconds.</summary>
    public const string ON_RELOADING = nameof(ON_RELOADING);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_SERVER_GUN_FIRE = nameof(ON_SERVER_GUN_FIRE);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_SERVER_THORW_GRENADE = nameof(ON_SERVER_THORW_GRENADE);
    /// <summary>No arguments.</summary>
    public const string RESET_ACTIVE_SKILL_TIME = nameof(RESET_ACTIVE_SKILL_TIME);
    /// <summary>BattleHurtInfo.</summary>
    public const string SERVER_BATTLE_HURT_INFO = nameof(SERVER_BATTLE_HURT_INFO);
    /// <summary>EntityBase.</summary>
    public const string SERVER_ON_ENTITY_CLEAR = nameof(SERVER_ON_ENTITY_CLEAR);
    /// <summary>EntityBase.</summary>
    public const string SERVER_ON_ENTITY_CREATE = nameof(SERVER_ON_ENTITY_CREATE);
    /// <summary>string team, uint player.</summary>
    public const string SERVER_ON_PLAYER_ASSIST = nameof(SERVER_ON_PLAYER_ASSIST);
    /// <summary>string team, uint player.</summary>
    public const string SERVER_ON_PLAYER_DEAD = nameof(SERVER_ON_PLAYER_DEAD);
    /// <summary>uint player.</summary>
    public const string SERVER_ON_PLAYER_GROUNDED = nameof(SERVER_ON_PLAYER_GROUNDED);
    /// <summary>string team, uint player.</summary>
    public const string SERVER_ON_PLAYER_KILL = nameof(SERVER_ON_PLAYER_KILL);
    /// <summary>int health after it.</summary>
    public const string SHOW_HP_HUD_HEAL_VALUE = nameof(SHOW_HP_HUD_HEAL_VALUE);
    /// <summary>No arguments.</summary>
    public const string START_PARACHUTING = nameof(START_PARACHUTING);
    /// <summary>bool.</summary>
    public const string SWITCH_CTRL_VIEW = nameof(SWITCH_CTRL_VIEW);
    /// <summary>bool.</summary>
    public const string SWITCH_FREEZE_VIEW = nameof(SWITCH_FREEZE_VIEW);
    /// <summary>bool.</summary>
    public const string SWITCH_JOYSTICK_CTRL = nameof(SWITCH_JOYSTICK_CTRL);
    /// <summary>float.</summary>
    public const string UPDATE_CHARA_ROTATE = nameof(UPDATE_CHARA_ROTATE);
}
