/*
 * Checks scene boxes: how they break, when and where their goods come out, what a buff adds and
 * how they look through walls. Put makes a box 5 units ahead of the field's origin, hands it its
 * goods and waits for its model, which arrives later. Tests then break it by shots or by
 * Field.Kill. BoxDatas can be read straight after the break, but the battle has to run before the
 * goods can be collected.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Buffs;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

public sealed class SceneBoxTests
{
    const int Bandage = 40300001;
    const int Jar = 1001;
    const int DragonChest = 1101;
    const int LuckyFind = 60121031;

    [Fact]
    public void A_box_that_is_shot_open_lets_its_goods_go_after_a_second()
    {
        var field = new Field();
        var box = Put(field, Jar, [(Bandage, 7)]);
        field.Battle.Give(field.Player, Shooter.Rifle);
        var spoken = new List<AudioTriggerType>();
        EventCenter.register(Events.CLIENT_AUDIO_TRIGGER_EVENT, (_, what) => spoken.Add(what));
        Assert.NotNull(box.SceneObject.GetInChildren<ParticleSystem>());
        for (var shot = 0; shot < 3; shot++)
        {
            field.Battle.Shoot(field.Player, Shooter.Rifle, at: box.Transform.Position + Vector3.UnitY / 2, range: 50);
            GameWorld.RunFrames(1);
            // Compared after every shot, so the sound must come with the very shot that empties
            // the box, whichever of the three that is.
            Assert.Equal(box.curHp < 1, spoken.Contains(AudioTriggerType.BREAK_UP_THE_JAR));
        }
        // Two more kills of a broken box must change nothing: below, the sound is still heard once
        // and the bandages still lie there as one item.
        for (var again = 0; again < 2; again++) field.Kill(box);

        field.Battle.Run(0.1);
        Assert.Null(box.SceneObject.GetInChildren<ParticleSystem>());
        Assert.Contains(AudioConst.BoxBoom, Ears.InUse);
        Assert.Single(spoken, AudioTriggerType.BREAK_UP_THE_JAR);
        // About 0.8 seconds after the break the goods exist but cannot be collected yet; one more
        // second makes them collectable.
        field.Battle.Run(0.7);
        var goods = Assert.Single(field.Goods(Bandage));
        Assert.Equal((0, false), (box.curHp, goods.CheckCanCollect()));
        // He stands still there, and has as many as he wants at once.
        field.Battle.Place(field.Player, Assert.Single(box.BoxDatas).DropPosition);
        field.Battle.Run(1);
        // Of the 7 bandages 5 went into his bag and 2 stay on the ground, so the item lives on
        // with the lower count.
        Assert.Equal((false, true, 5, 2), (box.IsAlive(), goods.CheckCanCollect(), field.Player.CharDataOwner.BagCount(Bandage), goods.Count));
        Assert.InRange(Vector3.Distance(goods.Transform.Position, field.At(0, 6)), 0, 1.05f);
        Assert.Contains(BagModel.Instance.GetNearInfoList(), row => row.netID == goods.NetId);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Who_hides_behind_a_box_can_be_shot_as_soon_as_it_breaks(bool isBroken)
    {
        var field = new Field();
        var box = Put(field, Jar, []);
        field.Battle.Give(field.Player, Shooter.Rifle);
        field.Battle.Place(field.Other, field.At(0, 6));
        // No time runs between the break and the shot, so the box must stop blocking bullets at
        // once and not only when it disappears.
        if (isBroken) field.Kill(box);
        field.Battle.Shoot(field.Player, Shooter.Rifle, at: field.Other.Transform.Position + Vector3.UnitY * 0.9f, range: 50);
        Assert.Equal(isBroken, field.Other.CharDataOwner.currentHealth < 100);
    }

    [Fact]
    public void The_dragons_chest_lays_its_goods_in_a_ring()
    {
        var field = new Field();
        var box = Put(field, DragonChest, [(Bandage, 1), (Bandage, 1), (Bandage, 1), (Bandage, 1)]);
        field.Kill(box);
        // Four places 0.6 from the box's centre at (0, 5), a quarter turn apart and starting at
        // +x. The order counts, as the sequences are compared item by item.
        Vector3[] ring = [new(0.6f, 0.3f, 5), new(0, 0.3f, 5.6f), new(-0.6f, 0.3f, 5), new(0, 0.3f, 4.4f)];
        Assert.Equal(ring, box.BoxDatas.Select(data => data.DropPosition - field.Origin), static (a, b) => Vector3.Distance(a, b) < 0.01f);
        field.Battle.Run(1.2);
        // Height is left out here, since the goods may have settled lower than their drop
        // positions.
        Assert.All(ring, place => Assert.Contains(field.Goods(Bandage), item => Maths.LevelDistance(item.Transform.Position, field.Origin + place) < 0.1f));
    }

    [Fact]
    public void Lucky_find_adds_goods_to_the_same_break()
    {
        var field = new Field();
        field.Player.Buffer.ServerDoAddBuffer(LuckyFind);
        var box = Put(field, Jar, []);
        field.Kill(box);
        // The box was given no goods, so whatever is in BoxDatas comes from the buff.
        Assert.NotEmpty(box.BoxDatas);
        Assert.All(box.BoxDatas, static data =>
            Assert.Equal(nameof(OnGroundBuffGoodsBehaviour), BattleHelper.GetNetWorkIdentityComp<Item>(data.ItemNetId)!.GoodsBehaviorType));
    }

    [Fact]
    public void What_luck_added_wears_its_marker_whenever_it_lies_in_sight()
    {
        var field = new Field();
        // The second round starts with a new box after the first goods were collected, so a marker
        // left in a wrong state would show up.
        for (var time = 0; time < 2; time++)
        {
            var box = Put(field, Jar, [(Bandage, 1)]);
            box.AddBuffReward([(Bandage, 1), (Shooter.Frag, 1)]);
            field.Kill(box);
            var goods = Array.ConvertAll(box.BoxDatas, static data => BattleHelper.GetNetWorkIdentityComp<Item>(data.ItemNetId)!);
            field.Battle.Run(2);
            // BoxDatas lists the box's own bandage first and the two rewards after it, hence one
            // unmarked item followed by two marked ones.
            Assert.Equal([false, true, true], goods.Select(IsMarked));

            // At 300 units the bandage is out of sight and its marker must go out; on the return
            // it must light up again without a new drop.
            field.Battle.Place(field.Player, field.At(300, 0));
            field.Battle.Run(2);
            // Grenades are seen from everywhere.
            Assert.Equal([false, false, true], goods.Select(IsMarked));
            field.Battle.Place(field.Player, field.Origin);
            field.Battle.Run(2);
            Assert.Equal([false, true, true], goods.Select(IsMarked));

            foreach (var item in goods) item.OnItemCollect(field.Player.NetId);
            field.Battle.Run(0.5);
            Assert.DoesNotContain(goods, IsMarked);
        }

        // A marker that exists but is switched off counts as unmarked, just like one that is
        // missing.
        static bool IsMarked(Item item) => item.SceneObject.Find("fx_diaoluo_orange") is { ActiveInScene: true };
    }

    [Fact]
    public void Treasure_nose_shows_boxes_through_walls_while_it_lasts_and_later_ones_too()
    {
        var field = new Field();
        var early = Put(field, Jar, []);
        // Kept from before the effect, so that the early box can be put back to its normal look
        // while the effect is still on.
        var plain = early.ModelRenderer!.SharedMaterial;
        field.Player.CharDataOwner.changePerspectiveTypeList(SceneObjectType.ITEM_BOX, 50, add: true);
        // As when a client comes back, and the box before its player.
        early.ModelRenderer.SharedMaterial = plain;
        // The start of the client has to apply the running effect again to boxes that are already
        // there; the late box gets it as it is created.
        field.Player.CharDataOwner.onClientStart();
        var late = Put(field, DragonChest, []);
        Assert.Equal((true, true), (IsSeenThroughWalls(early), IsSeenThroughWalls(late)));
        // Both look different even while seen through walls, so one shared material for all boxes
        // would fail here.
        Assert.NotEqual(early.ModelRenderer.SharedMaterial!.Name, late.ModelRenderer!.SharedMaterial!.Name);

        field.Player.CharDataOwner.changePerspectiveTypeList(SceneObjectType.ITEM_BOX, 50, add: false);
        field.Battle.Run(0.2);
        Assert.Equal((false, false), (IsSeenThroughWalls(early), IsSeenThroughWalls(late)));

        static bool IsSeenThroughWalls(SceneBox box) => box.ModelRenderer!.SharedMaterial!.Kind.IgnoresDepth;
    }

    static SceneBox Put(Field field, int boxId, List<(int, int)> goods)
    {
        var box = BoxCreator.CreateBox(RESOURCES_RES_NAME.COMMON_SCENE_BOX, boxId, field.At(0, 5), Vector3.Zero)!.Get<SceneBox>()!;
        box.SetGoodsIdList(goods);
        // The tests read ModelRenderer without checking it for null, so no box is handed out
        // before its model is there.
        TestBattle.RunUntil(() => box.ModelRenderer != null, "the box's model");
        return box;
    }
}
