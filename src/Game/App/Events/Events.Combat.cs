namespace Tavrin.App;

public static partial class Events
{
    /// <summary>A shot met a wall or water. RayHit, int weapon.</summary>
    public const string BE_HIT_EXCEPT_PLAYER = nameof(BE_HIT_EXCEPT_PLAYER);
    /// <summary>On the object itself. No arguments.</summary>
    public const string CLIENT_ON_ENTITY_DAMAGED = nameof(CLIENT_ON_ENTITY_DAMAGED);
    /// <summary>On the object itself. No arguments.</summary>
    public const string CLIENT_ON_ENTITY_DIED = nameof(CLIENT_ON_ENTITY_DIED);
    /// <summary>No arguments.</summary>
    public const string MSG_ACTION_RELOADBTN_REFRESH = nameof(MSG_ACTION_RELOADBTN_REFRESH);
    /// <summary>bool in hand.</summary>
    public const string MSG_ACTIVE_GRENADE = nameof(MSG_ACTIVE_GRENADE);
    /// <summary>bool shown.</summary>
    public const string MSG_CANCEL_THROW_GRENADE = nameof(MSG_CANCEL_THROW_GRENADE);
    /// <summary>On the object itself. float accuracy.</summary>
    public const string ON_ACCURATE_CHANGED = nameof(ON_ACCURATE_CHANGED);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_ENTITY_SERVER_DAMAGED = nameof(ON_ENTITY_SERVER_DAMAGED);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_ENTITY_SERVER_DIED = nameof(ON_ENTITY_SERVER_DIED);
    /// <summary>On the object itself. No arguments.</summary>
    public const string ON_SET_WEAPON = nameof(ON_SET_WEAPON);
    /// <summary>IDamageable.</summary>
    public const string SERVER_ADD_DAMAGEABLE = nameof(SERVER_ADD_DAMAGEABLE);
    /// <summary>uint entity.</summary>
    public const string SERVER_ON_ENTITY_DIED = nameof(SERVER_ON_ENTITY_DIED);
    /// <summary>IDamageable.</summary>
    public const string SERVER_REMOVE_DAMAGEABLE = nameof(SERVER_REMOVE_DAMAGEABLE);
    /// <summary>ScopeType, bool on.</summary>
    public const string WEAPON_SCOPE_STATE = nameof(WEAPON_SCOPE_STATE);
}
