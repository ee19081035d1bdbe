using System.Numerics;
using Tavrin.Ai;
using Tavrin.Battle;
using Tavrin.Battle.Tests;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.World;

namespace Tavrin.Bench;

/// <summary>A host's Survival battle on the island, without the airship.</summary>
sealed class IslandRun
{
    const int Health = 1000;

    static readonly Vector3[] Places =
    [
        new(850, 6, 760), new(780, 3, 430), new(490, 21, 570), new(1160, 8, 900), new(1140, 6, 600),
        new(570, 58, 990), new(900, 6, 1060), new(1110, 22, 1240), new(1370, 5, 1180), new(240, 19, 1050),
    ];

    int botCount;

    public IslandRun() => Enter("SingleTest", 1001, new TestBackend(), "mathCode=1001-9", "aiPlayerCount=0", "enableParachuting=false");

    public static SurvivalAIManager Manager => (SurvivalAIManager)BattleHelper.GetNetManager<AIManager>()!;

    public static CharacterNetCore Player => CharacterManager.GetLocalCharacter()!;

    /// <summary>An arena has none.</summary>
    public static PoisonCircle Circle => BattleHelper.GetNetManager<PoisonCircle>()!;

    /// <summary>From the battle before, into the warm-up of another.</summary>
    public static void Enter(string way, int mode, TestBackend backend, params string[] settings)
    {
        var lua = LuaManager.instance!.lua!;
        lua.Run("require('Battle').leave()");
        RunUntil(static () => LuaManager.getViewObj("LobbyView") != null);
        foreach (var setting in settings) ConfigOverrides.Add("ServerConfig." + setting);
        ServerHttpManager.Instance.Link = backend;
        CharacterDataManager.instance!.SetGoServerIp(TestBackend.Address);
        lua.Run($"require('Battle').enter('{way}', Configs.BattleModel[{mode}])");
        RunUntil(static () => CharacterManager.GetLocalCharacter() != null && LuaManager.getViewObj("LoadingView") == null);
        CharacterDataManager.instance!.CompletedRoundCount = 10;
    }

    public static void RunUntil(Func<bool> isDone)
    {
        for (var end = Time.Real + 120; !isDone(); TrainingRun.Run(1))
            if (Time.Real > end) throw new TimeoutException();
    }

    /// <param name="isFrail">He has a player's health, and can die.</param>
    public static void BeginBattle(bool isFrail = false)
    {
        RunUntil(static () => Player.StateComp.CurStateType == EStateType.Alive);
        TrainingRun.Run(120);
        if (!isFrail) Player.CharDataOwner.SetExTraHealth(Health);
    }

    /// <summary>Begins the battle, with no spawner and no circle.</summary>
    public static void BeginQuietBattle()
    {
        BeginBattle();
        Manager.spawnerMgr.OnBattleEnd();
        Circle.StopAllRoutines();
    }

    public static void Steps(int count)
    {
        for (var i = 0; i < count; i++) Step();
    }

    public static void Dismiss(params CharacterNetCore[] bots)
    {
        foreach (var bot in bots) bot.CharDataOwner.Suicide();
        Steps(90);
    }

    /// <summary>Runs a frame, and gives the damage that the player took in it.</summary>
    public static int Step()
    {
        Player.CharDataOwner.SetCurrentHealth(Health);
        TrainingRun.Run(1);
        return Health - Player.CharDataOwner.currentHealth;
    }

    /// <summary>One of the island's ten places, by the seed's last digit.</summary>
    public static Vector3 PlaceOf(int seed) => Places[seed % Places.Length];

    /// <summary>Somewhere to stand at about that distance from a place.</summary>
    public static Vector3 Around(Vector3 centre, float metres) =>
        SurvivalAIManager.GetValidPos(centre + Vector3.Transform(Vector3.UnitZ * metres, Maths.Euler(0, Randoms.Range(0f, 360f), 0)));

    /// <summary>Those of one team leave each other alone.</summary>
    public CharacterNetCore AddBot(string team = "bots")
    {
        var data = new CreatePlayerMessage { TeamId = team };
        ServerHttpManager.CharacterData2CreateMsg(TestBackend.PlainPlayer($"bot{++botCount}"), ref data);
        return ConnectStrategySurvival.onServerCreateAI(data)!;
    }

    public CharacterNetCore Place(int level, Vector3 position, bool isArmed = true)
    {
        var bot = AddBot();
        Manager.DataManager.GetAIInfo(bot.NetId)!.Equiped = !isArmed;
        Manager.DataManager.SetVisibility(bot.Identity, visible: false);
        TrainingRun.Run(1);
        Manager.SpawnAIToClient(Player.Identity, bot.Identity, position, level);
        return bot;
    }
}
