using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Render;
using static Tavrin.Battle.Tests.HomeRig;

namespace Tavrin.Battle.Tests;

/// <summary>A visit beside whatever else the client does.</summary>
public sealed class HomeVisitTests
{
    /// <summary>Its player stays in use when it has been stopped.</summary>
    const int LobbyMusic = 210;

    /// <summary>Pools that keep as many as were ever needed at once, and a singleton that is made when first asked for.</summary>
    static readonly string[] lasting = ["AudioMgr", "CoroutinePoolTrs", typeof(TavrinLightingSettings).FullName!];

    [Theory]
    [InlineData("from the lobby")]
    [InlineData("from the land")]
    [InlineData("while the land loads")]
    public void A_battle_after_a_visit_is_like_one_before(string start)
    {
        TestBattle.Training().Leave();
        var before = LookAtTraining();
        if (start == "while the land loads") Script("require('Home').enter()");
        else VisitWithEverythingOn();
        if (start == "from the lobby") Leave();

        Assert.Equal(before, LookAtTraining());
    }

    [Fact]
    public void A_visit_after_a_battle_is_like_one_before()
    {
        TestBattle.Training().Leave();
        var before = LookAtHome();
        var battle = TestBattle.Survival().Begin();
        battle.Give(battle.Player, 10101001);
        battle.Leave();

        Assert.Equal(before, LookAtHome());
    }

    [Fact]
    public void A_test_scene_that_is_opened_at_home_leads_back_to_the_lobby()
    {
        VisitWithEverythingOn();
        Script("require('TestScenes').open('CameraMoveTest')");
        GameWorld.Run(0.5);
        Script("require('TestScenes').leave()");
        TestBattle.OpenLobby();

        Assert.Null(HomeLandManager.instance);
        Assert.Equal("ClientMain", Scenes.Active.Name);
    }

    /// <summary>It ends in the fireworks.</summary>
    static void VisitWithEverythingOn()
    {
        var home = new HomeRig();
        HudRig.Tap(EKey.B);
        Script($"require('Home').working[{Furnace}] = true");
        home.Put(Bench, Furnace);
        home.Put(Garden, Radio);
        home.Manager.DebugBuildOverEffect();
        GameWorld.Run(1);
    }

    static void Leave()
    {
        Script("require('Home').leave()");
        GameWorld.RunFrames(2);
    }

    /// <summary>Without what is idle: the guns that were held at a battle's end wait in their pools for the next.</summary>
    static string[] LookAtHome()
    {
        VisitWithEverythingOn();
        var found = Look();
        Leave();
        return [.. found.Where(static line => !line.Contains("tempRecyleRoot"))];
    }

    /// <summary>It is entered from wherever the client is.</summary>
    static string[] LookAtTraining()
    {
        Script("local Battle = require 'Battle' Battle.host(Configs.BattleModel[Battle.TRAINING])");
        TestBattle.RunUntil(() => LuaManager.getViewObj("LoadingView") == null, "the range");
        GameWorld.Run(5);
        var found = Look();
        Script("require('Battle').leave()");
        TestBattle.OpenLobby();
        return found;
    }

    /// <summary>The scenes, the air, the sounds, and all objects, idle ones too.</summary>
    static string[] Look()
    {
        var objects = Scenes.FindComponents<Transform>(true).Where(static node => !lasting.Contains(node.Root.Name));
        return
        [
            $"scenes: {string.Join(' ', Scenes.Loaded.Select(static scene => scene.Name).Order())}, active: {Scenes.Active.Name}",
            $"air: {Atmosphere.AmbientSky} {Atmosphere.FogColor} {Atmosphere.FogEnd} {string.Join(' ', Shaders.Keywords.Order())}",
            $"sounds: {string.Join(' ', Ears.InUse.Except([LobbyMusic]))}",
            .. objects.CountBy(static node => $"{node.Root.Name}/{node.Name}").Select(static count => $"{count}").Order(),
        ];
    }
}
