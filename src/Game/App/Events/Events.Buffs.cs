using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.App;

public static partial class Events
{
    /// <summary>int buff.</summary>
    public static readonly EventName<int> BUFFEBUFFER_LOCAL_PLAYER_DE_ACTIVE_BUFFERR_LOCAL_PLAYER_ACTIVE_BUFFER = new();
    /// <summary>int buff.</summary>
    public static readonly EventName<int> BUFFER_LOCAL_PLAYER_ACTIVE_BUFFER = new();
    /// <summary>int buff.</summary>
    public static readonly EventName<int> BUFFER_LOCAL_PLAYER_ADD_BUFFER = new();
    /// <summary>int buff.</summary>
    public static readonly EventName<int> BUFFER_LOCAL_PLAYER_REMOVE_BUFFER = new();
    /// <summary>uint attacker.</summary>
    public static readonly EventName<uint> BUFFER_ON_FIRST_ATTACK_PEOPLE = new();
    /// <summary>uint character, uint seen player.</summary>
    public static readonly EventName<uint, uint> BUFFER_ON_REMOVE_GIVE_BUFF = new();
    /// <summary>uint owner, float damage.</summary>
    public static readonly EventName<uint, float> BUFFER_SHIELD_ON_HIT = new();
    /// <summary>uint character.</summary>
    public static readonly EventName<uint> BUFFER_TRIGGER_BREATHE_ADD_HP = new();
    /// <summary>uint character, WeaponType.</summary>
    public static readonly EventName<uint, WeaponType> BUFFER_TRIGGER_CHANGE_WEAPON = new();
    /// <summary>uint character, CharEqpItemType.</summary>
    public static readonly EventName<uint, BattleItemType> BUFFER_TRIGGER_ON_ARMOR_DAMAGE = new();
    /// <summary>uint attacker, WeaponType, uint victim.</summary>
    public static readonly EventName<uint, WeaponType, uint> BUFFER_TRIGGER_ON_BEHIT = new();
    /// <summary>uint character, bool, bool success.</summary>
    public static readonly EventName<uint, bool, bool> BUFFER_TRIGGER_ON_BERESCUE = new();
    /// <summary>uint character, int buff.</summary>
    public static readonly EventName<uint, int> BUFFER_TRIGGER_ON_BE_ADD_BUFFER = new();
    /// <summary>uint breaker, uint box, int item.</summary>
    public static readonly EventName<uint, uint, int> BUFFER_TRIGGER_ON_BROKE_JAR = new();
    /// <summary>uint character, WeaponType, bool.</summary>
    public static readonly EventName<uint, WeaponType, bool> BUFFER_TRIGGER_ON_CAUSE_BOMB = new();
    /// <summary>uint character, bool is healthy.</summary>
    public static readonly EventName<uint, bool> BUFFER_TRIGGER_ON_HAVE_EXTRA_HEALTH = new();
    /// <summary>uint character, bool is hurt, float share of health.</summary>
    public static readonly EventName<uint, bool, float> BUFFER_TRIGGER_ON_HEALTH_CHANGE = new();
    /// <summary>uint attacker, WeaponType, uint victim.</summary>
    public static readonly EventName<uint, WeaponType, uint> BUFFER_TRIGGER_ON_HIT_OR_BEHIT = new();
    /// <summary>uint victim, WeaponType, uint attacker.</summary>
    public static readonly EventName<uint, WeaponType, uint> BUFFER_TRIGGER_ON_HURT = new();
    /// <summary>uint attacker, WeaponType, uint victim.</summary>
    public static readonly EventName<uint, WeaponType, uint> BUFFER_TRIGGER_ON_KILL = new();
    /// <summary>uint character, uint item, int config id.</summary>
    public static readonly EventName<uint, uint, int> BUFFER_TRIGGER_ON_PICKUP_ITEM = new();
    /// <summary>uint character, bool inside.</summary>
    public static readonly EventName<uint, bool> BUFFER_TRIGGER_ON_POISON_AREA = new();
    /// <summary>uint character, WeaponType, bool begins.</summary>
    public static readonly EventName<uint, WeaponType, bool> BUFFER_TRIGGER_ON_RELOAD = new();
    /// <summary>uint character, bool.</summary>
    public static readonly EventName<uint, bool> BUFFER_TRIGGER_ON_SKY = new();
    /// <summary>uint character, bool.</summary>
    public static readonly EventName<uint, bool> BUFFER_TRIGGER_ON_SNEAK = new();
    /// <summary>uint character, bool.</summary>
    public static readonly EventName<uint, bool> BUFFER_TRIGGER_ON_SPRINT = new();
    /// <summary>uint character.</summary>
    public static readonly EventName<uint> BUFFER_TRIGGER_ON_SPRINT_FIVE = new();
    /// <summary>uint character, BattleItemType, bool in use, bool finished.</summary>
    public static readonly EventName<uint, BattleItemType, bool, bool> BUFFER_TRIGGER_ON_USE_ITEM = new();
    /// <summary>uint character.</summary>
    public static readonly EventName<uint> BUFFER_TRIGGER_ON_USE_SKILL = new();
    /// <summary>uint character, bool.</summary>
    public static readonly EventName<uint, bool> BUFFER_TRIGGER_ON_USE_VEHICLE = new();
    /// <summary>uint character, bool moves, bool aims, WeaponType.</summary>
    public static readonly EventName<uint, bool, bool, WeaponType> BUFFER_TRIGGER_ON_USE_WEAPON_NO_AIM_MOVE = new();
    /// <summary>uint character, WeaponType, bool aims.</summary>
    public static readonly EventName<uint, WeaponType, bool> BUFFER_TRIGGER_OPEN_SCOPE = new();
    /// <summary>uint rescuer, uint rescued, bool begins.</summary>
    public static readonly EventName<uint, uint, bool> BUFFER_TRIGGER_RESCUE_STATE = new();
    /// <summary>uint attacker, WeaponType, uint victim.</summary>
    public static readonly EventName<uint, WeaponType, uint> BUFFER_TRIGGER_SHOOT_HIT = new();
    public static readonly EventName<eBaffleAct> CLIENT_BAFFLE_ACT = new();
    public static readonly EventName<bool> CLIENT_BAFFLE_FIRE = new();
    public static readonly EventName MSG_USE_INITIATIVE_SKILL = new();
    public static readonly EventName<bool> MSG_USE_SKILL_SUCCESS = new();
    /// <summary>On the object itself. int buff.</summary>
    public static readonly EventName<int> ON_ACTIVE_BUFFER = new();
    /// <summary>On the object itself. int buff.</summary>
    public static readonly EventName<int> ON_ADD_BUFFER = new();
    /// <summary>On the object itself. int buff.</summary>
    public static readonly EventName<int> ON_DEACTIVE_BUFFER = new();
    /// <summary>On the object itself. int buff.</summary>
    public static readonly EventName<int> ON_REMOVE_BUFFER = new();
}
