using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Settings;
using static Tavrin.Battle.Tests.Playground;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Battle.Tests.Actor;

public sealed class RideAndRushTests
{
    [Theory]
    [InlineData("enemy", 0, 3, 2.9f)]
    [InlineData("enemy", 0.8f, 3, 2.1f)]
    [InlineData("enemy", -1.4f, 3, 1.5f)]
    [InlineData("enemy", -3, 3, null)]
    [InlineData("enemy", 0, -1, null)]
    [InlineData(TestBattle.PlayerId, 0, 3, null)]
    public void A_rush_ends_with_a_cut_at_the_first_enemy_beside_its_way(string team, float aside, float ahead, float? end)
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var other = battle.AddPlayer("other", team);
        battle.AddPlayer("third");
        var ground = new Playground(battle.Begin());
        battle.Place(other, InWorld(new Vector3(aside, 0, ahead)));
        battle.Give(battle.Player, Const.EnergySwordId);
        battle.Run(2);

        ground.Actor.m_WeaponsManger!.OnEnergyBurst(time: 100);
        battle.Run(2);
        AssertNear(Vector3.UnitZ * (end ?? GameSettings.Instance.BattleSetting.RushDistance), ground.Feet, metres: 0.11f);
        Assert.Equal(end == null, other.CharDataOwner.currentHealth == 100);
        Assert.Equal((AgentState.Idle, ground.Rig.defaultFOV), (ground.Actor.AgentState, ground.Rig.m_FpCamera!.FieldOfView));
    }

    /// <summary>He lies there until his rebirth.</summary>
    [Fact]
    public void A_rush_goes_past_an_enemy_who_is_dead_already()
    {
        var battle = TestBattle.Against(enemies: 1);
        var ground = new Playground(battle.Begin());
        battle.Give(battle.Player, Const.EnergySwordId);
        battle.Run(2);
        ground.Place(Vector3.Zero);
        var enemy = TestBattle.Team(TestBattle.Enemies)[0];
        battle.Place(enemy, InWorld(new Vector3(0, 0, 3)));
        enemy.CharDataOwner.HPModify(-1000, 0, BattleDamageType.None, DamagePart.Body);
        battle.Run(0.5);
        Assert.True(enemy.Actor.Died);

        ground.Actor.m_WeaponsManger!.OnEnergyBurst(time: 100);
        battle.Run(2);
        AssertNear(Vector3.UnitZ * GameSettings.Instance.BattleSetting.RushDistance, ground.Feet, metres: 0.11f);
    }

    [Fact]
    public void A_rush_that_is_cut_off_leaves_the_next_its_whole_way()
    {
        var ground = new Playground();
        ground.Actor.m_WeaponsManger!.OnEnergyBurst(time: 100);
        TestBattle.RunUntil(() => ground.Feet.Z > 2, "the rush", seconds: 2);
        ground.Actor.AgentState = AgentState.Idle;
        ground.Place(Vector3.Zero);

        ground.Actor.m_WeaponsManger.OnEnergyBurst(time: 100);
        ground.Battle.Run(2);
        AssertNear(Vector3.UnitZ * GameSettings.Instance.BattleSetting.RushDistance, ground.Feet, metres: 0.11f);
    }

    [Fact]
    public void Whoever_lets_go_before_the_server_has_answered_rushes_all_the_same()
    {
        var ground = new Playground();
        ground.Battle.Give(ground.Battle.Player, Const.EnergySwordId);
        ground.Battle.Run(2);
        ground.Place(Vector3.Zero);

        EventCenter.fire(Events.MSG_ACTION_BURST_ATTACK, 0.75f);
        Assert.Equal(AgentState.Idle, ground.Actor.AgentState);
        ground.Battle.Run(2);
        AssertNear(Vector3.UnitZ * GameSettings.Instance.BattleSetting.RushDistance / 2, ground.Feet, metres: 0.11f);
        Assert.Equal(AgentState.Idle, ground.Actor.AgentState);
    }

    [Fact]
    public void An_updraft_lifts_only_whom_it_names()
    {
        var ground = new Playground();
        EventCenter.fire(Events.MSG_CYCLONE_JUMP_SKILL, ground.Actor.NetId + 1);
        Assert.False(ground.Actor.IsUpSkilling);

        var highest = 0f;
        EventCenter.fire(Events.MSG_CYCLONE_JUMP_SKILL, ground.Actor.NetId);
        Watch(2.5, () =>
        {
            highest = MathF.Max(highest, ground.Feet.Y);
            if (ground.Actor.IsUpSkilling && ground.Feet.Y > 1) Assert.True(ground.Battle.Player.CharDataOwner.IsOnSky);
        });
        Assert.True(highest > 4, $"He rose no higher than {highest} m.");
        AssertNear(Vector3.Zero, ground.Feet);

        ground.Actor.ChangePoseState(eActorState.Prone);
        ground.Battle.Run(1.5);
        EventCenter.fire(Events.MSG_CYCLONE_JUMP_SKILL, ground.Actor.NetId);
        ground.Battle.Run(0.5);
        Assert.Equal((true, eActorState.Stand), (ground.Feet.Y > 1, ground.Actor.PoseState));
    }

    [Theory, InlineData(ELayer.Carriage), InlineData(ELayer.FerrisWheel)]
    public void The_ferris_wheel_takes_along_whoever_stands_on_it_and_his_view_lags_behind_his_height_only_afterwards(ELayer layer)
    {
        var ground = new Playground();
        var carriage = Box(new Vector3(0, 0.1f, 4), new Vector3(3, 0.2f, 3));
        carriage.Layer = layer;
        ground.Place(new Vector3(0, 0.2f, 4));
        Assert.Equal(0, LagWhile(1, () => carriage.Transform.Position += new Vector3(2, 1, 0) * Time.Delta), tolerance: 0.03f);
        AssertNear(new Vector3(2, 1.2f, 4), ground.Feet, metres: 0.05f);

        ground.Steer(0, -1);
        Assert.InRange(LagWhile(1.5, () => { }), 0.2f, 1);
        Assert.Null(ground.Actor.Transform.Parent);

        float LagWhile(double seconds, Action eachFrame)
        {
            var (height, lag) = (ground.Eye.Y - ground.Feet.Y, 0f);
            Watch(seconds, () =>
            {
                eachFrame();
                lag = MathF.Max(lag, MathF.Abs(ground.Eye.Y - ground.Feet.Y - height));
            });
            return lag;
        }
    }
}
