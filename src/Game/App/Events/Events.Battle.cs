using System.Numerics;
using Tavrin.Battle;
using Tavrin.Network;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.App;

public static partial class Events
{
    /// <summary>Also for the scripts: so few are left that the player may settle early.</summary>
    public static readonly EventName Advance_BattleSettle_CS2L = new();
    /// <summary>uint player, AgainstPlayerDataModel.</summary>
    public static readonly EventName<uint, AgainstPlayerDataModel> AGAINST_BATTLE_INFO_REMOVE = new();
    /// <summary>uint player, AgainstPlayerDataModel.</summary>
    public static readonly EventName<uint, AgainstPlayerDataModel> AGAINST_BATTLE_INFO_UPDATE = new();
    public static readonly EventName AGAINST_BATTLE_START = new();
    /// <summary>string team, AgainstTeamDataModel.</summary>
    public static readonly EventName<string, AgainstTeamDataModel> AGAINST_TEAM_KILL_UPDATE = new();
    /// <summary>Also for the scripts. string text.</summary>
    public static readonly EventName<string> BEKICKOUT_FROM_BATTLE_SERVER = new();
    /// <summary>uint character, AudioTriggerType.</summary>
    public static readonly EventName<uint, AudioTriggerType> CLIENT_AUDIO_TRIGGER_EVENT = new();
    /// <summary>Also for the scripts.</summary>
    public static readonly EventName<EPlayMode> CLIENT_BATTLE_OVER = new();
    /// <summary>int streak.</summary>
    public static readonly EventName<int> CLIENT_CONTINUOUS_KILL = new();
    public static readonly EventName CLIENT_END_BATTLE = new();
    /// <summary>From the scripts: this player has won, and has some seconds before the result.</summary>
    public static readonly EventName CLIENT_VICTORY = new();
    public static readonly EventName CLIENT_REQUEST_GAMEMODE = new();
    public static readonly EventName CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE = new();
    public static readonly EventName CLIENT_REQUEST_TEAMMODEL = new();
    public static readonly EventName<GameModeBase> CLIENT_RESPON_GAMEMODE = new();
    public static readonly EventName<TeamModel> CLIENT_RESPON_TEAMMODEL = new();
    /// <summary>The local player hit something: the damage, and whether it was critical.</summary>
    public static readonly EventName<float, bool> FireDamage = new();
    public static readonly EventName GAME_STATE_BATTLE_SERVER_INIT = new();
    public static readonly EventName GAME_STATE_PREBATTLE_CLIENT_CLEAR = new();
    /// <summary>int target.</summary>
    public static readonly EventName<int> HUD_AGAINST_KILL_TARGET_UPDATE = new();
    /// <summary>int kills.</summary>
    public static readonly EventName<int> HUD_AGAINST_KILL_UPDATE = new();
    /// <summary>int rank.</summary>
    public static readonly EventName<int> HUD_AGAINST_RANK_UPDATE = new();
    /// <summary>int seconds.</summary>
    public static readonly EventName<int> HUD_AGAINST_REAMINTIME_UPDATE = new();
    public static readonly EventName<EAgainstSliderType> HUD_AGAINST_SLIDER_UPDATE = new();
    /// <summary>int side (0 ours), uint player, uint local player, AgainstPlayerDataModel.</summary>
    public static readonly EventName<int, uint, uint, AgainstPlayerDataModel> HUD_AGAINST_TEAM_DATA_REMOVE = new();
    /// <summary>int side (0 ours), uint player, uint local player, AgainstPlayerDataModel.</summary>
    public static readonly EventName<int, uint, uint, AgainstPlayerDataModel> HUD_AGAINST_TEAM_DATA_UPDATE = new();
    /// <summary>int[] scores (ours first), AgainstBattleState.</summary>
    public static readonly EventName<int[], AgainstBattleState> HUD_AGAINST_TEAM_KILL_UPDATE = new();
    /// <summary>bool on.</summary>
    public static readonly EventName<bool> HUD_CLIENT_CONTINUOUS_KILL = new();
    /// <summary>uint causer, float share of all his health.</summary>
    public static readonly EventName<uint, float> HUD_HIT_DAMAGE_TXT = new();
    /// <summary>Asks the team for its members and marks.</summary>
    public static readonly EventName Init_MTeam = new();
    public static readonly EventName<Connection, bool> MAKE_PLAYER_SETTLE = new();
    /// <summary>uint inviter.</summary>
    public static readonly EventName<uint> PARACHUTING_RECEIVE_INVITE = new();
    /// <summary>uint giver.</summary>
    public static readonly EventName<uint> PARACHUTING_RECEIVE_TRANSFER = new();
    /// <summary>uint member, bool agreed.</summary>
    public static readonly EventName<uint, bool> PARACHUTING_RESPONSE_AGREE_INVITE = new();
    /// <summary>uint member, bool agreed.</summary>
    public static readonly EventName<uint, bool> PARACHUTING_RESPONSE_AGREE_TRANSFER = new();
    public static readonly EventName<ParachutingMessageType> PARACHUTING_RESPONSE_BUSY = new();
    public static readonly EventName REQUEST_AGAINST_TEAM_DATA = new();
    /// <summary>eGameState old, eGameState new.</summary>
    public static readonly EventName<eGameState, eGameState> ROOM_STATE_CHANGE = new();
    public static readonly EventName<EventKillMsg> SEND_KILL_INFO = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> SERVER_ADD_PLAYER_FINISH = new();
    /// <summary>string team, int count.</summary>
    public static readonly EventName<string, int> SERVER_ADD_SPAREAI = new();
    public static readonly EventName SERVER_AGAINST_BATTLE_START = new();
    public static readonly EventName SERVER_END_BATTLE = new();
    public static readonly EventName SERVER_ON_BATTLEMGR_CLEAR = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> SERVER_ON_PLAYER_DISCONN_TIMEOUT = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> SERVER_PLAYER_CONFIRM_ADVANCE_SETTLE = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> SERVER_REMOVE_PLAYER = new();
    public static readonly EventName SERVER_START_BATTLE = new();
    public static readonly EventName<eGameState> SERVER_STATE_CHANGE = new();
    /// <summary>int seconds.</summary>
    public static readonly EventName<int> STATEVIEW_COUNTDOWN = new();
    /// <summary>int seconds, -1 at the end.</summary>
    public static readonly EventName<int> STATEVIEW_READY_COUNTDOWN = new();
    public static readonly EventName STATEVIEW_RESETINFO = new();
    /// <summary>int alive, int total.</summary>
    public static readonly EventName<int, int> STATEVIEW_UPDATE_SURVIVIL = new();
    public static readonly EventName<bool> SWITCH_PLAYERSNUM_SHOW = new();
    /// <summary>The local player marks the map: whether the mark is hidden, his id, the place.</summary>
    public static readonly EventName<bool, uint, Vector2> TeamMate_Mark = new();
    /// <summary>A member's mark has changed: whether it is hidden, whose it is, the place.</summary>
    public static readonly EventName<bool, uint, Vector2> TeamMate_Mark_Transfer = new();
    public static readonly EventName<TeamData[]> UPDATE_TEAM_INFO = new();
    public static readonly EventName<TeamParachutingData[]> UPDATE_TEAM_PARACHUTING_INFO = new();
}
