namespace Tavrin.App;

public static partial class Events
{
    /// <summary>int buff.</summary>
    public const string BUFFEBUFFER_LOCAL_PLAYER_DE_ACTIVE_BUFFERR_LOCAL_PLAYER_ACTIVE_BUFFER = nameof(BUFFEBUFFER_LOCAL_PLAYER_DE_ACTIVE_BUFFERR_LOCAL_PLAYER_ACTIVE_BUFFER);
    /// <summary>int buff.</summary>
    public const string BUFFER_LOCAL_PLAYER_ACTIVE_BUFFER = nameof(BUFFER_LOCAL_PLAYER_ACTIVE_BUFFER);
    /// <summary>int buff.</summary>
    public const string BUFFER_LOCAL_PLAYER_ADD_BUFFER = nameof(BUFFER_LOCAL_PLAYER_ADD_BUFFER);
    /// <summary>int buff.</summary>
    public const string BUFFER_LOCAL_PLAYER_REMOVE_BUFFER = nameof(BUFFER_LOCAL_PLAYER_REMOVE_BUFFER);
    /// <summary>uint attacker.</summary>
    public const string BUFFER_ON_FIRST_ATTACK_PEOPLE = nameof(BUFFER_ON_FIRST_ATTACK_PEOPLE);
    /// <summary>uint character, uint seen player.</summary>
    public const string BUFFER_ON_REMOVE_GIVE_BUFF = nameof(BUFFER_ON_REMOVE_GIVE_BUFF);
    /// <summary>uint owner, float damage.</summary>
    public const string BUFFER_SHIELD_ON_HIT = nameof(BUFFER_SHIELD_ON_HIT);
    /// <summary>uint character.</summary>
    public const string BUFFER_TRIGGER_BREATHE_ADD_HP = nameof(BUFFER_TRIGGER_BREATHE_ADD_HP);
    /// <summary>uint character, WeaponType.</summary>
    public const string BUFFER_TRIGGER_CHANGE_WEAPON = nameof(BUFFER_TRIGGER_CHANGE_WEAPON);
    /// <summary>uint character, CharEqpItemType.</summary>
    public const string BUFFER_TRIGGER_ON_ARMOR_DAMAGE = nameof(BUFFER_TRIGGER_ON_ARMOR_DAMAGE);
    /// <summary>uint attacker, WeaponType, uint victim.</summary>
    public const string BUFFER_TRIGGER_ON_BEHIT = nameof(BUFFER_TRIGGER_ON_BEHIT);
    /// <summary>uint character, bool, bool success.</summary>
    public const string BUFFER_TRIGGER_ON_BERESCUE = nameof(BUFFER_TRIGGER_ON_BERESCUE);
    /// <summary>uint character, int buff.</summary>
    public const string BUFFER_TRIGGER_ON_BE_ADD_BUFFER = nameof(BUFFER_TRIGGER_ON_BE_ADD_BUFFER);
    /// <summary>uint breaker, uint box, int item.</summary>
    public const string BUFFER_TRIGGER_ON_BROKE_JAR = nameof(BUFFER_TRIGGER_ON_BROKE_JAR);
    /// <summary>uint character, WeaponType, bool.</summary>
    public const string BUFFER_TRIGGER_ON_CAUSE_BOMB = nameof(BUFFER_TRIGGER_ON_CAUSE_BOMB);
    /// <summary>uint character, bool is healthy.</summary>
    public const string BUFFER_TRIGGER_ON_HAVE_EXTRA_HEALTH = nameof(BUFFER_TRIGGER_ON_HAVE_EXTRA_HEALTH);
    /// <summary>uint character, bool is hurt, float share of health.</summary>
    public const string BUFFER_TRIGGER_ON_HEALTH_CHANGE = nameof(BUFFER_TRIGGER_ON_HEALTH_CHANGE);
    /// <summary>uint attacker, WeaponType, uint victim.</summary>
    public const string BUFFER_TRIGGER_ON_HIT_OR_BEHIT = nameof(BUFFER_TRIGGER_ON_HIT_OR_BEHIT);
    /// <summary>uint victim, WeaponType, uint attacker.</summary>
    public const string BUFFER_TRIGGER_ON_HURT = nameof(BUFFER_TRIGGER_ON_HURT);
    /// <summary>uint attacker, WeaponType, uint victim.</summary>
    public const string BUFFER_TRIGGER_ON_KILL = nameof(BUFFER_TRIGGER_ON_KILL);
    /// <summary>uint character, uint item, int config id.</summary>
    public const string BUFFER_TRIGGER_ON_PICKUP_ITEM = nameof(BUFFER_TRIGGER_ON_PICKUP_ITEM);
    /// <summary>uint character, bool inside.</summary>
    public const string BUFFER_TRIGGER_ON_POISON_AREA = nameof(BUFFER_TRIGGER_ON_POISON_AREA);
    /// <summary>uint character, WeaponType, bool begins.</summary>
    public const string BUFFER_TRIGGER_ON_RELOAD = nameof(BUFFER_TRIGGER_ON_RELOAD);
    /// <summary>uint character, bool.</summary>
    public const string BUFFER_TRIGGER_ON_SKY = nameof(BUFFER_TRIGGER_ON_SKY);
    /// <summary>uint character, bool.</summary>
    public const string BUFFER_TRIGGER_ON_SNEAK = nameof(BUFFER_TRIGGER_ON_SNEAK);
    /// <summary>uint character, bool.</summary>
    public const string BUFFER_TRIGGER_ON_SPRINT = nameof(BUFFER_TRIGGER_ON_SPRINT);
    /// <summary>uint character.</summary>
    public const string BUFFER_TRIGGER_ON_SPRINT_FIVE = nameof(BUFFER_TRIGGER_ON_SPRINT_FIVE);
    /// <summary>uint character, BattleItemType, bool in use, bool finished.</summary>
    public const string BUFFER_TRIGGER_ON_USE_ITEM = nameof(BUFFER_TRIGGER_ON_USE_ITEM);
    /// <summary>uint character.</summary>
    public const string BUFFER_TRIGGER_ON_USE_SKILL = nameof(BUFFER_TRIGGER_ON_USE_SKILL);
    /// <summary>uint character, bool.</summary>
    public const string BUFFER_TRIGGER_ON_USE_VEHICLE = nameof(BUFFER_TRIGGER_ON_USE_VEHICLE);
    /// <summary>uint character, bool moves, bool aims, WeaponType.</summary>
    public const string BUFFER_TRIGGER_ON_USE_WEAPON_NO_AIM_MOVE = nameof(BUFFER_TRIGGER_ON_USE_WEAPON_NO_AIM_MOVE);
    /// <summary>uint character, WeaponType, bool aims.</summary>
    public const string BUFFER_TRIGGER_OPEN_SCOPE = nameof(BUFFER_TRIGGER_OPEN_SCOPE);
    /// <summary>uint rescuer, uint rescued, bool begins.</summary>
    public const string BUFFER_TRIGGER_RESCUE_STATE = nameof(BUFFER_TRIGGER_RESCUE_STATE);
    /// <summary>uint attacker, WeaponType, uint victim.</summary>
    public const string BUFFER_TRIGGER_SHOOT_HIT = nameof(BUFFER_TRIGGER_SHOOT_HIT);
    /// <summary>eBaffleAct.</summary>
    public const string CLIENT_BAFFLE_ACT = nameof(CLIENT_BAFFLE_ACT);
    /// <summary>bool.</summary>
    public const string CLIENT_BAFFLE_FIRE = nameof(CLIENT_BAFFLE_FIRE);
    /// <summary>No arguments.</summary>
    public const string MSG_USE_INITIATIVE_SKILL = nameof(MSG_USE_INITIATIVE_SKILL);
    /// <summary>bool.</summary>
    public const string MSG_USE_SKILL_SUCCESS = nameof(MSG_USE_SKILL_SUCCESS);
    /// <summary>On the object itself. int buff.</summary>
    public const string ON_ACTIVE_BUFFER = nameof(ON_ACTIVE_BUFFER);
    /// <summary>On the object itself. int buff.</summary>
    public const string ON_ADD_BUFFER = nameof(ON_ADD_BUFFER);
    /// <summary>On the object itself. int buff.</summary>
    public const string ON_DEACTIVE_BUFFER = nameof(ON_DEACTIVE_BUFFER);
    /// <summary>On the object itself. int buff.</summary>
    public const string ON_REMOVE_BUFFER = nameof(ON_REMOVE_BUFFER);
}
