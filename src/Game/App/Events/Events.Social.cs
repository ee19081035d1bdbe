using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.App;

public static partial class Events
{
    /// <summary>string uid, string name, string text.</summary>
    public static readonly EventName<string, string, string> BATTLE_RECEIVE_FRIEND_MSG = new();
    /// <summary>Also for the scripts.</summary>
    public static readonly EventName<bool> BATTLE_RECEIVE_MSG_BOO = new();
    /// <summary>Also for the scripts. string uid, string text.</summary>
    public static readonly EventName<string, string> BATTLE_SEND_FRIEND_MSG = new();
    // Shell: a text until BattleTalkInfo exists.
    /// <summary>BattleTalkInfo.</summary>
    public const string CLIENT_RECEIVE_TEAM_MSG = nameof(CLIENT_RECEIVE_TEAM_MSG);
    // Shell: a text until BattleTalkInfo exists.
    /// <summary>BattleTalkInfo, bool recycle.</summary>
    public const string CLIENT_SEND_TEAM_MSG = nameof(CLIENT_SEND_TEAM_MSG);
    public static readonly EventName CLIENT_TEAM_NUMBER_CHANGE_EVENT = new();
    /// <summary>uint player, bool speaking.</summary>
    public static readonly EventName<uint, bool> CLIENT_TEAM_NUMBER_SPEAK = new();
    public static readonly EventName FRIEND_INFO_LIST_UPDATE = new();
    public static readonly EventName QUICK_MSG_LIST_UPDATE = new();
    /// <summary>int unread.</summary>
    public static readonly EventName<int> REFRESH_FRIEND_TALK_MSG_COUNT = new();
    public static readonly EventName<SceneObject> RESET_BATTLE_TALK_VIEW = new();
    // Shell: a text until BattleTalkInfo exists.
    /// <summary>BattleTalkInfo.</summary>
    public const string SELECT_FRIEND_INFO = nameof(SELECT_FRIEND_INFO);
    /// <summary>string team, byte[] message, CharacterNetCore sender.</summary>
    public static readonly EventName<string, byte[], CharacterNetCore> SERVER_RECEIVE_TEAM_MSG = new();
    public static readonly EventName TEAM_MSG_LIST_UPDATE = new();
    // Shell: a text until BattleTalkShowClass exists.
    /// <summary>BattleTalkShowClass.</summary>
    public const string TEAM_MSG_SHOW_EVENT = nameof(TEAM_MSG_SHOW_EVENT);
}
