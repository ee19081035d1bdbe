using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.App;

public static partial class Events
{
    /// <summary>On the object itself. uint item, int index, ClothesAbandonType.</summary>
    public static readonly EventName<uint, int, ClothesAbandonType> ACTION_ABANDON_CLOTHES_ITEM = new();
    /// <summary>On the object itself. uint item, int count.</summary>
    public static readonly EventName<uint, int> ACTION_ABANDON_ITEM = new();
    /// <summary>On the object itself. int index.</summary>
    public static readonly EventName<int> ACTION_CHANGE_CLOTHES_PROJECT = new();
    /// <summary>On the object itself. bool on.</summary>
    public static readonly EventName<bool> ACTION_CHARGE = new();
    /// <summary>On the object itself. CharEqpItemType, uint item.</summary>
    public static readonly EventName<CharEqpItemType, uint> ACTION_DROP_EQUIPMENT = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ACTION_MANUALRELOAD = new();
    /// <summary>On the object itself. uint item, uint replaced item, ClothesAbandonType.</summary>
    public static readonly EventName<uint, uint, ClothesAbandonType> ACTION_PICK_UP_CLOTHES_ITEM = new();
    /// <summary>On the object itself. uint item, int count.</summary>
    public static readonly EventName<uint, int> ACTION_PICK_UP_ITEM = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ACTION_RELOAD = new();
    /// <summary>On the object itself. uint item.</summary>
    public static readonly EventName<uint> ACTION_SELECT_GRENADE = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ACTION_START_FIRE = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ACTION_STOP_FIRE = new();
    /// <summary>On the object itself. uint new weapon, uint old weapon.</summary>
    public static readonly EventName<uint, uint> ACTION_TAKE_MELEE_WEAPON = new();
    /// <summary>On the object itself. CharEqpItemType, uint item.</summary>
    public static readonly EventName<CharEqpItemType, uint> ACTION_TAKE_OFF_ITEM = new();
    /// <summary>On the object itself. uint item, CharEqpItemType.</summary>
    public static readonly EventName<uint, CharEqpItemType> ACTION_TAKE_OFF_SPECIAL_ITEM = new();
    /// <summary>On the object itself. CharEqpItemType target, uint item, int config id, CharEqpItemType origin.</summary>
    public static readonly EventName<CharEqpItemType, uint, int, CharEqpItemType> ACTION_TAKE_ON_ITEM = new();
    /// <summary>On the object itself. uint item, CharEqpItemType.</summary>
    public static readonly EventName<uint, CharEqpItemType> ACTION_TAKE_ON_SPECIAL_ITEM = new();
    /// <summary>On the object itself. CharEqpItemType target, uint weapon, CharEqpItemType origin.</summary>
    public static readonly EventName<CharEqpItemType, uint, CharEqpItemType> ACTION_TAKE_ON_WEAPON = new();
    /// <summary>On the object itself. uint item, int config id.</summary>
    public static readonly EventName<uint, int> ACTION_USE_ITEM = new();
    public static readonly EventName ACTIVE_QUITE_BATTLE = new();
    public static readonly EventName Advance_BattleSettle_L2CS = new();
    public static readonly EventName AimBtnClick = new();
    public static readonly EventName JumpAction = new();
    public static readonly EventName ProneAction = new();
    public static readonly EventName SquatAction = new();
    /// <summary>bool is aiming.</summary>
    public static readonly EventName<bool> UpdateAimState = new();
    /// <summary>float yaw, float pitch.</summary>
    public static readonly EventName<float, float> AUTO_AIM = new();
    public static readonly EventName BAG_CLOTHES_ITEM_PROJECT_UPDATE = new();
    public static readonly EventName BAG_CLOTHES_ITEM_UPDATE = new();
    public static readonly EventName BAG_CLOTHES_USE_INDEX_UPDATE = new();
    /// <summary>uint victim, uint causer.</summary>
    public static readonly EventName<uint, uint> BEFORE_PLAYER_DIE = new();
    /// <summary>float angle.</summary>
    public static readonly EventName<float> CHARA_ROTATE_Y = new();
    /// <summary>BattleInfoEffectType, int count.</summary>
    public static readonly EventName<BattleInfoEffectType, int> CLIENT_BATTLE_INFO_EFFECT = new();
    /// <summary>WeaponType, bool banned.</summary>
    public static readonly EventName<WeaponType, bool> CLIENT_BUFFER_UNUSE_WEAPON_CHANGE = new();
    /// <summary>On the object itself. bool shown.</summary>
    public static readonly EventName<bool> CLIENT_CHARACTER_ACTOR_RENDERER_CHANGE = new();
    /// <summary>uint character.</summary>
    public static readonly EventName<uint> CLIENT_CREATE_ALL_MODEL_OVER = new();
    /// <summary>int character, bool is the local player, CharacterNetCore.</summary>
    public static readonly EventName<int, bool, CharacterNetCore> CLIENT_CREATE_PLAYER = new();
    /// <summary>uint character, CharacterNetCore.</summary>
    public static readonly EventName<uint, CharacterNetCore> CLIENT_CREATE_PLAYER_OVER = new();
    /// <summary>uint character.</summary>
    public static readonly EventName<uint> CLIENT_DESTORY_PLAYER = new();
    /// <summary>float share of the greatest health with extra, float share without.</summary>
    public static readonly EventName<float, float> CLIENT_HP_CHANGE_EVENT = new();
    /// <summary>int kills.</summary>
    public static readonly EventName<int> CLIENT_KILL_NUM_CHANGE = new();
    public static readonly EventName<EntityBase> CLIENT_ON_ENTITY_CLEAR = new();
    public static readonly EventName<EntityBase> CLIENT_ON_ENTITY_CREATE = new();
    public static readonly EventName CLIENT_ON_LOCAL_PLAYER_DIED = new();
    public static readonly EventName CLIENT_ON_LOCAL_PLAYER_REBORN = new();
    public static readonly EventName<EStateType, ESubStateType> CLIENT_ON_LOCAL_PLAYER_STATE_CHANGE = new();
    /// <summary>bool is watching.</summary>
    public static readonly EventName<bool> CLIENT_ON_START_GAME = new();
    public static readonly EventName CLIENT_PLAYER_MOVE = new();
    /// <summary>string old id, string new id.</summary>
    public static readonly EventName<string, string> CLIENT_ROUND_ID_CHANGE_EVENT = new();
    /// <summary>string old id, string new id.</summary>
    public static readonly EventName<string, string> CLIENT_TEAM_ID_CHANGE_EVENT = new();
    /// <summary>bool success.</summary>
    public static readonly PlayerEventName<bool> HP_HEAL_RESULT_STATE = new();
    /// <summary>bool may fire.</summary>
    public static readonly EventName<bool> HUD_CANCLE_FIRE = new();
    public static readonly PlayerEventName HUD_REFRESH_WEAPON_INFO = new();
    public static readonly EventName<CharacterActor> HUD_SET_ACTOR = new();
    public static readonly PlayerEventName<bool> HUD_TIME_CANCEL_BTN_DISPLAY = new();
    public static readonly PlayerEventName<ActionLabel> HUD_TIME_TWEEN_CANCEL = new();
    /// <summary>float seconds.</summary>
    public static readonly PlayerEventName<float, ActionLabel> HUD_TIME_TWEEN_OPEN = new();
    /// <summary>int play id.</summary>
    public static readonly PlayerEventName<int> HUD_USE_ITEM_UI_GUID = new();
    public static readonly EventName LOCAL_CLIENT_BORADING = new();
    /// <summary>uint character, CharacterNetCore.</summary>
    public static readonly EventName<uint, CharacterNetCore> LOCAL_CLIENT_CREATE_PLAYER_OVER = new();
    public static readonly EventName LOG_PLAYER_INFO = new();
    /// <summary>float seconds, uint player.</summary>
    public static readonly EventName<float, uint> MAP_SHOW_PLAYER_POSITION = new();
    public static readonly EventName<eActorState> MSG_ACTION_CHANGE_POSE = new();
    /// <summary>bool on.</summary>
    public static readonly EventName<bool> MSG_ACTION_CHARGE_STATE = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> MSG_ACTION_DRAW_OVER = new();
    public static readonly PlayerEventName MSG_ACTION_EXIT_CHARGE = new();
    public static readonly PlayerEventName MSG_ACTION_RELOAD_SHUTDOWN = new();
    public static readonly EventName MSG_AIM_OVER = new();
    public static readonly PlayerEventName<List<Item>> MSG_AUTOPICKUP_LIST = new();
    public static readonly EventName<bool> MSG_BARRIER_STATE = new();
    public static readonly PlayerEventName MSG_GUIDE_CHARGE_ATTACK = new();
    public static readonly PlayerEventName MSG_GUIDE_FIRE = new();
    public static readonly PlayerEventName MSG_GUIDE_PICKUP_ITEM = new();
    public static readonly PlayerEventName MSG_GUIDE_RESCUE_ENTER = new();
    public static readonly EventName MSG_GUIDE_ROTATE = new();
    public static readonly PlayerEventName MSG_GUIDE_USEITEM = new();
    public static readonly PlayerEventName<bool> MSG_RESCUE_SHOW = new();
    /// <summary>A blast throws the local player's character.</summary>
    public static readonly PlayerEventName MSG_SELF_REPELLED = new();
    public static readonly EventName<Dictionary<int, MapAlphaType>, MapAudioType> MSG_UPDATE_MAP_AUDIO_TIPS = new();
    public static readonly PlayerEventName<CharacterActor> MSG_WEAPON_CHANGED = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_CLIENT_INVINCIBLE = new();
    /// <summary>uint character.</summary>
    public static readonly EventName<uint> ON_CLIENT_PLAYER_DIT = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_CLOTHES_ITEM_CHANGED = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_CLOTHES_PROJECT_CHANGED = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_CLOTHES_USE_INDEX_CHANGED = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_DEAD = new();
    public static readonly EventName<Item> ON_GOODS_PICKUP = new();
    public static readonly EventName<Item> ON_GOODS_PUTDOWN = new();
    /// <summary>On the object itself. float share of the greatest health with extra, float share without.</summary>
    public static readonly EventName<float, float> ON_HEALTH_CHANGED = new();
    /// <summary>uint character, int change, int health, float greatest health before.</summary>
    public static readonly EventName<uint, int, int, float> ON_HP_CHANGE = new();
    /// <summary>On the object itself. int kills.</summary>
    public static readonly EventName<int> ON_KILL_NUM_CHANGED = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_LOAD_OVER = new();
    public static readonly EventName ON_LOCAL_AIRSHIP_JUMP = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> ON_PLAYER_DIE = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> ON_PLAYER_FALL_DOWN = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> ON_PLAYER_WEAK_TO_DIE = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_POISON_DAMAGE = new();
    /// <summary>On the object itself. bool in the poison. The blank belongs to the name.</summary>
    public static readonly EventName<bool> ON_POISON_STATE_CHANGED = new("ON_POISON_STATE_CHANGED ");
    /// <summary>On the object itself.</summary>
    public static readonly EventName<eActorState> ON_POSE_STATE_CHANGED = new();
    /// <summary>On the object itself. float seconds.</summary>
    public static readonly EventName<float> ON_RELOADING = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_SERVER_GUN_FIRE = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_SERVER_THORW_GRENADE = new();
    public static readonly EventName RESET_ACTIVE_SKILL_TIME = new();
    public static readonly PlayerEventName ReloadAction = new();
    /// <summary>BattleHurtInfo.</summary>
    public static readonly EventName<BattleHurtInfo> SERVER_BATTLE_HURT_INFO = new();
    public static readonly EventName<EntityBase> SERVER_ON_ENTITY_CLEAR = new();
    public static readonly EventName<EntityBase> SERVER_ON_ENTITY_CREATE = new();
    /// <summary>string team, uint player.</summary>
    public static readonly EventName<string, uint> SERVER_ON_PLAYER_ASSIST = new();
    /// <summary>string team, uint player.</summary>
    public static readonly EventName<string, uint> SERVER_ON_PLAYER_DEAD = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> SERVER_ON_PLAYER_GROUNDED = new();
    /// <summary>string team, uint player.</summary>
    public static readonly EventName<string, uint> SERVER_ON_PLAYER_KILL = new();
    /// <summary>int health after it.</summary>
    public static readonly PlayerEventName<int> SHOW_HP_HUD_HEAL_VALUE = new();
    public static readonly EventName START_PARACHUTING = new();
    public static readonly EventName<bool> SWITCH_CTRL_VIEW = new();
    public static readonly EventName<bool> SWITCH_FREEZE_VIEW = new();
    public static readonly EventName<bool> SWITCH_JOYSTICK_CTRL = new();
    public static readonly EventName<float> UPDATE_CHARA_ROTATE = new();
}
