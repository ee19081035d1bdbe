namespace Tavrin.App;

public static partial class Events
{
    /// <summary>A ping was answered. Two floats: its one-way delay and the average of the last ones, in milliseconds.</summary>
    public const string BATTLE_DELAY_INFO = nameof(BATTLE_DELAY_INFO);
    /// <summary>Also for the scripts. No arguments.</summary>
    public const string CLIENT_RECONNECT_CANCEL = nameof(CLIENT_RECONNECT_CANCEL);
    /// <summary>Also for the scripts. No arguments.</summary>
    public const string CLIENT_RECONNECT_CONFIRM = nameof(CLIENT_RECONNECT_CONFIRM);
    /// <summary>Also for the scripts. int code.</summary>
    public const string HOST_DEBUG_BATTLE_ERROR = nameof(HOST_DEBUG_BATTLE_ERROR);
    /// <summary>GameSessionActiveMsg.</summary>
    public const string MSG_GSE_GAME_SESSION_ACTIVE = nameof(MSG_GSE_GAME_SESSION_ACTIVE);
    /// <summary>Also for the scripts. string text, bool.</summary>
    public const string QUITE_BATTLE_SCENE_FORCE = nameof(QUITE_BATTLE_SCENE_FORCE);
    /// <summary>NetworkIdentity, CreatePlayerMessage.</summary>
    public const string SERVER_ADD_PLAYER = nameof(SERVER_ADD_PLAYER);
    /// <summary>uint player, int connection.</summary>
    public const string SERVER_PLAYER_DISLINKED = nameof(SERVER_PLAYER_DISLINKED);
    /// <summary>uint player, int connection.</summary>
    public const string SERVER_PLAYER_LINKED = nameof(SERVER_PLAYER_LINKED);
    /// <summary>uint player.</summary>
    public const string SERVER_PLAYER_RECONNECT = nameof(SERVER_PLAYER_RECONNECT);
    /// <summary>Also for the scripts. EPlayMode.</summary>
    public const string SHOW_BATTLE_VIEW = nameof(SHOW_BATTLE_VIEW);
}
