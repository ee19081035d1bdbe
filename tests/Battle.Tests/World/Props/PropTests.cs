/*
 * Checks how boxes, oil drums, banana trees and bonfires in a battle react to damage and to their
 * settings. Most tests build a Field whose arguments override config entries, put props at
 * coordinates within it and damage them with Hit or Kill. They then let time pass with Battle.Run
 * and read health, state, sounds or the objects that are left. Effects come with a delay, so the
 * lengths of the runs are part of what is tested. The bonfire test does without a Field and sets
 * its overrides and markers before it begins the battle.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

public sealed class PropTests
{
    const int Banana = 40401001;
    const string Drum = RESOURCES_RES_NAME.COMMON_SCENE_OILDRUM;
    const string Tree = RESOURCES_RES_NAME.COMMON_SCENE_BANANATREE;

    /// <summary>
    /// The rows hold the rules as numbers. A fraction is rounded up, so 1.25 costs 2. The box also
    /// multiplies by weapon: the bat's 7 becomes 21 through the 3 in WeaponMultiplier, and the
    /// rifle costs it 25 where the others lose 13. A drum's blast spares the box, and gun damage
    /// without a weapon costs nothing.
    /// </summary>
    [Fact]
    public void Each_prop_takes_its_own_kinds_of_damage()
    {
        var field = new Field("BattleConfig.66.Para=900|80|6|1200", "BattleConfig.69.Para=4|900|0", "TreasurBox.1001.BoxHP=900",
            "TreasurBox.1001.WeaponMultiplier=2|1|1|1|1|1|1|1|3|1", $"MeleeWeapon.{Shooter.Bat}.Damage=7");
        var box = BoxCreator.CreateBox(RESOURCES_RES_NAME.COMMON_SCENE_BOX, 1001, field.At(0, 5), Vector3.Zero)!.Get<SceneBox>()!;
        // The order counts, because the losses below are listed in it: box, drum, tree.
        IDamageable[] props = [box, field.Put<SceneOilDrum>(Drum, 3, 5), field.Put<SceneBananaTree>(Tree, 6, 5)];

        (BattleDamageType Type, int Weapon, int[] Losses)[] hits =
        [
            (BattleDamageType.GunDamage, Shooter.Rifle, [25, 13, 13]),
            (BattleDamageType.GunDamage, 0, [0, 0, 0]),
            (BattleDamageType.MeleeDamage, Shooter.Bat, [21, 7, 7]),
            (BattleDamageType.GrenadeDamege, Shooter.Frag, [2, 2, 2]),
            (BattleDamageType.TrueDamage, 0, [2, 2, 2]),
            (BattleDamageType.OilDrumDamage, 0, [0, 2, 2]),
            (BattleDamageType.BoomDamage, 0, [0, 0, 0]),
        ];
        foreach (var (type, weapon, losses) in hits)
        {
            // Damage adds up from row to row, so a loss is measured from the health just before
            // the hit, not from full health.
            var before = Array.ConvertAll(props, static prop => prop.CurrentHealth);
            foreach (var prop in props) field.Hit(prop, type, 1.25f, weapon);
            Assert.Equal(losses, props.Zip(before, static (prop, health) => health - prop.CurrentHealth));
        }
    }

    [Fact]
    public void A_drum_burns_when_hit_and_sets_off_its_neighbour_half_a_second_after_itself()
    {
        // The first value is the health of a drum, the 25 that is checked below.
        var field = new Field("BattleConfig.66.Para=25|100|5|1200");
        // The neighbours stand 1.2 and 3 metres from the first drum. The shielded one is nearer
        // than the far one, at 1.4 metres, but has the wall in between, so it must keep its 25.
        var (first, second, far) = (field.Put<SceneOilDrum>(Drum, 10, 10), field.Put<SceneOilDrum>(Drum, 11.2f, 10), field.Put<SceneOilDrum>(Drum, 7, 10));
        var shielded = field.Put<SceneOilDrum>(Drum, 10, 11.4f);
        field.AddWall(new(10, 1, 10.7f), new(6, 2, 0.1f));

        var numbers = new EventTrace().Of(Events.FireDamage);
        field.Hit(first, BattleDamageType.GunDamage, 1);
        Assert.Equal((true, false), (first.IsBurning, second.IsBurning));
        Assert.Single(Ears.InUse, AudioConst.OilDrumFire);
        // Killing it twice must not put off its blast or add a second one.
        for (var again = 0; again < 2; again++) field.Kill(first);
        // The blast has to come between 0.45 and 0.6 seconds after the kill. The second drum's own
        // half second starts only then, so it still stands at 0.6 and is gone at 1.1.
        field.Battle.Run(0.45);
        Assert.Equal(25, second.curHp);
        field.Battle.Run(0.15);
        Assert.Equal((false, true, 25 - 13, 25), (first.IsAlive(), second.IsAlive(), far.curHp, shielded.curHp));
        field.Battle.Run(0.5);
        Assert.Equal((false, true), (second.IsAlive(), far.IsAlive()));
        // Only the far one still burns.
        Assert.Single(Ears.InUse, AudioConst.OilDrumFire);
        // One hit and two kills leave just two lines, so neither the repeated kill nor the blast's
        // damage to the neighbours reports a number.
        Assert.Equal(["FireDamage 10 False", "FireDamage 10000 False"], numbers.Lines);
    }

    [Fact]
    public void A_blast_hurts_a_player_and_pushes_him_away()
    {
        var field = new Field();
        field.Battle.Give(field.Player, HudRig.Bandage, count: 1);
        // Known health to start from: the first fall below 70 marks the moment of the blast.
        field.Player.CharDataOwner.SetCurrentHealth(70);
        HudRig.Tap(EKey.H, thenSeconds: 0.5);
        Assert.True(field.Player.StateComp.CheckCurSubState(ESubStateType.UseItem));
        field.Kill(field.Put<SceneOilDrum>(Drum, 0, 1.5f));
        TestBattle.RunUntil(() => field.Player.CharDataOwner.currentHealth < 70, "the blast", seconds: 1);
        field.Battle.Run(0.1);
        Assert.True(field.Player.StateComp.CheckCurSubState(ESubStateType.Normal));
        field.Battle.Run(1.5);
        Assert.InRange(field.Player.CharDataOwner.currentHealth, 10, 60);
        // The drum stood 1.5 metres up the z axis, so away from it means towards smaller z.
        Assert.True(field.Player.Transform.Position.Z < field.Origin.Z - 1);

        // Then his hands are his own again.
        field.Player.CharDataOwner.SetCurrentHealth(50);
        HudRig.Tap(EKey.H, thenSeconds: 0.5);
        Assert.Equal(AgentActionFactory.AgentState.UseItem, field.Player.Actor.AgentState);
    }

    /// <summary>
    /// The rows fit a first mark at 40 metres. With a damage of 100 that falls by 1 a metre, 50
    /// metres leave 100 - 10 = 90 and 140 leave nothing. At 251 the result would be negative, and
    /// it must not heal the tree.
    /// </summary>
    [Theory, InlineData(10, 100), InlineData(39, 100), InlineData(50, 90), InlineData(140, 0), InlineData(251, 0)]
    public void A_bullet_has_its_full_force_on_a_tree_up_to_the_guns_first_mark(int metres, int loss)
    {
        var field = new Field("BattleConfig.69.Para=4|900|0", $"Weapon.{Shooter.Rifle}.Damage=100", $"Weapon.{Shooter.Rifle}.DecDamage=1");
        var tree = field.Put<SceneBananaTree>(Tree, 0, metres);
        field.Hit(tree, BattleDamageType.GunDamage, 1);
        Assert.Equal(loss, tree.MaxHealth - tree.CurrentHealth);
    }

    [Fact]
    public void A_blast_that_hurts_nobody_neither_pushes_him_nor_ends_what_he_does()
    {
        var field = new Field();
        // Invincible stands both for taking no damage and for a state that a blast could wrongly
        // end.
        field.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Invincible);
        field.Kill(field.Put<SceneOilDrum>(Drum, 0, 1.5f));
        field.Battle.Run(0.8);
        Assert.Equal((100, ESubStateType.Invincible), (field.Player.CharDataOwner.currentHealth, field.Player.StateComp.CurSubStateType));
        Assert.Equal(field.Origin.Z, field.Player.Transform.Position.Z, 0.01);
    }

    /// <summary>
    /// The setting is shared out among three bunches in whole bananas: 10 gives 3 each, so 9 in
    /// all, and 2 gives none.
    /// </summary>
    [Theory, InlineData(10, 9), InlineData(2, 0)]
    public void A_tree_drops_three_equal_bunches_once(int setting, int bananas)
    {
        var field = new Field($"BattleConfig.69.Para={setting}|50|0");
        var tree = field.Put<SceneBananaTree>(Tree, 0, 10);
        field.Kill(tree);
        // The second kill must not drop another three.
        field.Kill(tree);
        field.Battle.Run(0.9);
        Assert.Equal([true, true, true], Field.All<FallBanana>().Select(IsFalling));
        // At 1.2 seconds the bunches have hidden their models but still exist, which is why three
        // values are expected here and none a second later.
        field.Battle.Run(0.3);
        Assert.Equal([false, false, false], Field.All<FallBanana>().Select(IsFalling));
        Assert.Contains(AudioConst.BananaFall, Ears.InUse);
        field.Battle.Run(1);

        Assert.Empty(Field.All<FallBanana>());
        Assert.Equal(bananas, field.Goods(Banana).Count(static banana => MathF.Abs(banana.Transform.Position.Y) < 0.3f));
        Assert.Empty(tree.SceneObject.GetAllInChildren<MeshRenderer>());

        // Goes by whether a model is shown, since a bunch outlives its fall.
        static bool IsFalling(FallBanana bunch) => bunch.SceneObject.GetAllInChildren<MeshRenderer>().Exists(static model => model.Enabled);
    }

    /// <summary>
    /// Half of seven markers is 3.5, and four fires are expected.
    /// </summary>
    [Theory, InlineData("50", 4), InlineData("", 7)]
    public void A_share_of_the_markers_gets_a_bonfire_with_food_around_it(string percent, int bonfires)
    {
        Assert.True(ConfigOverrides.Add($"BattleConfig.73.Para={percent}") && ConfigOverrides.Add("BattleConfig.74.Para=3"));
        var battle = TestBattle.Survival();
        var manager = BattleHelper.GetNetManager<BonfireManager>()!;
        // Works on a copy, because destroying a marker changes the list of children.
        foreach (var marker in manager.Transform.Children.ToArray()) marker.SceneObject.DestroyNow();
        // Markers are 6 metres apart and food is counted within 2.2, so no item can count for two
        // fires.
        for (var i = 0; i < 7; i++) new SceneObject("marker", manager.SceneObject).Transform.Position = new Vector3(830 + 6 * i, 0, 770);
        battle.Begin().Run(0.5);

        Assert.Equal(bonfires, Field.All<SceneBonfire>().Count);
        Assert.All(Field.All<SceneBonfire>(), static fire =>
            Assert.Equal(3, Field.All<Item>().Count(food => Vector3.Distance(food.Transform.Position, fire.Transform.Position) < 2.2f)));
    }
}
