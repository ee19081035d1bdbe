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

/// <summary>A host's Survival battle on the island, without airship, circle and spawners. Its player cannot die.</summary>
sealed class IslandRun
{
    const int Health = 1000;

    int botCount;

    /// <summary>From Training, into the warm-up.</summary>
    public IslandRun()
    {
        var lua = LuaManager.instance!.lua!;
        lua.Run("require('Battle').leave()");
        RunUntil(static () => LuaManager.getViewObj("LobbyView") != null);
        foreach (var setting in (string[])["ServerConfig.mathCode=1001-9", "ServerConfig.aiPlayerCount=0", "ServerConfig.enableParachuting=false"])
            ConfigOverrides.Add(setting);
        ServerHttpManager.Instance.Link = new TestBackend();
        CharacterDataManager.instance!.SetGoServerIp(TestBackend.Address);
        lua.Run("require('Battle').enter('SingleTest', Configs.BattleModel[1001])");
        RunUntil(static () => CharacterManager.GetLocalCharacter() != null && LuaManager.getViewObj("LoadingView") == null);
        CharacterDataManager.instance!.CompletedRoundCount = 10;
    }

    public static SurvivalAIManager Manager => (SurvivalAIManager)BattleHelper.GetNetManager<AIManager>()!;

    public static CharacterNetCore Player => CharacterManager.GetLocalCharacter()!;

    public static void RunUntil(Func<bool> isDone)
    {
        for (var end = Time.Real + 120; !isDone(); TrainingRun.Run(1))
            if (Time.Real > end) throw new TimeoutException();
    }

    public static void BeginBattle()
    {
        RunUntil(static () => Player.StateComp.CurStateType == EStateType.Alive);
        TrainingRun.Run(120);
        Manager.spawnerMgr.OnBattleEnd();
        BattleHelper.GetNetManager<PoisonCircle>()!.StopAllRoutines();
        Player.CharDataOwner.SetExTraHealth(Health);
    }

    /// <summary>Runs a frame, and gives the damage that the player took in it.</summary>
    public static int Step()
    {
        Player.CharDataOwner.SetCurrentHealth(Health);
        TrainingRun.Run(1);
        return Health - Player.CharDataOwner.currentHealth;
    }

    /// <summary>Somewhere to stand at about that distance from a place.</summary>
    public static Vector3 Around(Vector3 centre, float metres) =>
        SurvivalAIManager.GetValidPos(centre + Vector3.Transform(Vector3.UnitZ * metres, Maths.Euler(0, Randoms.Range(0f, 360f), 0)));

    /// <summary>All are of one team, so that they leave each other alone.</summary>
    public CharacterNetCore AddBot()
    {
        var data = new CreatePlayerMessage { TeamId = "bots" };
        ServerHttpManager.CharacterData2CreateMsg(TestBackend.PlainPlayer($"bot{++botCount}"), ref data);
        return ConnectStrategySurvival.onServerCreateAI(data)!;
    }

    public CharacterNetCore Place(int level, Vector3 position)
    {
        var bot = AddBot();
        Manager.DataManager.SetVisibility(bot.Identity, visible: false);
        TrainingRun.Run(1);
        Manager.SpawnAIToClient(Player.Identity, bot.Identity, position, level);
        return bot;
    }
}
