using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

/// <summary>
/// A battle as a host plays it: the shipped client, with its scripts and its HUD, goes the real road from the lobby.
/// Only the backend is the test's. After <see cref="Leave"/> the same client can start another.
/// </summary>
public sealed partial class TestBattle
{
    /// <summary>The id of the host's own player.</summary>
    public const string PlayerId = "local";

    /// <summary>The rows of BattleMatch, by the size of a team.</summary>
    static readonly Dictionary<int, int> matches = new() { [1] = 9, [2] = 10, [4] = 11 };

    TestBattle(string way, int mode, string[] settings, TestBackend? backend, bool onIsland = false)
    {
        Backend = backend ?? new TestBackend();
        foreach (var setting in settings) Assert.True(ConfigOverrides.Add("ServerConfig." + setting), setting);
        OpenLobby();
        ChooseSurvivalMap(onIsland ? "SurvivalLogic" : "TestFieldLogic", onIsland ? "BirdIsland" : "TestField");
        ServerHttpManager.Instance.Link = Backend;
        CharacterDataManager.instance!.SetGoServerIp(TestBackend.Address);
        LuaManager.instance!.lua!.Run($"require('Battle').enter('{way}', Configs.BattleModel[{mode}])");
        RunUntil(() => CharacterManager.GetLocalCharacter() != null && LuaManager.getViewObj("LoadingView") == null, "the player to stand in the battle");
        Player = CharacterManager.GetLocalCharacter()!;
    }

    /// <summary>The host's own character.</summary>
    public CharacterNetCore Player { get; }

    public TestBackend Backend { get; }

    public BattleManager Manager => BattleHelper.GetNetManager<BattleManager>()!;

    /// <summary>The shooting range, with its player alive and ready.</summary>
    public static TestBattle Training(TestBackend? backend = null)
    {
        var battle = new TestBattle("TrainTest", 1002, ["mathCode=1002-9", "enableTestCommands=true"], backend);
        battle.WaitUntilAlive();
        return battle;
    }

    /// <summary>Survival in its warm-up, without the airship. Add the others, then call <see cref="Begin"/>.</summary>
    /// <param name="teamSize">1, 2 or 4. The host's player is in the team <see cref="PlayerId"/>.</param>
    /// <param name="bots">So many come from the backend, as in a real round.</param>
    /// <param name="onIsland">Otherwise it is played on level ground at height 0, which loads at once.</param>
    public static TestBattle Survival(int teamSize = 1, int bots = 0, TestBackend? backend = null, bool onIsland = false) =>
        new("SingleTest", 1001, [$"mathCode=1001-{matches[teamSize]}", $"aiPlayerCount={bots}", "enableParachuting=false", "enableTestCommands=true"], backend, onIsland);

    /// <summary>Starts the shipped client, unless it runs, and waits for its lobby.</summary>
    public static void OpenLobby()
    {
        if (LuaManager.instance == null)
        {
            ComponentType.RegisterAll(typeof(Network.NetworkManager).Assembly);
            ComponentType.RegisterAll(typeof(GameMain).Assembly);
            Scenes.Load("ClientMain");
        }
        RunUntil(() => LuaManager.getViewObj("LobbyView") != null, "the lobby");
    }

    /// <summary>Runs frames until something is so. It counts the game's time, not the machine's.</summary>
    public static void RunUntil(Func<bool> isDone, string what, double seconds = 60)
    {
        for (var end = Time.Real + seconds; !isDone(); GameWorld.RunFrames(1))
            if (Time.Real > end) Assert.Fail($"Waited in vain for {what}.\n{string.Join('\n', GameWorld.TakeErrors().Distinct().Take(10))}");
    }

    /// <summary>Lets the warm-up of Survival pass.</summary>
    public TestBattle Begin()
    {
        RunUntil(() => Manager.CurGameMode?.battleHasBegin == true, "the battle to begin");
        WaitUntilAlive();
        return this;
    }

    public void Run(double seconds) => GameWorld.Run(seconds);

    /// <summary>Back into the lobby, as the scripts do it.</summary>
    public void Leave()
    {
        LuaManager.instance!.lua!.Run("require('Battle').leave()");
        RunUntil(() => !BattleSceneHelper.IsInBattleScene, "the lobby");
        GameWorld.RunFrames(2);
    }

    static void ChooseSurvivalMap(string logic, string map)
    {
        var survival = MapModeHelper.FindSetting(EPlayMode.SurvivalMode)!;
        survival.LogicMap = logic;
        survival.Maps[0].ServerColliderMap = map + "Colliders";
        survival.Maps[0].names = [$"Assets/GameAssets/Maps/{map}.scene"];
    }

    void WaitUntilAlive() => RunUntil(() => Player.StateComp.CurStateType == EStateType.Alive, "the player to be alive");
}
