/*
 * Names the events about watching another player, souls, aim and the return to the lobby, as one
 * part of a static class shared with the tool, UI and world events. Each field holds one shared
 * key, so the code that fires and the code that listens, for instance through Subscriptions.Add,
 * must use the same field. The type arguments fix the signature of the handler, so a change to
 * them has to be carried through to listeners as well.
 */
using Tavrin.View;

namespace Tavrin.App;

public static partial class Events
{
    public static readonly EventName AUDIO_RESULT_AUDIO_TRIGGER = new();
    /// <summary>bool locked on.</summary>
    public static readonly EventName<bool> AUTO_AIM_FLAG_UPDATE = new();
    public static readonly EventName CLIENT_BEGIN_CHANGE_WATCH = new();
    public static readonly EventName CLIENT_CHANGE_WATCH_SUCCESS = new();
    /// <summary>
    /// Handlers take the uint first and then the soul, unlike CLIENT_CREATE_LOCAL_SOUL, which
    /// passes the soul alone.
    /// </summary>
    public static readonly EventName<uint, CharacterSoul> CLIENT_CLEAR_SOUL = new();
    public static readonly EventName<CharacterSoul> CLIENT_CREATE_LOCAL_SOUL = new();
    public static readonly EventName<uint, CharacterSoul> CLIENT_CREATE_SOUL = new();
    /// <summary>The watched player changed clothes.</summary>
    public static readonly EventName CLIENT_LOCALpLAYER_CLOSE_CHANGE = new();
    /// <summary>int code, string text.</summary>
    public static readonly EventName<int, string> CLIENT_ON_REQUEST_CHANGE_WATCH_PLAYER = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> CLIENT_ON_WATCHED_PLAYER_CREATE = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> CLIENT_ON_WATCHED_REPLACE_LOCAL = new();
    /// <summary>int player.</summary>
    public static readonly EventName<int> CLIENT_SKIP_GAZE = new();
    /// <summary>uint character, 0 for none.</summary>
    public static readonly EventName<uint> HUD_AGAINST_AIM_UPDATE = new();
    public static readonly EventName RETURN_LOBBY = new();
    public static readonly EventName<uint, CharacterSoul> SERVER_ADD_PLAYER_SOUL = new();
    /// <summary>uint player.</summary>
    public static readonly EventName<uint> SERVER_SKIP_GAZE = new();
    /// <summary>Also for the scripts.</summary>
    public static readonly EventName SHOW_WATCH_BATTLE_VIEW = new();
}
