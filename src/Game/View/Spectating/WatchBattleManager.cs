using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.View;

/// <summary>On the server: makes dead players spectators, picks whom they watch, and settles them when nobody is left.</summary>
public sealed partial class WatchBattleManager : NetBehaviourSingleBase
{
    /// <summary>Whoever watched a bot is given somebody else so long after its death; whoever watched a human, with the end of that one's kill-cam.</summary>
    const float MoveOnSeconds = 1;

    /// <summary>Everybody who has joined, in order.</summary>
    public readonly List<uint> canWatcherPlayerList = [];

    readonly Subscriptions listeners = new();
    bool battleHasEnd;

    public override void onServerAddListener()
    {
        listeners.Add(Events.SERVER_ADD_PLAYER_FINISH, OnPlayerAdded);
        listeners.Add(Events.SERVER_END_BATTLE, () => battleHasEnd = true);
    }

    public override void onServerRemoveListener() => listeners.Clear();

    public override void onServerClear()
    {
        base.onServerClear();
        StopAllRoutines();
    }

    /// <summary>Whom a dead player is to watch: his nearest teammate, else his killer, else the nearest human. 0 for nobody.</summary>
    public uint GetEnableWatchTarget(uint playerNetId)
    {
        if (CharacterManager.GetCharacterServer(playerNetId) is not { } body) return 0;
        var team = MatchRules.IsSolo ? null : CharacterManager.GetTeamServer(body.CharData.TeamId);
        var humans = CharacterManager.Humans();
        var target = NearestWatchable(body, team?.getTeamMembers().Values.AsEnumerable() ?? [])
            ?? NearestWatchable(body, humans.Where(player => player.NetId == body.CharDataOwner.killerId))
            ?? NearestWatchable(body, humans);
        return target?.NetId ?? 0;
    }

    /// <summary>As <see cref="GetEnableWatchTarget"/>, but 0 for a player who is offline or spectates already.</summary>
    public uint CheckCanWatch(uint playerNetId) =>
        CharacterManager.GetCharacterServer(playerNetId) is { PlayedBy: not null, CharData.isSoulState: false } ? GetEnableWatchTarget(playerNetId) : 0;

    /// <summary>Whether any human but this one is still alive, and has not left.</summary>
    public bool CheckHasRealPlayer(uint playerNetId) =>
        CharacterManager.Humans().Exists(player => player.NetId != playerNetId && player.CharData.Presence != EPresence.Left && !player.CharDataOwner.CheckIsDie());

    /// <summary>Makes a dead player a spectator, or sends him to the result.</summary>
    public void enterSetupForWatchBattle(uint playerNetId)
    {
        var body = CharacterManager.GetCharacterServer(playerNetId);
        if (battleHasEnd)
        {
            Log.log("战斗已结束，不再进入观战");
            if (body?.PlayedBy == null) return;
            Log.log("通知进行结算");
            callClientToSettle(body.PlayedBy);
            return;
        }
        Log.log("进入观战", playerNetId);
        if (body is { CharData.IsRealPlayer: false }) body.SyncNetComp.MakePlayerUnVisible();
        else if (body is { PlayedBy: { } connection, CharData.isSoulState: false }) BeginWatching(body, connection);
    }

    /// <param name="delay">Seconds.</param>
    public void ChangePlayerToWatchBattleState(uint playerNetId, float delay) => After(delay, () => enterSetupForWatchBattle(playerNetId));

    /// <summary>Gives the spectators of a player who has died somebody else to watch.</summary>
    public void enterChangeWatcherOnBeWatcherDied(uint diedPlayerId)
    {
        if (battleHasEnd) return;
        Log.log("观战对象死亡处理", diedPlayerId);
        if (CharacterManager.GetCharacterServer(diedPlayerId)?.CharData is not { IsBeWatch: true } died) return;
        died.ForeachAllWatchSelfPlayer(changeWatchForSoul);
        died.ClearWatchList();
    }

    /// <summary>The same, once they have seen him fall.</summary>
    public void ChangeWatcherOnBeWatcherDied(uint diedPlayerId) => After(MoveOnSeconds, () => enterChangeWatcherOnBeWatcherDied(diedPlayerId));

    public void changeWatchForSoul(CharacterSoul soul)
    {
        var target = GetEnableWatchTarget(soul.ownerPlayerNetId);
        Log.log("观战者死亡，灵魂切换观战对象", soul.NetId, target);
        WatchOrSettle(soul, target);
    }

    public void ResetWatchPlayer(uint soulNetId)
    {
        if (CharacterManager.GetCharacterSoulServer(soulNetId) is { } soul) WatchOrSettle(soul, GetEnableWatchTarget(soul.ownerPlayerNetId));
    }

    /// <summary>For a player who died while he was away, and so has no soul yet.</summary>
    public void ChangePlayerToWatchBattleStateForReconnect(Connection conn, uint playerNetId)
    {
        Log.log("给重连的玩家生成灵魂实体", playerNetId);
        if (CharacterManager.GetCharacterServer(playerNetId) is { } body) SpawnSoul(body, conn)?.OnPlayerReconnectServer();
    }

    /// <param name="isActiveQuit">He goes to his result now.</param>
    public void callClientToSettle(Connection? conn, bool isActiveQuit = true)
    {
        if (!ServerOff() && conn != null) EventCenter.fire(Events.MAKE_PLAYER_SETTLE, conn, isActiveQuit);
    }

    public void CallAllSoulToSettle()
    {
        Log.log("通知所有剩余的灵魂进行结算");
        foreach (var soul in CharacterManager.GetAllPlayerSoulsServer()?.Values.AsEnumerable() ?? [])
            if (soul.IsAlive()) callClientToSettle(soul.Owner, isActiveQuit: false);
    }

    /// <summary>Of equally near ones, the first.</summary>
    static CharacterNetCore? NearestWatchable(CharacterNetCore body, IEnumerable<CharacterNetCore> candidates) => candidates
        .Where(other => other.IsAlive() && other != body && other.CharData.canBeWatchBattle)
        .Where(static other => other.StateComp.CurStateType is not (EStateType.Died or EStateType.ParachutingState))
        .MinBy(other => Vector3.Distance(other.Transform.Position, body.Transform.Position));

    /// <summary>From now on the connection plays the soul, and the body is nobody's.</summary>
    static CharacterSoul? SpawnSoul(CharacterNetCore body, Connection connection)
    {
        if (BattleHelper.CreateResourcePrefab(RESOURCES_RES_NAME.COMMON_PLAYERS_SOUL)?.Get<CharacterSoul>() is not { } soul) return null;
        soul.Transform.Position = body.Transform.Position;
        NetworkServer.Spawn(soul.SceneObject);
        var data = body.CharData;
        soul.SetData(data.playerUID, body.NetId, data.TeamId, body.CharDataOwner.killerId, data.curName, data.curSex);
        NetworkServer.SetPlayerObject(connection, soul.Identity);
        return soul;
    }

    void BeginWatching(CharacterNetCore body, Connection connection)
    {
        var target = GetEnableWatchTarget(body.NetId);
        if (target == 0)
        {
            Log.log("没有观战玩家，直接结算", body.NetId);
            callClientToSettle(connection);
            return;
        }
        body.CharData.isSoulState = true;
        SpawnSoul(body, connection)?.ChangeWatchPlayer(target);
    }

    void WatchOrSettle(CharacterSoul soul, uint target)
    {
        if (target != 0)
        {
            soul.ChangeWatchPlayer(target);
            return;
        }
        Log.log("没有其他的观战对象，直接进入结算", soul.ownerPlayerNetId);
        callClientToSettle(soul.Owner);
    }

    void OnPlayerAdded(uint netId)
    {
        if (!canWatcherPlayerList.Contains(netId)) canWatcherPlayerList.Add(netId);
    }
}
