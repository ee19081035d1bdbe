/*
 * Checks how map scenes are loaded, unloaded and reported on, and what happens when one of them
 * cannot be loaded. The constructor listens to the loading events and writes each as a word into
 * one list, to which the scene callbacks add theirs. A test then gives orders to a loader, lets
 * frames run so that the loading can go on, and compares the whole list, so order and repeats
 * count too.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

public sealed class MapLoadingTests
{
    const string Floor = "TestFieldColliders";

    readonly List<string> heard = [];

    /// <summary>
    /// xUnit makes a new instance for each case, so the list starts empty every time.
    /// </summary>
    public MapLoadingTests()
    {
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        // Progress comes as a fraction, and the factor 3 fits the test with three scenes: a third
        // becomes "1/3".
        EventCenter.register(Events.ON_BATTLE_LOADING_PROGRASS, part => heard.Add($"{part * 3:0}/3"));
        EventCenter.register(Events.ON_BATTLE_LOADING_OVER, () => heard.Add("over"));
        EventCenter.register(Events.ON_BATTLE_LOADING_FAILED, () => heard.Add("failed"));
    }

    static int FloorCount => Scenes.Loaded.Count(static scene => scene.Name == Floor);

    /// <summary>A digit asks for the scene with a callback of that name, "-" unloads it, "." lets it finish.</summary>
    [Theory]
    [InlineData("1.", "1", 1)]
    [InlineData("1-.", "", 0)]
    [InlineData("1-2.", "2", 1)]
    [InlineData("1.2.", "1", 1)]
    [InlineData("1.-2.", "1 2", 1)]
    public void A_scene_is_loaded_once_however_the_requests_cross(string steps, string called, int loaded)
    {
        var loader = new MapLoader();
        foreach (var step in steps)
        {
            if (step == '.') GameWorld.RunFrames(3);
            else if (step == '-') loader.Unload(Floor);
            else loader.AsyncLoadScene(Floor, () => heard.Add($"{step}"));
        }
        // In "1-2." the unload drops callback 1 though the scene is asked for again, and in "1.2."
        // the second request finds the scene loaded and its callback stays silent.
        Assert.Equal((called, loaded), (string.Join(' ', heard), FloorCount));
    }

    [Theory]
    [InlineData("ThreshingFloorColliders", "1/3 2/3 3/3 over")]
    [InlineData("Nowhere", "1/3 failed 2/3")]
    public void The_end_is_told_only_when_all_scenes_have_loaded(string second, string expected)
    {
        new MapCollectionLoader().StartLoadScenes(new MapConfig { names = [Floor, second, "LobbySceneEmpty"] });
        GameWorld.RunFrames(5);
        // With "Nowhere" in the middle the third scene still loads and lifts progress to 2/3, but
        // "over" must not follow.
        Assert.Equal(expected, string.Join(' ', heard));
        Assert.Equal(second == "Nowhere", GameWorld.TakeErrors().Exists(static error => error.Contains("Nowhere")));
    }

    [Fact]
    public void A_battle_that_is_left_while_it_loads_leaves_no_scene()
    {
        var loader = new MapCollectionLoader();
        loader.StartLoadScenes(new MapConfig { names = [Floor] });
        // No frame has run yet, so the unload meets a request that is still open.
        loader.UnloadAllScenes();
        GameWorld.RunFrames(5);
        Assert.Equal((0, 0), (heard.Count, FloorCount));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_map_that_fails_to_load_takes_the_player_back_to_the_lobby(bool failsWithItsLogic)
    {
        TestBattle.OpenLobby();
        // The name is spoilt in the loaded settings before play starts, once for the logic scene
        // and once for the map's own.
        var training = Assets.LoadBuiltIn<ModeMapSettings>("Common/Prefabs/GameModePrefab/ModeMapSettings")!.ModeMapSettingList.Single(static mode => mode.Mode == EPlayMode.TrainingMode);
        if (failsWithItsLogic) training.LogicMap = "Nowhere";
        else training.Maps[0].names = ["Nowhere"];
        LuaManager.instance!.lua!.Run("require('Battle').play(Configs.BattleModel[1002])");
        TestBattle.RunUntil(static () => Scenes.FindComponents<Text>().Exists(static text => text.Value == LanguageUtil.GetDescTextByKey(7490)), "the message");
        GameWorld.RunFrames(2);
        Assert.False(BattleSceneHelper.IsInBattleScene);
        Assert.Null(LuaManager.getViewObj("LoadingView"));
        Assert.Contains(GameWorld.TakeErrors(), static error => error.Contains("failed to load"));
    }

    [Fact]
    public void An_unknown_id_always_gives_the_same_map()
    {
        var setting = new ModeMapSetting { Maps = [new() { mapId = 3 }, new() { mapId = 4 }] };
        // Twenty draws that shrink to one distinct map rule out a random choice, which a single
        // call could not.
        Assert.NotNull(Assert.Single(Enumerable.Range(0, 20).Select(_ => MapModeHelper.GetSceneConfig(-77, setting)).Distinct()));
        Assert.Contains("This mode is not exist mapId:-77", GameWorld.TakeErrors()[0]);
    }
}
