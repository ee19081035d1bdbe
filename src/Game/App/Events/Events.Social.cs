namespace Tavrin.App;

public static partial class Events
{
    /// <summary>string uid, string name, string text.</summary>
    public const string BATTLE_RECEIVE_FRIEND_MSG = nameof(BATTLE_RECEIVE_FRIEND_MSG);
    /// <summary>Also for the scripts. bool.</summary>
    public const string BATTLE_RECEIVE_MSG_BOO = nameof(BATTLE_RECEIVE_MSG_BOO);
    /// <summary>Also for the scripts. string uid, string text.</summary>
    public const string BATTLE_SEND_FRIEND_MSG = nameof(BATTLE_SEND_FRIEND_MSG);
    /// <summary>BattleTalkInfo.</summary>
    public const string CLIENT_RECEIVE_TEAM_MSG = nameof(CLIENT_RECEIVE_TEAM_MSG);
    /// <summary>BattleTalkInfo, bool recycle.</summary>
    public const string CLIENT_SEND_TEAM_MSG = nameof(CLIENT_SEND_TEAM_MSG);
    /// <summary>No arguments.</summary>
    public const string CLIENT_TEAM_NUMBER_CHANGE_EVENT = nameof(CLIENT_TEAM_NUMBER_CHANGE_EVENT);
    /// <summary>uint player, bool speaking.</summary>
    public const string CLIENT_TEAM_NUMBER_SPEAK = nameof(CLIENT_TEAM_NUMBER_SPEAK);
    /// <summary>No arguments.</summary>
    public const string FRIEND_INFO_LIST_UPDATE = nameof(FRIEND_INFO_LIST_UPDATE);
    /// <summary>No arguments.</summary>
    public const string QUICK_MSG_LIST_UPDATE = nameof(QUICK_MSG_LIST_UPDATE);
    /// <summary>int unread.</summary>
    public const string REFRESH_FRIEND_TALK_MSG_COUNT = nameof(REFRESH_FRIEND_TALK_MSG_COUNT);
    /// <summary>SceneObject.</summary>
    public const string RESET_BATTLE_TALK_VIEW = nameof(RESET_BATTLE_TALK_VIEW);
    /// <summary>BattleTalkInfo.</summary>
    public const string SELECT_FRIEND_INFO = nameof(SELECT_FRIEND_INFO);
    /// <summary>string team, byte[] message, CharacterNetCore sender.</summary>
    public const string SERVER_RECEIVE_TEAM_MSG = nameof(SERVER_RECEIVE_TEAM_MSG);
    /// <summary>No arguments.</summary>
    public const string TEAM_MSG_LIST_UPDATE = nameof(TEAM_MSG_LIST_UPDATE);
    /// <summary>BattleTalkShowClass.</summary>
    public const string TEAM_MSG_SHOW_EVENT = nameof(TEAM_MSG_SHOW_EVENT);
}
