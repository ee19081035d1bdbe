/*
 * Checks how energy swords appear, are put down, drawn and offered. They come from
 * EnergySwordManager at set times and points, or straight from Battle.Give and
 * GoodsCreator.SpawnGoods. A sword is drawn with Cmd_DrawEnergySword and its net id, and the
 * battle must run on before slot, owner or button show the result.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.World;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests.World;

public sealed class EnergySwordTests
{
    [Theory, InlineData("3|5|7", 1, 2), InlineData("", 0, 0)]
    public void Swords_come_at_their_times_each_at_another_point_until_none_is_left(string times, int first, int all)
    {
        ConfigOverrides.Add($"BattleConfig.53.Para={times}");
        ConfigOverrides.Add("BattleConfig.31.Para=");
        var battle = TestBattle.Survival();
        battle.AddPlayer("other");
        var manager = Field.All<EnergySwordManager>().Single();
        // The map's own points make way for two known ones before the battle begins. The children
        // are copied to a list first, because destroying them changes the collection being walked.
        foreach (var point in manager.Transform.Children.ToList()) point.SceneObject.DestroyNow();
        foreach (var x in (int[])[-5, 5]) new SceneObject("point", manager.SceneObject).Transform.Position = InWorld(Vector3.UnitX * x);
        var trace = new EventTrace().Of(Events.ON_SPAWN_ENERGY_SWORD);

        battle.Begin().Run(4);
        // With times 3, 5 and 7 only the first has passed after 4 seconds.
        Assert.Equal(first, StockingTests.OnFloor<EnergyItem>().Count);
        // No airdrop without a time, either.
        Assert.Empty(Field.All<Paradrop>());
        battle.Run(4);

        // InWorld shifts x by 100, so the points lie at 95 and 105. They are sorted because either
        // may be used first.
        Assert.Equal(((float[])[95, 105])[..all], StockingTests.OnFloor<EnergyItem>().Select(static sword => sword.Transform.Position.X).Order());
        Assert.Equal(all, trace.Take().Length);
        // Three times but two points: the third sword finds no free point, which is logged as one
        // error and spawns nothing.
        Assert.Equal(times == "" ? [] : ["配置生成点不足"], GameWorld.TakeErrors());
    }

    [Fact]
    public void A_sword_that_is_put_down_glows_there_for_the_next_who_draws_it()
    {
        var field = new Field();
        field.Battle.Give(field.Player, Const.EnergySwordId);
        // In the second round the other player puts down the sword he has just drawn, so it must
        // work again after changing hands.
        foreach (var owner in new[] { field.Player, field.Other })
        {
            var held = owner.CharData.GetEqpDataOrin(CharEqpItemType.MeleeWeapon)!;
            // In a jump.
            owner.Transform.Position += Vector3.UnitY * 2;
            TestBattle.Command(owner.SyncNetComp, "Cmd_DropEquipment", CharEqpItemType.MeleeWeapon, held.NetID);
            field.Battle.Run(0.3);
            Assert.Null(owner.CharData.GetEqpDataOrin(CharEqpItemType.MeleeWeapon));
            var sword = Assert.Single(field.Goods(Const.EnergySwordId, near: owner.Transform.Position));
            // He was lifted by 2, so a sword left at his height would be too far from the ground
            // below him.
            Assert.InRange(Vector3.Distance(sword.Transform.Position, owner.Transform.Position with { Y = 0 }), 0, 1.5f);
            Assert.Contains(sword.SceneObject.GetAllInChildren<Renderer>(), static glow => glow is ParticleSystem);

            field.Battle.Place(field.Other, owner.Transform.Position + Vector3.UnitX);
            TestBattle.Command(field.Other.SyncNetComp, "Cmd_DrawEnergySword", sword.NetId, 1f);
            field.Battle.Run(2);
            Assert.Equal(sword.NetId, field.Other.CharData.GetEqpDataOrin(CharEqpItemType.MeleeWeapon)?.NetID);
            // The glow belongs to a sword that lies free; it must go when the sword is drawn and
            // come back in the next round.
            Assert.DoesNotContain(sword.SceneObject.GetAllInChildren<Renderer>(), static glow => glow is ParticleSystem);
        }
    }

    [Fact]
    public void Who_is_forestalled_is_offered_the_sword_no_more_and_the_next_one_again()
    {
        var field = new Field();
        var hud = new HudRig(field.Battle);
        // The second round shows that a new sword is offered again after the button was withdrawn
        // for the last one.
        for (var time = 0; time < 2; time++)
        {
            var sword = GoodsCreator.SpawnGoods<EnergySwordGoodsBehaviour>(
                Const.EnergySwordId, RESOURCES_RES_NAME.COMMON_ENERGY_SWORD_GOODS, field.At(0, 1), Vector3.Zero, 0)!.Get<Item>()!;
            field.Battle.Run(1.2);
            Assert.True(hud.Shows("DrawBtn"));

            // The rival draws the sword while the player stands beside it, so the button must go
            // although the player has not moved.
            field.Battle.Place(field.Other, field.At(0, 2));
            TestBattle.Command(field.Other.SyncNetComp, "Cmd_DrawEnergySword", sword.NetId, 1f);
            field.Battle.Run(2.5);
            Assert.Equal(field.Other.NetId, (uint)sword.ownerId);
            Assert.False(hud.Shows("DrawBtn"));
        }
    }

    [Fact]
    public void A_sword_is_found_within_two_metres_unless_it_is_being_drawn_and_then_sways_no_more()
    {
        var ground = new Playground();
        var sword = GoodsCreator.SpawnGoods<EnergySwordGoodsBehaviour>(
            Const.EnergySwordId, RESOURCES_RES_NAME.COMMON_ENERGY_SWORD_GOODS, InWorld(Vector3.Zero), Vector3.Zero, 0)!;
        var reports = new List<bool>();
        EventCenter.register(Events.FOUND_ENERGY_SWORD, (_, found) => reports.Add(found));

        Report(metres: 1.9f);
        Report(metres: 2.01f);
        var display = sword.Get<EnergySwordGoodsBehaviour>()!;
        // The sway moves only the shown object within the sword, so its local position is compared
        // and not the sword's own.
        var place = display.showObj!.Transform.LocalPosition;
        ground.Battle.Run(0.3);
        Assert.NotEqual(place, display.showObj.Transform.LocalPosition);
        display.SetDrawState(true);
        // A sword being drawn counts as not found even at 1 metre. The last report was already
        // false, so a repeat may take longer and gets 1.2 seconds.
        Report(metres: 1, seconds: 1.2);
        display.SetDrawState(false);
        Report(metres: 1);

        Assert.Equal([true, false, false, true], reports);
        // Drawing put the shown object back to zero, and it stays there even after the draw state
        // is lifted.
        Assert.Equal(Vector3.Zero, display.showObj.Transform.LocalPosition);

        // He need not wait for it where the last one is no longer true.
        void Report(float metres, double seconds = 0.1)
        {
            sword.Transform.Position = ground.Actor.Transform.Position + Vector3.UnitZ * metres;
            // Counted after the move, so that only a report made from the new distance ends the
            // wait.
            var before = reports.Count;
            TestBattle.RunUntil(() => reports.Count > before, "a report", seconds);
        }
    }
}
