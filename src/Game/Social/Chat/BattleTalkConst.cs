/*
 * Holds the names of the chat's events for code that addresses an event by text. Every value is
 * the constant's own name, so renaming a constant changes the key, and text written elsewhere has
 * to follow. Being const, the values are compiled into the assemblies that use them, which must be
 * rebuilt after a change.
 */
namespace Tavrin.Social;

/// <summary>The keys of the chat's events as texts. C# fires them through <see cref="App.Events"/>, which knows their arguments.</summary>
public static class BattleTalkConst
{
    /// <summary>
    /// nameof takes only the identifier and not the value, so a constant may name itself without a
    /// circular definition.
    /// </summary>
    public const string CLIENT_SEND_TEAM_MSG = nameof(CLIENT_SEND_TEAM_MSG);
    public const string CLIENT_RECEIVE_TEAM_MSG = nameof(CLIENT_RECEIVE_TEAM_MSG);
    public const string SERVER_RECEIVE_TEAM_MSG = nameof(SERVER_RECEIVE_TEAM_MSG);
    public const string TEAM_MSG_LIST_UPDATE = nameof(TEAM_MSG_LIST_UPDATE);
    public const string QUICK_MSG_LIST_UPDATE = nameof(QUICK_MSG_LIST_UPDATE);
    public const string RESET_BATTLE_TALK_VIEW = nameof(RESET_BATTLE_TALK_VIEW);
    public const string TEAM_MSG_SHOW_EVENT = nameof(TEAM_MSG_SHOW_EVENT);
    public const string BATTLE_SEND_FRIEND_MSG = nameof(BATTLE_SEND_FRIEND_MSG);
    public const string BATTLE_RECEIVE_FRIEND_MSG = nameof(BATTLE_RECEIVE_FRIEND_MSG);
    public const string BATTLE_RECEIVE_MSG_BOO = nameof(BATTLE_RECEIVE_MSG_BOO);
    public const string SELECT_FRIEND_INFO = nameof(SELECT_FRIEND_INFO);
    public const string FRIEND_INFO_LIST_UPDATE = nameof(FRIEND_INFO_LIST_UPDATE);
    public const string REFRESH_FRIEND_TALK_MSG_COUNT = nameof(REFRESH_FRIEND_TALK_MSG_COUNT);
}
