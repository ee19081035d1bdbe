namespace Tavrin.App;

public static partial class Events
{
    /// <summary>No arguments.</summary>
    public const string AIRPLANE_PARACHTING_OVER = nameof(AIRPLANE_PARACHTING_OVER);
    /// <summary>No arguments.</summary>
    public const string CAN_JUMP_PARACHUTING = nameof(CAN_JUMP_PARACHUTING);
    /// <summary>EntityType, NetworkIdentity, bool added.</summary>
    public const string CLIENT_ADD_ENTITY = nameof(CLIENT_ADD_ENTITY);
    /// <summary>ParachutingAerocraft.FireState.</summary>
    public const string CLIENT_AIRSHIP_FIRE_STATE_CHANGE = nameof(CLIENT_AIRSHIP_FIRE_STATE_CHANGE);
    /// <summary>CharacterNetCore.</summary>
    public const string CLIENT_STOP_LOCAL_ROLLER = nameof(CLIENT_STOP_LOCAL_ROLLER);
    /// <summary>NetworkIdentity, bool in reach.</summary>
    public const string FOUND_ENERGY_SWORD = nameof(FOUND_ENERGY_SWORD);
    /// <summary>No arguments.</summary>
    public const string GO_DOWN_ROLLER = nameof(GO_DOWN_ROLLER);
    /// <summary>No arguments.</summary>
    public const string GO_UP_ROLLER = nameof(GO_UP_ROLLER);
    /// <summary>int health, int greatest health.</summary>
    public const string HUD_DRAGON_HEALTH_UPDATE = nameof(HUD_DRAGON_HEALTH_UPDATE);
    /// <summary>bool.</summary>
    public const string HUD_SWITCH_JOYSTICK_SPRINT = nameof(HUD_SWITCH_JOYSTICK_SPRINT);
    /// <summary>bool.</summary>
    public const string HUD_SWITCH_JUMP_CONTROL = nameof(HUD_SWITCH_JUMP_CONTROL);
    /// <summary>bool.</summary>
    public const string HUD_SWITCH_SQUAT_CONTROL = nameof(HUD_SWITCH_SQUAT_CONTROL);
    /// <summary>No arguments.</summary>
    public const string MAP_INIT_PLAYER_INMAP = nameof(MAP_INIT_PLAYER_INMAP);
    /// <summary>string circle, Vector3 place, Vector3 scale.</summary>
    public const string MAP_UPDATE_CIRCLE = nameof(MAP_UPDATE_CIRCLE);
    /// <summary>MapUpdateSafeModel.</summary>
    public const string MAP_UPDATE_SAFE_TIME = nameof(MAP_UPDATE_SAFE_TIME);
    /// <summary>bool mounted.</summary>
    public const string MOUNT_STATE_CHANGE = nameof(MOUNT_STATE_CHANGE);
    /// <summary>No arguments.</summary>
    public const string MSG_POISON_CIRCLE_SHRUNK_END = nameof(MSG_POISON_CIRCLE_SHRUNK_END);
    /// <summary>No arguments.</summary>
    public const string MSG_POISON_CIRCLE_SHRUNK_START = nameof(MSG_POISON_CIRCLE_SHRUNK_START);
    /// <summary>No arguments.</summary>
    public const string ON_BATTLE_LOADING_OVER = nameof(ON_BATTLE_LOADING_OVER);
    /// <summary>float progress.</summary>
    public const string ON_BATTLE_LOADING_PROGRASS = nameof(ON_BATTLE_LOADING_PROGRASS);
    /// <summary>uint player.</summary>
    public const string ON_DROP_ENERGY_SWORD = nameof(ON_DROP_ENERGY_SWORD);
    /// <summary>No arguments.</summary>
    public const string ON_SPAWN_ENERGY_SWORD = nameof(ON_SPAWN_ENERGY_SWORD);
    /// <summary>No arguments.</summary>
    public const string PARACHUTING_DEFAULT_FOLLOW = nameof(PARACHUTING_DEFAULT_FOLLOW);
    /// <summary>uint rider.</summary>
    public const string SERVER_GETOFF_MOUNT = nameof(SERVER_GETOFF_MOUNT);
    /// <summary>uint leader, Vector3 place, Vector3 rotation.</summary>
    public const string SERVER_LEADER_UPDATE_TRANSFORM = nameof(SERVER_LEADER_UPDATE_TRANSFORM);
    /// <summary>bool.</summary>
    public const string SWITCH_CHECK_CAMERA_FOLLOW = nameof(SWITCH_CHECK_CAMERA_FOLLOW);
    /// <summary>bool.</summary>
    public const string SWITCH_CONSUME_USE = nameof(SWITCH_CONSUME_USE);
    /// <summary>bool.</summary>
    public const string SWITCH_JUMP_PARACHUTING_CTRL = nameof(SWITCH_JUMP_PARACHUTING_CTRL);
    /// <summary>bool.</summary>
    public const string SWITCH_OPEN_PARACHUTING_CTRL = nameof(SWITCH_OPEN_PARACHUTING_CTRL);
    /// <summary>No arguments.</summary>
    public const string SYNC_LOCAL_PARADROP_TO_GROUND = nameof(SYNC_LOCAL_PARADROP_TO_GROUND);
    /// <summary>No arguments.</summary>
    public const string TRIGER_CANCEL_CABLEWAY = nameof(TRIGER_CANCEL_CABLEWAY);
    /// <summary>No arguments.</summary>
    public const string TRIGER_ENTER_CABLEWAY = nameof(TRIGER_ENTER_CABLEWAY);
    /// <summary>No arguments.</summary>
    public const string TRIGER_EXIT_CABLEWAY = nameof(TRIGER_EXIT_CABLEWAY);
    /// <summary>float seconds.</summary>
    public const string UPDATE_POISON_MOVE_TIME = nameof(UPDATE_POISON_MOVE_TIME);
    /// <summary>int seconds.</summary>
    public const string UPDATE_REMAIN_SAFE_TIME = nameof(UPDATE_REMAIN_SAFE_TIME);
    /// <summary>Vector3[] way points.</summary>
    public const string UPDATE_ROUTES = nameof(UPDATE_ROUTES);
    /// <summary>TeamData[], uint local player.</summary>
    public const string UPDATE_TEAM_INFO_HUD = nameof(UPDATE_TEAM_INFO_HUD);
    /// <summary>TeamParachutingData[], uint local player.</summary>
    public const string UPDATE_TEAM_PARACHUTING_HUD = nameof(UPDATE_TEAM_PARACHUTING_HUD);
}
