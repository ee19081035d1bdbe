/*
 * Keeps the server's registries of players, souls and damageable things, filled by events and read
 * through plain getters. InitServer subscribes the handlers; from then on each add or remove event
 * changes one collection, and ClearServerData ends the subscriptions and empties the live
 * collections. A removed player's node is set aside under its net id, so that ReturnPlayer can put
 * the same node back. Teams are not stored here but asked of the TeamManager at each call.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Battle;

/// <summary>
/// Who and what is in the battle, once for the server and once for the client. It learns everything from events; most
/// code asks through <see cref="CharacterManager"/>. The collections handed out are the live ones, and empty on a side
/// that this process does not play.
/// </summary>
public sealed partial class BattleDataManager
{
    public readonly Dictionary<uint, PlayerDataNode> playerDataDict = [];

    /// <summary>Players who were taken out of the battle. They may come back.</summary>
    public readonly Dictionary<uint, PlayerDataNode> hasDelPlayerDataDict = [];
    public readonly Dictionary<uint, CharacterSoul> playerSoulDataDict = [];

    readonly List<IDamageable> sceneBoxList = [];
    readonly List<IDamageable> sceneOilDrumList = [];
    readonly List<IDamageable> sceneTargetList = [];
    readonly List<IDamageable> sceneBananaTreeList = [];
    readonly List<IDamageable> sceneDragonList = [];
    readonly List<IDamageable> damageableEntities = [];
    /// <summary>
    /// Holds the subscriptions made in InitServer, so that ClearServerData can end them together.
    /// </summary>
    readonly Subscriptions serverListeners = new();

    public void InitServer()
    {
        serverListeners.Add(Events.SERVER_ADD_PLAYER, onServerAddPlayer);
        serverListeners.Add(Events.SERVER_REMOVE_PLAYER, onServerRemovePlayer);
        serverListeners.Add(Events.SERVER_ADD_PLAYER_SOUL, onServerAddPlayerSoul);
        serverListeners.Add(Events.SERVER_ADD_DAMAGEABLE, onServerAddDamageable);
        serverListeners.Add(Events.SERVER_REMOVE_DAMAGEABLE, onServerRemoveDamageable);
    }

    /// <summary>
    /// BattleManager calls this after firing SERVER_ON_BATTLEMGR_CLEAR, so handlers of that event
    /// still find the registries filled.
    /// </summary>
    public void ClearServerData()
    {
        // Goes first, so that no event can refill a collection that is being emptied.
        serverListeners.Clear();
        playerDataDict.Clear();
        playerSoulDataDict.Clear();
        sceneBoxList.Clear();
        sceneOilDrumList.Clear();
        sceneTargetList.Clear();
        sceneBananaTreeList.Clear();
        sceneDragonList.Clear();
        damageableEntities.Clear();
        DamageableManager.Dispose();
    }

    public Dictionary<uint, PlayerDataNode> GetAllPlayer() => playerDataDict;

    public Dictionary<uint, CharacterSoul> GetAllPlayerSoul() => playerSoulDataDict;

    /// <summary>
    /// If a damageable is added or removed during a foreach over this list, the loop throws at its
    /// next step; loop over a copy where that can happen. The same holds for the other damageable
    /// lists.
    /// </summary>
    public List<IDamageable> GetAllDamageableBox() => sceneBoxList;

    public List<IDamageable> GetAllDamageableOilDrum() => sceneOilDrumList;

    public List<IDamageable> GetAllDamageableBananaTree() => sceneBananaTreeList;

    public List<IDamageable> GetAllDamageableTarget() => sceneTargetList;

    public List<IDamageable> GetAllDamageableDragon() => sceneDragonList;

    public List<IDamageable> GetAllDamageableEntities() => damageableEntities;

    public PlayerDataNode? GetPlayerData(uint netID) => playerDataDict.GetValueOrDefault(netID);

    /// <summary>
    /// Null for an unknown id and also for a node without a CharCore.
    /// </summary>
    public CharacterNetCore? GetPlayerActor(uint NetID) => GetPlayerData(NetID)?.CharCore;

    public CharacterSoul? GetCharacterSoulServer(uint soulNetId) => playerSoulDataDict.GetValueOrDefault(soulNetId);

    /// <summary>Null in a mode without teams.</summary>
    public Dictionary<string, TeamModel>? GetAllTeam() => BattleHelper.GetNetManager<TeamManager>()?.teamDict;

    public TeamModel? GetTeam(string? teamID) => BattleHelper.GetNetManager<TeamManager>()?.GetTeamModel(teamID);

    void onServerAddPlayer(NetworkIdentity identity, CreatePlayerMessage message)
    {
        var node = new PlayerDataNode(identity.NetId, message.PlayerID ?? "", message.PlayerSessionID ?? "", message.TeamId ?? "");
        node.SetCompoent(identity);
        // On a duplicate id the first node stays and the finish event is not fired.
        if (!playerDataDict.TryAdd(node.NetID, node))
        {
            Log.logError("玩家数据节点重复添加", node.NetID, message.PlayerID);
            return;
        }
        Log.log("添加玩家数据节点", node.NetID, message.PlayerID);
        // Fired only once the node is stored, so listeners can look it up by the id they are
        // given.
        EventCenter.fire(Events.SERVER_ADD_PLAYER_FINISH, node.NetID);
    }

    void onServerRemovePlayer(uint netId)
    {
        if (!playerDataDict.Remove(netId, out var node)) return;
        Log.log("移除玩家数据节点", netId);
        // With id 7, the node leaves playerDataDict and waits here until ReturnPlayer(7) moves it
        // back.
        hasDelPlayerDataDict.TryAdd(netId, node);
    }

    /// <summary>
    /// An id that was not set aside is ignored. The id must not be in playerDataDict by then,
    /// because Add throws on a duplicate.
    /// </summary>
    public void ReturnPlayer(uint netId)
    {
        if (hasDelPlayerDataDict.Remove(netId, out var node)) playerDataDict.Add(netId, node);
    }

    /// <summary>
    /// A second soul under the same id is dropped without a log entry.
    /// </summary>
    void onServerAddPlayerSoul(uint netId, CharacterSoul soul) => playerSoulDataDict.TryAdd(netId, soul);

    void onServerAddDamageable(IDamageable damageable) => ListOf(damageable)?.Add(damageable);

    void onServerRemoveDamageable(IDamageable damageable) => ListOf(damageable)?.Remove(damageable);

    /// <summary>
    /// Picks the list by runtime type, and the first match wins. Null or an unlisted type gives
    /// null, which makes both handlers above do nothing; a new kind of damageable needs its case
    /// here to be registered.
    /// </summary>
    List<IDamageable>? ListOf(IDamageable? damageable) => damageable switch
    {
        SceneBox => sceneBoxList,
        SceneOilDrum => sceneOilDrumList,
        BombDragon => sceneDragonList,
        Target => sceneTargetList,
        SceneBananaTree => sceneBananaTreeList,
        DamageableEntity => damageableEntities,
        _ => null,
    };
}
