namespace Tavrin.App;

public static partial class Events
{
    /// <summary>No arguments.</summary>
    public const string AUDIO_RESULT_AUDIO_TRIGGER = nameof(AUDIO_RESULT_AUDIO_TRIGGER);
    /// <summary>bool locked on.</summary>
    public const string AUTO_AIM_FLAG_UPDATE = nameof(AUTO_AIM_FLAG_UPDATE);
    /// <summary>No arguments.</summary>
    public const string CLIENT_BEGIN_CHANGE_WATCH = nameof(CLIENT_BEGIN_CHANGE_WATCH);
    /// <summary>No arguments.</summary>
    public const string CLIENT_CHANGE_WATCH_SUCCESS = nameof(CLIENT_CHANGE_WATCH_SUCCESS);
    /// <summary>uint soul, CharacterSoul.</summary>
    public const string CLIENT_CLEAR_SOUL = nameof(CLIENT_CLEAR_SOUL);
    /// <summary>CharacterSoul.</summary>
    public const string CLIENT_CREATE_LOCAL_SOUL = nameof(CLIENT_CREATE_LOCAL_SOUL);
    /// <summary>uint soul, CharacterSoul.</summary>
    public const string CLIENT_CREATE_SOUL = nameof(CLIENT_CREATE_SOUL);
    /// <summary>The watched player changed clothes. No arguments.</summary>
    public const string CLIENT_LOCALpLAYER_CLOSE_CHANGE = nameof(CLIENT_LOCALpLAYER_CLOSE_CHANGE);
    /// <summary>int code, string text.</summary>
    public const string CLIENT_ON_REQUEST_CHANGE_WATCH_PLAYER = nameof(CLIENT_ON_REQUEST_CHANGE_WATCH_PLAYER);
    /// <summary>uint player.</summary>
    public const string CLIENT_ON_WATCHED_PLAYER_CREATE = nameof(CLIENT_ON_WATCHED_PLAYER_CREATE);
    /// <summary>uint player.</summary>
    public const string CLIENT_ON_WATCHED_REPLACE_LOCAL = nameof(CLIENT_ON_WATCHED_REPLACE_LOCAL);
    /// <summary>int player.</summary>
    public const string CLIENT_SKIP_GAZE = nameof(CLIENT_SKIP_GAZE);
    /// <summary>uint character, 0 for none.</summary>
    public const string HUD_AGAINST_AIM_UPDATE = nameof(HUD_AGAINST_AIM_UPDATE);
    /// <summary>No arguments.</summary>
    public const string RETURN_LOBBY = nameof(RETURN_LOBBY);
    /// <summary>uint soul, CharacterSoul.</summary>
    public const string SERVER_ADD_PLAYER_SOUL = nameof(SERVER_ADD_PLAYER_SOUL);
    /// <summary>uint player.</summary>
    public const string SERVER_SKIP_GAZE = nameof(SERVER_SKIP_GAZE);
    /// <summary>Also for the scripts. No arguments.</summary>
    public const string SHOW_WATCH_BATTLE_VIEW = nameof(SHOW_WATCH_BATTLE_VIEW);
}
