/*
 * Shares out the simulation of entities among the clients in the battle. Create and clear events
 * keep the set of known entities, and on the server those with CanAuthority also enter a waiting
 * set. Each fixed step takes back what has lost its client, then tries to grant what waits.
 * Clients learn of a grant by a targeted call with the net id, which they resolve to their own
 * object; a revocation goes the same way, except on a host that simulates the entity itself.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>Hands each entity to the client that simulates the fewest, and hands it on when that client leaves.</summary>
public sealed partial class EntityManager : NetBehaviourSingleBase
{
    const string AnimalTemplate = RESOURCES_RES_NAME.COMMON_ENTITY_ANIMAL;

    /// <summary>Server: what each player's client simulates.</summary>
    readonly SimulationShares authorityEntities = new();

    /// <summary>Server: those that wait for a client.</summary>
    readonly HashSet<EntityBase> serverEntities = [];

    readonly Subscriptions serverListeners = new(), clientListeners = new();

    /// <summary>All that this side knows.</summary>
    public HashSet<EntityBase> entities { get; } = [];

    /// <summary>Null on a client, and in a battle without this manager.</summary>
    public static Animal? SpawnAnimal(int configId, Vector3 position)
    {
        if (BattleHelper.GetNetManager<EntityManager>() is not { IsServer: true }) return null;
        if (BattleHelper.CreateResourcePrefab(AnimalTemplate)?.Get<Animal>() is not { } animal) return null;
        // Id and placement are set before Spawn, so the animal already has them when it enters the
        // network.
        animal.ID = configId;
        animal.Transform.Position = position;
        animal.Transform.Rotation = Quaternion.Identity;
        animal.Transform.LocalScale = Vector3.One;
        NetworkServer.Spawn(animal.SceneObject);
        return animal;
    }

    public override void onServerAddListener()
    {
        serverListeners.Add(Events.SERVER_PLAYER_LINKED, OnAddConnection);
        serverListeners.Add(Events.SERVER_ON_ENTITY_CREATE, OnEntityCreate);
        serverListeners.Add(Events.SERVER_ON_ENTITY_CLEAR, OnEntityClear);
    }

    public override void onServerRemoveListener() => serverListeners.Clear();

    public override void onClientAddListener()
    {
        // A host has heard of every entity as the server.
        if (IsServer) return;
        clientListeners.Add(Events.CLIENT_ON_ENTITY_CREATE, OnEntityCreate);
        clientListeners.Add(Events.CLIENT_ON_ENTITY_CLEAR, OnEntityClear);
    }

    public override void onClientRemoveListener() => clientListeners.Clear();

    protected override void OnFixedStep()
    {
        if (!IsServer) return;
        // Done before the grants, so an entity whose client has gone can get another in the same
        // step. TakeLost has already struck these off the shares.
        foreach (var lost in authorityEntities.TakeLost())
        {
            if (lost.Get<EntityBase>() is not { } entity) continue;
            TakeBack(entity);
            serverEntities.Add(entity);
        }
        // The predicate does the granting: true drops the entity from the waiting set, false
        // leaves it there for the next step.
        if (serverEntities.Count > 0) serverEntities.RemoveWhere(GrantEntityToClient);
    }

    static EntityBase? FindOnClient(uint netId)
    {
        var identity = BattleHelper.GetNetWorkIdentity(netId);
        var entity = identity?.SceneObject.Get<EntityBase>();
        if (identity == null) Log.logError("客户端不存在对象的ID为", netId);
        else if (entity == null) Log.logError("客户端ID为", netId, "的对象不属于Entity");
        return entity;
    }

    void OnEntityCreate(EntityBase entity)
    {
        if (isServerTemp && entity.CanAuthority) serverEntities.Add(entity);
        entities.Add(entity);
    }

    void OnEntityClear(EntityBase entity)
    {
        entities.Remove(entity);
        // Left in the waiting set, a cleared entity would still be offered to clients at the next
        // step.
        serverEntities.Remove(entity);
        if (isServerTemp && entity.CanAuthority) RevokeEntityFromClient(entity);
    }

    void OnAddConnection(uint playerNetId, int connectionId)
    {
        // Grants look only through these keys, so the empty list puts a new player in the running,
        // at a count of 0. One who links again under the same id keeps his share.
        if (authorityEntities.ByPlayer.TryAdd(playerNetId, [])) Log.log("新增可分配连接", playerNetId);
    }

    /// <summary>
    /// Goes from the smallest share up to the first player who can take more, counting anew for
    /// each entity. With shares of 2 and 0 and three entities waiting, the second player gets two;
    /// at 2 to 2 the tie goes to whoever is listed first.
    /// </summary>
    bool GrantEntityToClient(EntityBase entity)
    {
        var player = authorityEntities.ByPlayer.OrderBy(static share => share.Value.Count)
            .Select(static share => BattleHelper.GetNetWorkIdentity(share.Key))
            .FirstOrDefault(SimulationShares.CanTake);
        if (authorityEntities.Give(player, entity.Identity) is not { } connection) return false;
        Target_OnGranted(connection, entity.NetId);
        return true;
    }

    void RevokeEntityFromClient(EntityBase entity)
    {
        if (authorityEntities.Remove(entity.Identity))
        {
            Log.log("取消Entity授权", entity.NetId);
            TakeBack(entity);
        }
        else if (entity.Owner is { } connection)
        {
            var isLinked = connection.PlayerObject is { } player && authorityEntities.ByPlayer.ContainsKey(player.NetId);
            Log.logError(entity.NetId, isLinked ? "connection不为null，但不在Connection的已授权列表中" : "connection不为null，但Connection还没有授权列表");
        }
    }

    void TakeBack(EntityBase entity)
    {
        if (entity.Owner is not { } connection || BattleHelper.GetNetWorkIdentity(entity.NetId) == null) return;
        // Read before RemoveOwner, as is the connection: both decide afterwards who is told, and
        // how.
        var hostSimulatesIt = entity.HasAuthority;
        entity.Identity.RemoveOwner();

        // A host would read the call only when a destroyed entity is gone.
        if (hostSimulatesIt) entity.OnRevoked();
        else Target_OnRevoked(connection, entity.NetId);
    }

    [TargetCall]
    void OnTarget_OnGranted(uint netId) => FindOnClient(netId)?.OnGranted();

    [TargetCall]
    void OnTarget_OnRevoked(uint netId) => FindOnClient(netId)?.OnRevoked();
}
