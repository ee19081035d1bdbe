/*
 * Checks what is drawn at a distance as the local player's state and scope change: fog and
 * level-of-detail bias, the two kinds of terrain, far players, and the levels given to LodGroup
 * objects. State changes arrive through EventCenter or direct calls to the managers, and the
 * results are read from Atmosphere, Quality and the scene's objects.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Battle.Tests.Render;

/// <summary>Fog, levels of detail and far players follow what the local player does.</summary>
public sealed class DetailTests
{
    static (float Start, float End, float Bias) Sight => (Atmosphere.FogStart, Atmosphere.FogEnd, Quality.LodBias);

    [Fact]
    public void Sight_is_far_in_the_warm_up_and_follows_the_scope()
    {
        var battle = TestBattle.Survival();
        battle.Run(seconds: 1);
        Assert.Equal((600, 1000, 1.2f), Sight);
        EventCenter.fire(Events.WEAPON_SCOPE_STATE, ScopeType.Scope4x, true);
        Assert.Equal((500, 700, 1.2f), Sight);
        EventCenter.fire(Events.WEAPON_SCOPE_STATE, ScopeType.Scope4x, false);
        // The scope is closed first, so the shorter fog of 200 to 400 and the bias of 1 come from
        // the death alone.
        SurvivalModeLODManager.PlayerStateChange((int)EStateType.Died);
        Assert.Equal((200, 400, 1), Sight);

        // In the Died state the bias is already 1, which would let the last check hold even if
        // leaving did nothing. Hence the state is changed back before the battle is left.
        SurvivalModeLODManager.PlayerStateChange((int)EStateType.Ready);
        battle.Leave();
        Assert.Equal(1, Quality.LodBias);
    }

    [Fact]
    public void Low_ground_serves_once()
    {
        var low = NewGround(TerrainLv.Low);
        var high = NewGround(TerrainLv.High);
        TerrainManager.ChangeState(isHigh: false);
        Assert.Equal((true, false), (low.Enabled, high.Enabled));
        TerrainManager.ChangeState(isHigh: true);
        // The low ground is destroyed once high is chosen, and the frame lets that happen. Asking
        // for low again then finds nothing to switch to, and high stays on.
        GameWorld.RunFrames(1);
        TerrainManager.ChangeState(isHigh: false);
        Assert.Equal((false, true), (low.IsAlive(), high.Enabled));

        static MeshRenderer NewGround(TerrainLv level)
        {
            // The object stays inactive while it is put together, so that TerrainObj wakes with
            // its level set and the renderer beside it.
            var ground = new SceneObject("ground") { Active = false };
            ground.Add<TerrainObj>().terrainLv = level;
            var renderer = ground.Add<MeshRenderer>();
            ground.Active = true;
            return renderer;
        }
    }

    [Fact]
    public void A_far_player_shows_only_through_a_strong_scope()
    {
        var battle = TestBattle.Survival();
        var enemy = battle.AddPlayer("enemy");
        battle.Begin();
        BattleHelper.CreatePlayerVisbleController();
        // At 400 metres the enemy is hidden to the naked eye but within what Scope8x shows. The
        // runs before each check give the visibility time to be worked out again.
        battle.Place(enemy, battle.Player.Transform.Position + Vector3.UnitX * 400);
        battle.Run(seconds: 2.5);
        Assert.False(enemy.Actor.clientAvatarRenderable);
        EventCenter.fire(Events.WEAPON_SCOPE_STATE, ScopeType.Scope8x, true);
        battle.Run(seconds: 1.5);
        Assert.True(enemy.Actor.clientAvatarRenderable);
    }

    [Fact]
    public void Tuning_gives_the_groups_of_matching_names_a_level_for_each_child()
    {
        var groups = Array.ConvertAll(["gl_01_LODGroup", "jz_01_LODGroup"], static name => new SceneObject(name).Add<LodGroup>());
        foreach (var group in groups)
            for (var i = 0; i < 3; i++) new SceneObject("level", group.SceneObject).Add<MeshRenderer>();
        var collector = new SceneObject("collector").Add<LODCollector>();
        collector.setArgs = [0.5f, 0.2f];
        collector.SetSettingLodArgs("gl_", LodState.OnGround);
        // Two heights meet three children: the first two levels take one renderer each at 0.5 and
        // 0.2, and the third gets height 0 and no renderer. The other group lacks "gl_" in its
        // name and stays without levels.
        Assert.Equal([(0.5f, 1), (0.2f, 1), (0, 0)], groups[0].Levels.Select(static level => (level.Height, level.Renderers.Count)));
        Assert.Empty(groups[1].Levels);
    }
}
