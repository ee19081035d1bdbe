using System.Numerics;
using System.Text.Json;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Services.Platform;
using Tavrin.Social;
using Tavrin.World;

namespace Tavrin.Battle.Tests.Social;

public sealed class AnalyticsTests
{
    const int Bandage = 40300001;
    const int Jar = 1001;

    readonly LocalAnalytics analytics = LocalPlatform.Start().Analytics;

    public AnalyticsTests()
    {
        ClientConst.platformChannel = eBuildChannel.Official;
        SDKHelper.getAnalyticsInstance();
    }

    [Fact]
    public void The_victim_reports_his_down_and_his_death()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        battle.Begin().Run(0.5);
        battle.Place(battle.Player, new Vector3(100, 0, 100));
        battle.Run(0.5);
        battle.Place(enemy, battle.Player.Transform.Position + Vector3.UnitZ * 10);

        Blast(battle.Player, enemy);
        battle.Run(0.2);
        Assert.Equal($"10 {Shooter.Frag} 1001", Reported(eDotEvent.FallDown, "weakDistance", "weaponId", "modeId"));
        Assert.Equal(("", ""), (Reported(eDotEvent.Dead, "weaponId"), Reported(eDotEvent.clearance, "Way_of_death")));

        Blast(battle.Player, enemy);
        battle.Run(0.2);
        Assert.Equal("ZOOM", Reported(eDotEvent.clearance, "Way_of_death"));
        Assert.Equal($"{enemy.name} 10 (100.0, 0.0, 110.0)", Reported(eDotEvent.Kill, "killType", "killDistance", "position"));
        Assert.Equal($"{Shooter.Frag} (100.0, 0.0, 100.0)", Reported(eDotEvent.Dead, "weaponId", "position"));
    }

    [Fact]
    public void In_Against_he_reports_what_breathing_heals_and_his_own_death_but_not_that_of_his_bots()
    {
        var battle = TestBattle.Against().Begin();
        var (me, enemy) = (battle.Player, TestBattle.Team(TestBattle.Enemies)[0]);
        TestBattle.RunUntil(() => me.StateComp.CheckCurSubState(ESubStateType.Normal), "his protection to end");
        battle.Run(1);
        me.CharDataOwner.HPModify(-10, enemy.NetId, BattleDamageType.TrueDamage, DamagePart.Body);
        Blast(enemy, me);
        Assert.True(enemy.CharDataOwner.CheckIsDie());
        battle.Run(9);
        Assert.Equal(("6|4", ""), (Reported(eDotEvent.BreatheAddHp, "addHp"), Reported(eDotEvent.Dead, "modeId")));

        Blast(me, enemy);
        battle.Run(0.2);
        Assert.Equal("1003", Reported(eDotEvent.Dead, "modeId"));
    }

    [Fact]
    public void A_broken_box_a_drawn_sword_and_his_own_share_of_an_airdrop_are_reported()
    {
        var field = new Field();
        var box = BoxCreator.CreateBox(RESOURCES_RES_NAME.COMMON_SCENE_BOX, Jar, field.At(0, 5), Vector3.Zero)!.Get<SceneBox>()!;
        box.SetGoodsIdList([(Bandage, 1), (Bandage, 2)]);
        TestBattle.RunUntil(() => box.ModelRenderer != null, "the box's model");
        field.Kill(box);

        field.Battle.Place(field.Other, field.At(1, 0));
        foreach (var (taker, id) in new[] { (field.Other, Bandage), (field.Player, Shooter.Rifle) })
            TestBattle.Command(taker.SyncNetComp, "Cmd_PickupItem", Lay<AirdropGoodsBehaviour>(id));
        field.Battle.Run(2);
        field.Player.SyncNetComp.Cmd_DrawEnergySword(Lay<OnGroundGoodsBehaviour>(Const.EnergySwordId), 0);
        field.Battle.Run(2);

        Assert.Equal($"{Jar} {Bandage}|{Bandage}|", Reported(eDotEvent.OpenBox, "boxId", "goodsIds"));
        Assert.Equal($"{Shooter.Rifle}", Reported(eDotEvent.PickedAirdropGoods, "goodsId"));
        Assert.InRange(float.Parse(Reported(eDotEvent.PullOutEnergySword, "drawTime")), 4, 6);

        uint Lay<TDisplay>(int id) where TDisplay : GoodsBehaviour
        {
            var goods = GoodsCreator.SpawnGoods<TDisplay>(id, field.Origin, Vector3.Zero, count: 0)!;
            field.Battle.Run(0.1);
            return goods.Get<Network.NetworkIdentity>()!.NetId;
        }
    }

    [Fact]
    public void A_landing_is_reported_once()
    {
        ConfigOverrides.Add("BattleModel.1001.PreBattleTime=2");
        ConfigOverrides.Add("BattleConfig.35.Para=120|150|90|100|60");
        var battle = TestBattle.SurvivalByAirship().FlyUntil(ParachutingState.CanJumpPoint);
        EventCenter.fire(Events.JUMP_PARADROP);
        TestBattle.RunUntilLanded(battle.Player);
        battle.Run(1);

        Assert.Matches(@"^\(-?\d+\.\d, -?\d\.\d, -?\d+\.\d\) \d+$", Reported(eDotEvent.OnGround, "position", "mapId"));
    }

    static void Blast(CharacterNetCore victim, CharacterNetCore thrower) => victim.SyncNetComp.TakeDamage(new DamageData
    {
        WeaponId = Shooter.Frag,
        AttackerNetId = thrower.NetId,
        DamageType = BattleDamageType.GrenadeDamege,
        ResultDamageVal = 10000,
    });

    /// <summary>The values of some keys, with a bar between two events.</summary>
    string Reported(eDotEvent name, params string[] keys) => string.Join('|',
        from call in analytics.Calls
        where call.Name == name.ToString()
        let values = JsonElement.Parse(call.Properties)
        select string.Join(' ', keys.Select(key => values.GetProperty(key).GetString())));
}
