using System.Numerics;
using Tavrin.Ai;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

/// <summary>A Survival battle whose bots wait hidden until the test places them.</summary>
sealed class BotBattle
{
    public const int Skylark = 10101001, RifleAmmo = 40100001, FirstAidKit = 40300002;

    public BotBattle(int bots = 3, int teamSize = 1, TestBackend? backend = null)
    {
        Battle = TestBattle.Survival(teamSize, bots, backend);
        TestBattle.RunUntil(() => Registry.AICount == bots, "the bots");
    }

    public static SurvivalAIManager Manager => (SurvivalAIManager)BattleHelper.GetNetManager<AIManager>()!;

    public static AIDataManager Registry => Manager.DataManager;

    public static PoisonCircle Circle => BattleHelper.GetNetManager<PoisonCircle>()!;

    public TestBattle Battle { get; }

    public CharacterNetCore Player => Battle.Player;

    public static SurvivalAIController MindOf(CharacterNetCore bot) => bot.Get<SurvivalAIController>()!;

    public static string? StateOf(CharacterNetCore bot) => MindOf(bot).stateMachine?.ActingState?.Name;

    public static void RunUntilState(CharacterNetCore bot, string state, double seconds = 3) =>
        TestBattle.RunUntil(() => StateOf(bot) == state, $"{state} after {StateOf(bot)}", seconds);

    /// <summary>Begins the battle, with no spawner and a circle that stands still.</summary>
    public BotBattle Begin()
    {
        Battle.Begin().Run(2);
        Manager.spawnerMgr.OnBattleEnd();
        Circle.StopAllRoutines();
        return this;
    }

    /// <summary>Puts a bot with nothing but these things into the battle, at a place that counts from the player.</summary>
    public CharacterNetCore Place(Vector3 offset, int level = 1, params (int Id, uint Count)[] things)
    {
        var bot = Registry.GetSparedAI(Registry.SparedAICount - 1)!.Get<CharacterNetCore>()!;
        var info = Registry.GetAIInfo(bot.NetId)!;
        info.Equiped = true;
        info.LevelID = level;
        foreach (var (id, count) in things) bot.SyncNetComp.GenerateSelfItem(id, count);
        Manager.SpawnAIToClient(Player.Identity, bot.Identity, Player.Transform.Position + offset, level);
        TestBattle.RunUntil(() => bot.Get<SurvivalAIController>()?.stateMachine != null, "the bot to think", seconds: 2);
        return bot;
    }

    public CharacterNetCore PlaceRifleman(Vector3 offset, int level = 1) => Place(offset, level, (RifleAmmo, 120), (Skylark, 1));

    /// <summary>Something solid, at a place that counts from the player.</summary>
    public SceneObject Wall(Vector3 centre, Vector3 size)
    {
        var wall = new SceneObject("wall");
        wall.Transform.Position = Player.Transform.Position + centre;
        wall.Add<BoxCollider>().Size = size;
        return wall;
    }

    /// <summary>Walls on all four sides, so that the player sees nobody, and bots may appear.</summary>
    public BotBattle Shelter()
    {
        const float Metres = 8;
        foreach (var side in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
            Wall(side * Metres, Vector3.One + (Vector3.One - Vector3.Abs(side)) * 2 * Metres);
        return this;
    }

    /// <summary>Gives the player a rifle. He has played before, so that brings him nobody.</summary>
    public BotBattle Arm()
    {
        CharacterDataManager.instance!.CompletedRoundCount = CharacterDataManager.EasyBattles;
        Battle.Give(Player, Skylark);
        return this;
    }

    /// <summary>Sets both circles, around a place that counts from the player.</summary>
    public void SetCircle(Vector3 offset, float radius)
    {
        var centre = Player.Transform.Position + offset;
        Circle.mPoint_inner = Circle.mPoint_outer = new Vector2(centre.X, centre.Z) - Circle.MapSize / 2;
        Circle.mRadius_inner = Circle.mRadius_outer = radius;
    }
}
