using System.Numerics;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.App;

public static partial class Events
{
    /// <summary>A shot met a wall or water. RayHit, int weapon.</summary>
    public static readonly EventName<RayHit, int> BE_HIT_EXCEPT_PLAYER = new();
    /// <summary>Any swing: from where, whither, the weapon, the last ray of its owner, and the layers that it can hurt.</summary>
    public static readonly EventName<(Vector3 Position, Vector3 Direction, int MeleeId, (Vector3 Origin, Vector3 Direction) Ray, int Layers)> BE_HIT_WITH_MELEE = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName CLIENT_ON_ENTITY_DAMAGED = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName CLIENT_ON_ENTITY_DIED = new();
    /// <summary>A hand grenade goes off, on the server. Vector3 centre, int radius, int thrower, int item id.</summary>
    public static readonly EventName<Vector3, int, int, int> GRENADE_FIRE_BOMB_DAMAGE = new();
    public static readonly PlayerEventName MSG_ACTION_RELOADBTN_REFRESH = new();
    /// <summary>bool in hand.</summary>
    public static readonly PlayerEventName<bool> MSG_ACTIVE_GRENADE = new();
    /// <summary>bool shown.</summary>
    public static readonly PlayerEventName<bool> MSG_CANCEL_THROW_GRENADE = new();
    /// <summary>On the object itself. float accuracy.</summary>
    public static readonly EventName<float> ON_ACCURATE_CHANGED = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_ENTITY_SERVER_DAMAGED = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_ENTITY_SERVER_DIED = new();
    /// <summary>On the object itself.</summary>
    public static readonly EventName ON_SET_WEAPON = new();
    public static readonly EventName<IDamageable> SERVER_ADD_DAMAGEABLE = new();
    /// <summary>uint entity.</summary>
    public static readonly EventName<uint> SERVER_ON_ENTITY_DIED = new();
    public static readonly EventName<IDamageable> SERVER_REMOVE_DAMAGEABLE = new();
    /// <summary>ScopeType, bool on.</summary>
    public static readonly EventName<ScopeType, bool> WEAPON_SCOPE_STATE = new();
}
