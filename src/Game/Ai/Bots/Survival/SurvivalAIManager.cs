using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>
/// Fills a Survival battle with bots. In the warm-up some of them play about; when the battle begins, all leave the
/// world and wait, counted as alive, until a spawner places them near a player or lets them die in the kill feed.
/// </summary>
public sealed partial class SurvivalAIManager : AIManager
{
    const float MAX_NAV_DISTANCE = 128;

    /// <summary>So many only stand in the warm-up, which spares the clients.</summary>
    const int UnsimulatedInWarmUp = 25;
    /// <summary>The row of <c>AISpawnPosition</c> for a place around any player.</summary>
    const int NearPlayerKind = 0;

    static readonly Vector3 WaitingPlace = new(10000);

    readonly List<Vector3> points = [];
    /// <summary>Of the bot that came last.</summary>
    string? lastTeam;
    /// <summary>A new player has not met his extra bot yet.</summary>
    bool spawnFirstAI = true;

    public AISpawnerManager spawnerMgr { get; private set; } = null!;

    /// <summary>A host's player is a beginner: his first gun brings him an easy bot, and no bot has a shotgun.</summary>
    bool isNoobGameMode => CommonConst.isHost && CharacterDataManager.instance is { IsBeginner: true };

    /// <summary>The nearest dry place to stand on; the place itself where there is none.</summary>
    public static Vector3 GetValidPos(Vector3 sourcePos)
    {
        Navigation.SamplePosition(sourcePos, out var nearest, MAX_NAV_DISTANCE, NavMeshAreaHelper.GetAreaMask(ENaveMeshArea.Terrain));
        return nearest;
    }

    /// <summary>Draws one of the map's spawn points between two distances from a place, that no human sees. Null when there is none.</summary>
    /// <param name="liking">The higher, the likelier.</param>
    public Vector3? RandomPos(Vector3 center, float minRadius, float maxRadius, Func<Vector3, float>? liking = null)
    {
        points.Clear();
        AISpawnPosition.GetPoints(center, minRadius, maxRadius, points);
        return UnseenPlaces.Draw(points, liking);
    }

    /// <summary>Brings a spare bot into the battle. Null when there is none, or nobody to simulate it.</summary>
    /// <param name="aiType">Its level.</param>
    /// <param name="playerIdentity">Whose client simulates it; without one, that of somebody near.</param>
    public NetworkIdentity? RandomAIToClient(int aiType, Vector3 position, NetworkIdentity? playerIdentity)
    {
        if (dataMgr.PlayerCount == 0 || NextSpare() is not { } bot)
        {
            Log.log("不满足生成AI条件 真实玩家数：", dataMgr.PlayerCount, "空闲AI数", dataMgr.SparedAICount);
            return null;
        }
        SpawnAIToClient(playerIdentity ?? PlayerFor(position, spawnedAICount), bot, position, aiType);
        return bot;
    }

    /// <summary>The last one, but no mate of the one before: those who appear near each other would have nobody to fight.</summary>
    NetworkIdentity? NextSpare()
    {
        var next = dataMgr.GetSparedAI(dataMgr.SparedAICount - 1);
        for (var i = dataMgr.SparedAICount - 1; i >= 0 && TeamOf(next) == lastTeam; i--) next = dataMgr.GetSparedAI(i);
        lastTeam = TeamOf(next);
        return next;

        static string? TeamOf(NetworkIdentity? bot) => bot?.Get<CharacterNetCore>()?.CharData.TeamId;
    }

    public void SpawnAIToClient(NetworkIdentity? clientIdentity, NetworkIdentity? botIdentity, Vector3 position, int level)
    {
        if (botIdentity?.Get<CharacterNetCore>() is not { } bot) return;
        bot.Transform.Position = position;
        dataMgr.GetAIInfo(bot.NetId)?.PlacedTime = Time.Now;
        RandomEquips(botIdentity, level);
        dataMgr.SetVisibility(botIdentity, visible: true);
        dataMgr.GrantToClient(clientIdentity, botIdentity);
        bot.CharData.level = level;
        bot.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Normal);
    }

    public override void onServerInit()
    {
        base.onServerInit();
        spawnerMgr = new AISpawnerManager(this);
    }

    public override void onServerAddListener()
    {
        base.onServerAddListener();
        serverListeners.Add(Events.MSG_GUIDE_PICKUP_FIRST_WEAPON, OnWeaponPickup);
    }

    public override void onServerClear()
    {
        base.onServerClear();
        tempItemList.Clear();
        battleStateActive = false;
        if (spawnerMgr.IsStarted) spawnerMgr.OnBattleEnd();
    }

    protected override void OnFixedStep()
    {
        if (!IsServer) return;
        if (dataMgr.RevokeLost()) needRegranted = true;
        if (needRegranted)
        {
            needRegranted = false;
            if (battleStateActive) HandOutPlacedBots();
            else dataMgr.AutoGrant(UnsimulatedInWarmUp);
        }
        if (!battleStateActive) return;
        spawnerMgr.FixedUpdate(Time.FixedDelta);
        if (Time.Now < nextHandOnTime) return;
        nextHandOnTime = Time.Now + HandOnSeconds;
        HandOnDistantBots();
        if (spawnerMgr.BringsAll) TakeBackLeftBots();
        spawnerMgr.SendCompany();
    }

    protected override void onGameStateChanged(eGameState state)
    {
        battleStateActive = state == eGameState.GameStateBattle;
        if (!battleStateActive) return;
        Log.log("进入战斗状态，回收所有AI的控制权限，并设置AI为不显示");
        dataMgr.RevokeAllFromClient();
        dataMgr.SetAllVisibility(false);
        spawnerMgr.OnBattleStart();
        for (var i = 0; i < dataMgr.SparedAICount; i++) dataMgr.GetSparedAI(i)!.Transform.Position = WaitingPlace;
    }

    protected override void afterPlayerConnected(uint netId, int connId)
    {
        if (CharacterManager.GetPlayerDataServer(netId) is not { IsDied: false }) return;
        dataMgr.AddPlayer(netId);
        needRegranted = true;
    }

    protected override void beforePlayerDisconnect(uint netId, int connId) => dataMgr.RemovePlayer(netId);

    protected override void OnTargetOnAIGranted(uint netId, int level)
    {
        if (FindBot(netId) is { } bot) AIController.Of<SurvivalAIController>(bot).OnGranted(level);
    }

    protected override void OnTargetOnAIRevoked(uint netId) => FindBot(netId)?.Get<SurvivalAIController>()?.OnRevoked();

    protected override void OnTargetStopStateMachine(uint netId) => FindBot(netId)?.Get<SurvivalAIController>()?.DestroyStateMachine();

    protected override void OnTargetStartStateMachine(uint netId) => FindBot(netId)?.Get<SurvivalAIController>()?.CreateStateMachine();

    /// <summary>A new player's first weapon brings him somebody to try it on.</summary>
    void OnWeaponPickup(NetworkIdentity playerIdentity)
    {
        if (!isNoobGameMode || !spawnFirstAI || !battleStateActive) return;
        if (PlaceAround(playerIdentity.Get<CharacterNetCore>()!, NearPlayerKind) is not { } place) return;
        spawnFirstAI = false;
        RandomAIToClient(AIDataManager.AI_LEVEL_ID_LOW, place, null);
    }

    /// <summary>
    /// Rather before a player than behind him. As far from him as a row of <c>AISpawnPosition</c> says, or farther where
    /// all that is in the open or in the sea.
    /// </summary>
    Vector3? PlaceAround(CharacterNetCore player, int kind)
    {
        const float UsualMin = 50, UsualMax = 100, FarthestMetres = 260;
        var ring = Configs.AISpawnPosition.GetValueOrDefault(kind);
        var (min, max) = (ring?.Min ?? UsualMin, ring?.Max ?? UsualMax);
        var place = Draw();
        for (; place == null && max < FarthestMetres; place = Draw()) (min, max) = (max, max + UsualMin);
        return place;

        Vector3? Draw() => RandomPos(player.Transform.Position, min, max, point => Ahead(player, point));
    }

    /// <summary>1 for a place that is straight before him, -1 for one behind him.</summary>
    static float Ahead(CharacterNetCore player, Vector3 place) => Vector3.Dot(player.Transform.Forward, Maths.Normalize(place - player.Transform.Position));
}
