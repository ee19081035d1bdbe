/*
 * Keeps the client's view of who is in the battle. InitClient subscribes the handlers below, which
 * fill the dictionaries and the local player, soul and team as characters come and go; the getters
 * only read that state. ClearClientData drops the subscriptions held in clientListeners along with
 * the players. After the local character's death, localPlayer is replaced by the watched one, so
 * callers of GetLocalPlayer follow the switch without asking.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.View;

namespace Tavrin.Battle;

public sealed partial class BattleDataManager
{
    readonly Dictionary<uint, CharacterNetCore> visiblePlayers = [];
    readonly Dictionary<uint, CharacterSoul> visibleSoulPlayer = [];
    /// <summary>
    /// Ordered, because the search for the enemy takes the first other team in the order in which
    /// teams were seen.
    /// </summary>
    readonly OrderedDictionary<string, List<CharacterNetCore>> clientTeamPlayerDict = [];
    readonly Subscriptions clientListeners = new();
    CharacterNetCore? localPlayer;
    CharacterSoul? localSoul;
    TeamModel? _teamModel;

    public void InitClient()
    {
        CharacterManager.LocalIsWatchBattleState = false;
        clientListeners.Add(Events.CLIENT_CREATE_PLAYER, onClientVisiblePlayer);
        clientListeners.Add(Events.CLIENT_CREATE_SOUL, onClientCreateSoul);
        clientListeners.Add(Events.CLIENT_CLEAR_SOUL, onClientClearSoul);
        clientListeners.Add(Events.CLIENT_CREATE_LOCAL_SOUL, onLocalCharacterSoulCreate);
        clientListeners.Add(Events.CLIENT_DESTORY_PLAYER, onClientDisVisiblePlayer);
        clientListeners.Add(Events.CLIENT_RESPON_TEAMMODEL, onTeamCreate);
        // Fired only after the listener for the answer is in place, so that an answer given at
        // once is not missed.
        EventCenter.fire(Events.CLIENT_REQUEST_TEAMMODEL);
        clientListeners.Add(Events.CLIENT_ON_WATCHED_PLAYER_CREATE, onClientWatchedPlayerCreated);
    }

    public void ClearClientData()
    {
        clientListeners.Clear();
        localPlayer = null;
        localSoul = null;
        visiblePlayers.Clear();
        clientTeamPlayerDict.Clear();
    }

    /// <summary>The character that this client plays or, after its death, watches.</summary>
    public CharacterNetCore? GetLocalPlayer() => localPlayer;

    public CharacterSoul? GetLocalPlayerSoul() => localSoul;

    public TeamModel? GetClientTeamModel() => _teamModel;

    public CharacterNetCore? GetCharacterById(int netID) => visiblePlayers.GetValueOrDefault((uint)netID);

    public CharacterSoul? GetCharacterSoulById(uint canNetId) => visibleSoulPlayer.GetValueOrDefault(canNetId);

    /// <summary>
    /// Hands out the live dictionary, not a copy: a change by the caller changes this state, and a
    /// player added during a loop over it breaks the loop.
    /// </summary>
    public Dictionary<uint, CharacterNetCore> GetVisibleCharacters() => visiblePlayers;

    /// <summary>Those of a team who are on this client; null for a team of which none ever was.</summary>
    public List<CharacterNetCore>? GetTeamPlayers(string? teamId) => clientTeamPlayerDict.GetValueOrDefault(teamId ?? "");

    /// <summary>The first other team that this client has seen: the enemy, where there are two.</summary>
    public List<CharacterNetCore>? GetEnemyTeamPlayersByMyTeamID(string? myTeamID)
    {
        // Without a team of one's own every team would pass as another, so there is no enemy to
        // name.
        if (string.IsNullOrEmpty(myTeamID)) return null;
        // With teams seen in the order A, B, C, a caller of A gets B, and one of B gets A. The
        // list may be empty, as a team stays listed after its last player has gone.
        foreach (var (teamId, players) in clientTeamPlayerDict)
            if (teamId != myTeamID) return players;
        return null;
    }

    public Dictionary<uint, CharacterNetCore>? GetTeamCharacters() => _teamModel?.GetTeamCharacters();

    public CharacterNetCore? GetTeamCharacter(uint netId) => _teamModel?.GetTeamCharacter(netId);

    /// <summary>Empty without a team.</summary>
    public string GetTeamId() => _teamModel?.TeamID ?? "";

    void onClientVisiblePlayer(int netId, bool isLocalPlayer, CharacterNetCore character)
    {
        Log.log("客户端角色创建", netId, isLocalPlayer);
        // A repeated event for the same id keeps the first character.
        visiblePlayers.TryAdd((uint)netId, character);
        if (isLocalPlayer) SetOwnCharacter(character);
        var teamId = character.CharData.TeamId;
        // Players without a team share the list under the empty key, since a dictionary key cannot
        // be null.
        if (GetTeamPlayers(teamId) is not { } team) clientTeamPlayerDict[teamId ?? ""] = team = [];
        if (!team.Contains(character)) team.Add(character);
    }

    /// <summary>Whoever came before him was dressed before it was known whose friend he is.</summary>
    void SetOwnCharacter(CharacterNetCore character)
    {
        localPlayer = character;
        // The others need to be dressed anew only while uniforms are worn, as that look depends on
        // who the local player is.
        if (!Uniform.IsWorn) return;
        foreach (var other in visiblePlayers.Values)
            if (other != character) other.Actor.AvatarChanged();
    }

    void onClientDisVisiblePlayer(uint netId)
    {
        Log.log("当角色被销毁", netId);
        // The player is taken out of the team's list, but the list itself stays under its key.
        if (visiblePlayers.Remove(netId, out var character)) GetTeamPlayers(character.CharData.TeamId)?.Remove(character);
    }

    void onClientCreateSoul(uint netId, CharacterSoul soul) => visibleSoulPlayer.TryAdd(netId, soul);

    void onClientClearSoul(uint netId, CharacterSoul soul) => visibleSoulPlayer.Remove(netId);

    void onLocalCharacterSoulCreate(CharacterSoul soul)
    {
        localSoul = soul;
        // A soul of the local character puts the client into watching; InitClient sets this back
        // for the next battle.
        CharacterManager.LocalIsWatchBattleState = true;
    }

    void onTeamCreate(TeamModel teamModel) => _teamModel = teamModel;

    void onClientWatchedPlayerCreated(uint netId)
    {
        // The watched player must have been announced as visible before; otherwise the old
        // localPlayer is kept and no event follows.
        if (!visiblePlayers.TryGetValue(netId, out var watched))
        {
            Log.logError("当观战玩家被创建出来，事件错误!!");
            return;
        }
        Log.log("当观战玩家被创建出来，替换本地localCharacter");
        // Set before the event is fired, so that listeners who call GetLocalPlayer already get the
        // watched character.
        localPlayer = watched;
        EventCenter.fire(Events.CLIENT_ON_WATCHED_REPLACE_LOCAL, netId);
    }
}
