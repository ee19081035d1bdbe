/*
 * Checks where BattleEffectManager puts an effect, when it takes it back, and that the next
 * request for the same name gets the very object that was returned.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Managers;

public sealed class BattleEffectManagerTests
{
    const string Effect = BATTLE_RES_NAME.TEAMMATE_IDENTITY;

    public BattleEffectManagerTests() => TestBattle.OpenLobby();

    [Fact]
    public void An_effect_is_placed_in_the_world_or_on_its_parent_and_returns_to_its_pool()
    {
        var parent = new SceneObject { Transform = { Position = new Vector3(5, 0, 0) } }.Transform;
        // PlayEffect takes the position as a world position despite the parent, while
        // PlayVFXWithParent adds it to the parent's: (5, 0, 0) + (0, 1, 0) = (5, 1, 0). The
        // despawn time is in milliseconds, so 0.6 seconds outlast it.
        var timed = BattleEffectManager.PlayEffect(Effect, parent, Vector3.UnitY, Quaternion.Identity, autoDeSpawnTime: 500)!;
        var kept = BattleEffectManager.PlayVFXWithParent(Effect, parent, Vector3.UnitY, Quaternion.Identity)!;
        Assert.Equal((Vector3.UnitY, new Vector3(5, 1, 0)), (timed.Transform.Position, kept.Transform.Position));

        GameWorld.Run(seconds: 0.6);
        Assert.Equal((false, true), (timed.Active, kept.Active));
        Assert.Same(timed, BattleEffectManager.PlayBattleEffect(Effect, Vector3.Zero));
        BattleEffectManager.RecyleEffect(kept);
        Assert.Same(kept, BattleEffectManager.PlayVFXWithOutSetting(Effect));
    }
}
