using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>Finds the players, souls and teams of the running battle. Between battles every answer is null.</summary>
public static class CharacterManager
{
    /// <summary>This client's own player is dead, and the client watches through its soul.</summary>
    public static bool LocalIsWatchBattleState;

    static CharacterManager() => Statics.OnReset(() => LocalIsWatchBattleState = false);

    public static BattleDataManager? getDataMgr() => BattleHelper.GetNetManager<BattleManager>()?.DataManager;

    public static Dictionary<uint, PlayerDataNode>? GetAllPlayersServer() => getDataMgr()?.GetAllPlayer();

    /// <summary>All players and bots on the server, the dead among them too. The list is the caller's own.</summary>
    public static List<CharacterNetCore> Players() =>
        [.. GetAllPlayersServer()?.Values.Select(static node => node.CharCore).Where(static player => player.IsAlive()) ?? []];

    /// <summary>The humans among <see cref="Players"/>.</summary>
    public static List<CharacterNetCore> Humans() => Players().FindAll(static player => player.CharData.IsRealPlayer);

    public static PlayerDataNode? GetPlayerDataServer(uint netId) => getDataMgr()?.GetPlayerData(netId);

    public static PlayerDataNode? GetCharacterNodeServer(uint netId) => GetPlayerDataServer(netId);

    /// <summary>Null too for a player whose object is gone.</summary>
    public static CharacterNetCore? GetCharacterServer(uint netId) => IfAlive(GetPlayerDataServer(netId)?.CharCore);

    /// <summary>Also for one who was taken out of the battle, and may come back.</summary>
    public static PlayerDataNode? GetCharacterDataServerByPlayerUID(string? playerUID) =>
        getDataMgr() is { } data ? data.playerDataDict.Values.Concat(data.hasDelPlayerDataDict.Values).FirstOrDefault(node => node.PlayerID == playerUID) : null;

    /// <summary>On the server: the connection of a player, whether he plays his character or watches. Null for who is away.</summary>
    public static Connection? ClientOf(uint playerNetId)
    {
        if (GetCharacterServer(playerNetId) is not { } player) return null;
        var client = player.PlayedBy ?? GetCharacterSoulServerByPlayerUID(player.CharData.playerUID)?.Owner;
        return client is { IsOpen: true } ? client : null;
    }

    public static CharacterSoul? GetCharacterSoulServer(uint soulNetId) => getDataMgr()?.GetCharacterSoulServer(soulNetId);

    public static CharacterSoul? GetCharacterSoulServerByPlayerUID(string? playerUID) =>
        GetAllPlayerSoulsServer()?.Values.FirstOrDefault(soul => soul.IsAlive() && soul.playerUID == playerUID);

    public static Dictionary<uint, CharacterSoul>? GetAllPlayerSoulsServer() => getDataMgr()?.GetAllPlayerSoul();

    public static Dictionary<string, TeamModel>? GetAllTeamServer() => getDataMgr()?.GetAllTeam();

    public static TeamModel? GetTeamServer(string? teamId) => teamId == null ? null : getDataMgr()?.GetTeam(teamId);

    /// <summary>The character that this client plays; while it spectates, the one that it watches.</summary>
    public static CharacterNetCore? GetLocalCharacter() => IfAlive(getDataMgr()?.GetLocalPlayer());

    /// <summary>This client's soul, only while it spectates.</summary>
    public static CharacterSoul? GetLocalCharacterSoul() => LocalIsWatchBattleState ? IfAlive(getDataMgr()?.GetLocalPlayerSoul()) : null;

    /// <summary>The network id of this client's own character, also while it is dead and watches another; 0 without one.</summary>
    public static uint GetOwnNetId() => GetLocalCharacterSoul()?.ownerPlayerNetId ?? GetLocalCharacter()?.NetId ?? 0;

    /// <summary>The object that this client commands: its soul while it spectates, else its character.</summary>
    public static NetworkIdentity? GetLocalIdentity() => LocalIsWatchBattleState ? GetLocalCharacterSoul()?.Identity : GetLocalCharacter()?.Identity;

    /// <summary>A watched player stands in the place of this client's own.</summary>
    public static bool CheckLocalIsWatchBattleState() => GetLocalCharacter() is { IsLocalPlayer: false };

    public static CharacterNetCore? GetCharacterClient(uint netId) => IfAlive(getDataMgr()?.GetCharacterById((int)netId));

    public static CharacterSoul? GetCharacterSoulClient(uint netId) => getDataMgr()?.GetCharacterSoulById(netId);

    public static Dictionary<uint, CharacterNetCore>? GetVisibleCharactersClient() => getDataMgr()?.GetVisibleCharacters();

    public static Dictionary<uint, CharacterNetCore>? GetTeamCharactersClient() => getDataMgr()?.GetTeamCharacters();

    public static CharacterNetCore? GetTeamCharacterClient(uint netId) => getDataMgr()?.GetTeamCharacter(netId);

    /// <summary>The local team's id; empty without one.</summary>
    public static string GetTeamID() => getDataMgr()?.GetTeamId() ?? "";

    /// <summary>The player's own team; while he spectates, that of whom he watches. Null without one.</summary>
    public static TeamModel? GetLocalTeamModel() => getDataMgr()?.GetClientTeamModel();

    /// <summary>Whether somebody is in the local team.</summary>
    public static bool CheckPlayerInTeam(uint netId) => GetLocalTeamModel()?.InTeam(netId) == true;

    public static List<CharacterNetCore>? GetSelfTeamPlayerByTeamId(string teamId) => getDataMgr()?.GetTeamPlayers(teamId);

    /// <summary>The players of the first other team that this client has seen.</summary>
    public static List<CharacterNetCore>? GetEnemyTeamPlayersByTeamId(string? myTeamId) => getDataMgr()?.GetEnemyTeamPlayersByMyTeamID(myTeamId);

    static T? IfAlive<T>(T? component) where T : Component => component.IsAlive() ? component : null;
}
