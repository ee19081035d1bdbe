using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.App;

public static partial class Events
{
    public static readonly EventName AIRPLANE_PARACHTING_OVER = new();
    public static readonly EventName CAN_JUMP_PARACHUTING = new();
    /// <summary>What it is, the object, bool added.</summary>
    public static readonly EventName<EntityType, NetworkIdentity, bool> CLIENT_ADD_ENTITY = new();
    public static readonly EventName<ParachutingAerocraft.FireState> CLIENT_AIRSHIP_FIRE_STATE_CHANGE = new();
    public static readonly EventName<CharacterNetCore> CLIENT_STOP_LOCAL_ROLLER = new();
    /// <summary>NetworkIdentity, bool in reach.</summary>
    public static readonly EventName<NetworkIdentity, bool> FOUND_ENERGY_SWORD = new();
    public static readonly EventName GO_DOWN_ROLLER = new();
    public static readonly EventName GO_UP_ROLLER = new();
    public static readonly EventName HideBombingArea = new();
    /// <summary>int health, int greatest health.</summary>
    public static readonly EventName<int, int> HUD_DRAGON_HEALTH_UPDATE = new();
    public static readonly EventName<bool> HUD_SWITCH_JOYSTICK_SPRINT = new();
    public static readonly EventName<bool> HUD_SWITCH_JUMP_CONTROL = new();
    public static readonly EventName<bool> HUD_SWITCH_SQUAT_CONTROL = new();
    /// <summary>The map panel has started, and asks for the hot zone.</summary>
    public static readonly EventName Init_Hot_Refresh_Area = new();
    /// <summary>The map panel has started, and asks for what it shows.</summary>
    public static readonly EventName Init_Map = new();
    public static readonly EventName MAP_INIT_PLAYER_INMAP = new();
    /// <summary>string circle, Vector3 place, Vector3 scale.</summary>
    public static readonly EventName<string, Vector3, Vector3> MAP_UPDATE_CIRCLE = new();
    /// <summary>The same record comes each time: listeners copy what they need.</summary>
    public static readonly EventName<MapUpdateSafeModel> MAP_UPDATE_SAFE_TIME = new();
    /// <summary>bool mounted.</summary>
    public static readonly PlayerEventName<bool> MOUNT_STATE_CHANGE = new();
    public static readonly EventName MSG_POISON_CIRCLE_SHRUNK_END = new();
    public static readonly EventName MSG_POISON_CIRCLE_SHRUNK_START = new();
    public static readonly EventName ON_BATTLE_LOADING_FAILED = new();
    public static readonly EventName ON_BATTLE_LOADING_OVER = new();
    /// <summary>float progress.</summary>
    public static readonly EventName<float> ON_BATTLE_LOADING_PROGRASS = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> ON_DROP_ENERGY_SWORD = new();
    public static readonly EventName ON_SPAWN_ENERGY_SWORD = new();
    public static readonly EventName PARACHUTING_DEFAULT_FOLLOW = new();
    /// <summary>int level.</summary>
    public static readonly EventName<int> PoisonCircleLvChange = new();
    /// <summary>Vector3 centre of the new safe circle, in the world.</summary>
    public static readonly EventName<Vector3> PosionCircleChangeComplete = new();
    /// <summary>uint rider.</summary>
    public static readonly EventName<uint> SERVER_GETOFF_MOUNT = new();
    /// <summary>uint leader, Vector3 place, Vector3 rotation.</summary>
    public static readonly EventName<uint, Vector3, Vector3> SERVER_LEADER_UPDATE_TRANSFORM = new();
    public static readonly EventName StartBombing = new();
    public static readonly EventName<bool> SWITCH_CHECK_CAMERA_FOLLOW = new();
    public static readonly EventName<bool> SWITCH_CONSUME_USE = new();
    public static readonly EventName<bool> SWITCH_JUMP_PARACHUTING_CTRL = new();
    public static readonly EventName<bool> SWITCH_OPEN_PARACHUTING_CTRL = new();
    public static readonly EventName SYNC_LOCAL_PARADROP_TO_GROUND = new();
    public static readonly EventName TRIGER_CANCEL_CABLEWAY = new();
    public static readonly EventName TRIGER_ENTER_CABLEWAY = new();
    public static readonly EventName TRIGER_EXIT_CABLEWAY = new();
    /// <summary>float seconds.</summary>
    public static readonly EventName<float> UPDATE_POISON_MOVE_TIME = new();
    /// <summary>int seconds.</summary>
    public static readonly EventName<int> UPDATE_REMAIN_SAFE_TIME = new();
    /// <summary>Vector3[] way points.</summary>
    public static readonly EventName<Vector3[]> UPDATE_ROUTES = new();
    /// <summary>TeamData[], uint local player.</summary>
    public static readonly EventName<TeamData[], uint> UPDATE_TEAM_INFO_HUD = new();
    /// <summary>TeamParachutingData[], uint local player.</summary>
    public static readonly EventName<TeamParachutingData[], uint> UPDATE_TEAM_PARACHUTING_HUD = new();
    /// <summary>A radius of 0 stands for no zone.</summary>
    public static readonly EventName<HotZonePosition> UpdateHotZoneCircle = new();
    /// <summary>Vector2 centre (x, z), int radius, int seconds of warning, int volleys.</summary>
    public static readonly EventName<Vector2, int, int, int> UpdateBombingArea = new();
    /// <summary>What the local player can reach. Listeners must not keep the set.</summary>
    public static readonly EventName<HashSet<NetworkIdentity>> UpdateNeighboursGoods = new();
}
