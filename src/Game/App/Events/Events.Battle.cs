namespace Tavrin.App;

public static partial class Events
{
    /// <summary>uint player, AgainstPlayerDataModel.</summary>
    public const string AGAINST_BATTLE_INFO_REMOVE = nameof(AGAINST_BATTLE_INFO_REMOVE);
    /// <summary>uint player, AgainstPlayerDataModel.</summary>
    public const string AGAINST_BATTLE_INFO_UPDATE = nameof(AGAINST_BATTLE_INFO_UPDATE);
    /// <summary>No arguments.</summary>
    public const string AGAINST_BATTLE_START = nameof(AGAINST_BATTLE_START);
    /// <summary>string team, AgainstTeamDataModel.</summary>
    public const string AGAINST_TEAM_KILL_UPDATE = nameof(AGAINST_TEAM_KILL_UPDATE);
    /// <summary>Also for the scripts. string text.</summary>
    public const string BEKICKOUT_FROM_BATTLE_SERVER = nameof(BEKICKOUT_FROM_BATTLE_SERVER);
    /// <summary>uint character, AudioTriggerType.</summary>
    public const string CLIENT_AUDIO_TRIGGER_EVENT = nameof(CLIENT_AUDIO_TRIGGER_EVENT);
    /// <summary>Also for the scripts. EPlayMode.</summary>
    public const string CLIENT_BATTLE_OVER = nameof(CLIENT_BATTLE_OVER);
    /// <summary>int streak.</summary>
    public const string CLIENT_CONTINUOUS_KILL = nameof(CLIENT_CONTINUOUS_KILL);
    /// <summary>No arguments.</summary>
    public const string CLIENT_END_BATTLE = nameof(CLIENT_END_BATTLE);
    /// <summary>No arguments.</summary>
    public const string CLIENT_REQUEST_GAMEMODE = nameof(CLIENT_REQUEST_GAMEMODE);
    /// <summary>No arguments.</summary>
    public const string CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE = nameof(CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE);
    /// <summary>No arguments.</summary>
    public const string CLIENT_REQUEST_TEAMMODEL = nameof(CLIENT_REQUEST_TEAMMODEL);
    /// <summary>GameModeBase.</summary>
    public const string CLIENT_RESPON_GAMEMODE = nameof(CLIENT_RESPON_GAMEMODE);
    /// <summary>TeamModel.</summary>
    public const string CLIENT_RESPON_TEAMMODEL = nameof(CLIENT_RESPON_TEAMMODEL);
    /// <summary>No arguments.</summary>
    public const string GAME_STATE_BATTLE_SERVER_INIT = nameof(GAME_STATE_BATTLE_SERVER_INIT);
    /// <summary>No arguments.</summary>
    public const string GAME_STATE_PREBATTLE_CLIENT_CLEAR = nameof(GAME_STATE_PREBATTLE_CLIENT_CLEAR);
    /// <summary>int target.</summary>
    public const string HUD_AGAINST_KILL_TARGET_UPDATE = nameof(HUD_AGAINST_KILL_TARGET_UPDATE);
    /// <summary>int kills.</summary>
    public const string HUD_AGAINST_KILL_UPDATE = nameof(HUD_AGAINST_KILL_UPDATE);
    /// <summary>int rank.</summary>
    public const string HUD_AGAINST_RANK_UPDATE = nameof(HUD_AGAINST_RANK_UPDATE);
    /// <summary>int seconds.</summary>
    public const string HUD_AGAINST_REAMINTIME_UPDATE = nameof(HUD_AGAINST_REAMINTIME_UPDATE);
    /// <summary>EAgainstSliderType.</summary>
    public const string HUD_AGAINST_SLIDER_UPDATE = nameof(HUD_AGAINST_SLIDER_UPDATE);
    /// <summary>int side (0 ours), uint player, uint local player, AgainstPlayerDataModel.</summary>
    public const string HUD_AGAINST_TEAM_DATA_REMOVE = nameof(HUD_AGAINST_TEAM_DATA_REMOVE);
    /// <summary>int side (0 ours), uint player, uint local player, AgainstPlayerDataModel.</summary>
    public const string HUD_AGAINST_TEAM_DATA_UPDATE = nameof(HUD_AGAINST_TEAM_DATA_UPDATE);
    /// <summary>int[] scores (ours first), AgainstBattleState.</summary>
    public const string HUD_AGAINST_TEAM_KILL_UPDATE = nameof(HUD_AGAINST_TEAM_KILL_UPDATE);
    /// <summary>bool on.</summary>
    public const string HUD_CLIENT_CONTINUOUS_KILL = nameof(HUD_CLIENT_CONTINUOUS_KILL);
    /// <summary>uint causer.</summary>
    public const string HUD_HIT_DAMAGE_TXT = nameof(HUD_HIT_DAMAGE_TXT);
    /// <summary>Connection, bool.</summary>
    public const string MAKE_PLAYER_SETTLE = nameof(MAKE_PLAYER_SETTLE);
    /// <summary>uint inviter.</summary>
    public const string PARACHUTING_RECEIVE_INVITE = nameof(PARACHUTING_RECEIVE_INVITE);
    /// <summary>uint giver.</summary>
    public const string PARACHUTING_RECEIVE_TRANSFER = nameof(PARACHUTING_RECEIVE_TRANSFER);
    /// <summary>uint member, bool agreed.</summary>
    public const string PARACHUTING_RESPONSE_AGREE_INVITE = nameof(PARACHUTING_RESPONSE_AGREE_INVITE);
    /// <summary>uint member, bool agreed.</summary>
    public const string PARACHUTING_RESPONSE_AGREE_TRANSFER = nameof(PARACHUTING_RESPONSE_AGREE_TRANSFER);
    /// <summary>ParachutingMessageType.</summary>
    public const string PARACHUTING_RESPONSE_BUSY = nameof(PARACHUTING_RESPONSE_BUSY);
    /// <summary>No arguments.</summary>
    public const string REQUEST_AGAINST_TEAM_DATA = nameof(REQUEST_AGAINST_TEAM_DATA);
    /// <summary>eGameState old, eGameState new.</summary>
    public const string ROOM_STATE_CHANGE = nameof(ROOM_STATE_CHANGE);
    /// <summary>EventKillMsg.</summary>
    public const string SEND_KILL_INFO = nameof(SEND_KILL_INFO);
    /// <summary>uint player.</summary>
    public const string SERVER_ADD_PLAYER_FINISH = nameof(SERVER_ADD_PLAYER_FINISH);
    /// <summary>string team, int count.</summary>
    public const string SERVER_ADD_SPAREAI = nameof(SERVER_ADD_SPAREAI);
    /// <summary>No arguments.</summary>
    public const string SERVER_AGAINST_BATTLE_START = nameof(SERVER_AGAINST_BATTLE_START);
    /// <summary>No arguments.</summary>
    public const string SERVER_END_BATTLE = nameof(SERVER_END_BATTLE);
    /// <summary>No arguments.</summary>
    public const string SERVER_ON_BATTLEMGR_CLEAR = nameof(SERVER_ON_BATTLEMGR_CLEAR);
    /// <summary>uint player.</summary>
    public const string SERVER_ON_PLAYER_DISCONN_TIMEOUT = nameof(SERVER_ON_PLAYER_DISCONN_TIMEOUT);
    /// <summary>uint player.</summary>
    public const string SERVER_PLAYER_CONFIRM_ADVANCE_SETTLE = nameof(SERVER_PLAYER_CONFIRM_ADVANCE_SETTLE);
    /// <summary>uint player.</summary>
    public const string SERVER_REMOVE_PLAYER = nameof(SERVER_REMOVE_PLAYER);
    /// <summary>No arguments.</summary>
    public const string SERVER_START_BATTLE = nameof(SERVER_START_BATTLE);
    /// <summary>eGameState.</summary>
    public const string SERVER_STATE_CHANGE = nameof(SERVER_STATE_CHANGE);
    /// <summary>int seconds.</summary>
    public const string STATEVIEW_COUNTDOWN = nameof(STATEVIEW_COUNTDOWN);
    /// <summary>int seconds, -1 at the end.</summary>
    public const string STATEVIEW_READY_COUNTDOWN = nameof(STATEVIEW_READY_COUNTDOWN);
    /// <summary>No arguments.</summary>
    public const string STATEVIEW_RESETINFO = nameof(STATEVIEW_RESETINFO);
    /// <summary>int alive, int total.</summary>
    public const string STATEVIEW_UPDATE_SURVIVIL = nameof(STATEVIEW_UPDATE_SURVIVIL);
    /// <summary>bool.</summary>
    public const string SWITCH_PLAYERSNUM_SHOW = nameof(SWITCH_PLAYERSNUM_SHOW);
    /// <summary>TeamData[].</summary>
    public const string UPDATE_TEAM_INFO = nameof(UPDATE_TEAM_INFO);
    /// <summary>TeamParachutingData[].</summary>
    public const string UPDATE_TEAM_PARACHUTING_INFO = nameof(UPDATE_TEAM_PARACHUTING_INFO);
}
