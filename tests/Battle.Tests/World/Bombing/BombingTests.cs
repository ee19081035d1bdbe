/*
 * Tests the bombing of a survival map: the timing of the areas, what a bomb hurts, and the dragon
 * that drops the bombs and can be shot down. Field builds the battle, usually from the short Quick
 * row, and has to exist before Manager or Dragon is used, since both look up the running battle at
 * each call. The tests then step time until the dragon reaches a phase, move players to its
 * bombing point and compare health, events and flags.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

public sealed class BombingTests
{
    /// <summary>Areas at 2 s and every 8 s, with 3 s of warning and three volleys of one bomb. Radius and reach are equal, so all fall on the centre.</summary>
    const string Quick = "BattleConfig.16.Para=2|3|3|2|10|1|10|20|300|400|600|1|5";

    const int BombSound = 23;

    static BombingAreaManager Manager => BattleHelper.GetNetManager<BombingAreaManager>()!;
    static BombDragon Dragon => Manager.bombDragon!;

    /// <summary>
    /// Parts are read by place: 30 goes to the first, x turns into 0 in the second, and 10 still
    /// reaches the third. Places missing at the end stay zero too.
    /// </summary>
    [Fact]
    public void A_bad_part_is_zero_and_the_others_keep_their_places() =>
        Assert.Equal(new BombingAreaConfig { StartTime = 30, BombedTime = 10 }, BombingAreaConfig.Parse("30|x|10"));

    [Fact]
    public void An_area_is_announced_then_bombed_once_a_second_then_taken_off_the_map()
    {
        var field = new Field(Quick);
        List<string> story = [];
        var start = 0.0;
        EventCenter.register(Events.UpdateBombingArea, (centre, radius, warning, volleys) =>
        {
            // Times count from the first announcement, so the delay before it does not matter.
            if (story.Count == 0) start = Time.Now;
            Note($"area {radius} {warning} {volleys}");
            // Moves him 3 m from each new centre, well within the reach of 10, so that every
            // volley hurts him.
            field.Player.Transform.Position = centre.ToVector3(0) + Vector3.UnitX * 3;
        });
        EventCenter.register(Events.StartBombing, () => Note("bombs"));
        EventCenter.register(Events.HideBombingArea, () => Note("gone"));
        // Runs single frames so that each hit shows as its own loss of at least 20. The limit of
        // 100 s ends the loop if events fail to come.
        for (var health = field.Player.CharDataOwner.currentHealth; story.Count < 7 && Time.Now < 100; GameWorld.RunFrames(1))
        {
            if (field.Player.CharDataOwner.currentHealth <= health - 20) Note("hurt");
            health = field.Player.CharDataOwner.currentHealth;
        }
        // Sorted as text, because bombs and hurt fall in the same second in no fixed order. With
        // seconds of one digit this is also the order in time: 3 s of warning, 3 of bombs and 2 of
        // pause bring the next area at 8.
        Assert.Equal(["0 area 10 3 3", "3 bombs", "3 hurt", "4 hurt", "5 hurt", "6 gone", "8 area 10 3 3"], story.Order());

        // Rounds to whole seconds, so a frame more or less does not show: 3.02 becomes 3.
        void Note(string what) => story.Add($"{Time.Now - start:0} {what}");
    }

    [Theory, InlineData(9, false, 80), InlineData(11, false, 100), InlineData(5, true, 100)]
    public void A_bomb_hurts_within_its_reach_and_not_through_a_wall(float metres, bool hasWall, int health)
    {
        var field = new Field(Quick);
        // The wall stands 2 m away, between the player and the bomb at 5 m, which would otherwise
        // reach him.
        if (hasWall) field.AddWall(new(0, 1, 2), new(4, 2, 0.4f));
        Manager.Bomb(field.At(0, metres));
        Assert.Equal(health, field.Player.CharDataOwner.currentHealth);
    }

    [Fact]
    public void Volleys_burst_on_a_roof_and_spare_who_is_under_it()
    {
        var field = new Field(Quick);
        TestBattle.RunUntil(() => Dragon.isReadyBomb, "the dragon");
        TestBattle.RunUntil(static () => Scenes.FindComponent<DragonDisplay>() is { displayObj.ActiveInScene: true, displayEffect.ActiveInScene: true }, "its body in its smoke", seconds: 3);
        var centre = Dragon.bombingPoint with { Y = 0 };
        // AddWall takes an offset from the field's origin. A slab 0.4 thick centred at 3.8 has its
        // top at 4, where the other player is placed.
        field.AddWall(centre - field.Origin + Vector3.UnitY * 3.8f, new(8, 0.4f, 8));
        field.Battle.Place(field.Player, centre + Vector3.UnitX * 3);
        field.Battle.Place(field.Other, centre + new Vector3(3, 4, 0));
        TestBattle.RunUntil(() => !Dragon.isReadyBomb, "the last volley");
        Assert.Contains(BombSound, Ears.InUse);
        // On the roof three volleys of 20 take 60 of 100. Underneath nothing is lost.
        Assert.Equal((100, 40), (field.Player.CharDataOwner.currentHealth, field.Other.CharDataOwner.currentHealth));
    }

    [Fact]
    public void A_new_area_breaks_off_the_bombs_and_the_last_circle_ends_them_for_good()
    {
        var field = new Field(Quick);
        // Keeps its own reference, because the dragon is still examined after the manager has
        // ended the bombing and destroyed it.
        var dragon = Dragon;
        TestBattle.RunUntil(() => dragon.isBombing, "bombs");
        TestBattle.RunUntil(() => dragon.dragonDisplay!.fireEffect1.ActiveInScene, "its fireballs", seconds: 0.5);
        var firstArea = dragon.bombingPoint;
        EventCenter.fire(Events.PoisonCircleLvChange, BombingAreaManager.LastCircleLevel);
        Manager.RefreshBombArea();
        // Shorter than the 3 s of warning, so the new area cannot be bombing yet, but long enough
        // for a leftover volley of the old one to show.
        field.Battle.Run(2.5);
        Assert.Equal((true, false, true), (dragon.isReadyBomb, dragon.isBombing, dragon.dragonDisplay!.displayObj.Active));
        Assert.NotEqual(firstArea, dragon.bombingPoint);

        EventCenter.fire(Events.PoisonCircleLvChange, BombingAreaManager.LastCircleLevel + 1);
        Manager.RefreshBombArea();
        field.Battle.Run(1);
        Assert.Equal((true, false, false, false), (Manager.isOver, dragon.isReadyBomb, dragon.dragonDisplay.displayObj.Active, dragon.HitBoxes.Active));
        // After the end the dragon is hidden and cannot be hit at once, but its object is
        // destroyed only some seconds later.
        field.Battle.Run(4);
        Assert.False(dragon.IsAlive());
    }

    /// <summary>Only the server moves it. A client learns its place and that it is out with one update.</summary>
    [Fact]
    public void Also_a_client_of_a_server_hears_it_come_where_it_hovers()
    {
        var field = new Field(Quick);
        TestBattle.RunUntil(static () => Dragon is { isReadyBomb: true, dragonDisplay: not null }, "the dragon");
        // Moves the dragon away from its bombing point, so a roar placed by its current position
        // would be heard in the wrong spot.
        Dragon.Transform.Position = field.Origin;
        Dragon.Identity.RunStartHooks();
        // The roar of its first appearance may still be playing, so the one with the highest
        // m_Guid is taken as the newest.
        var roar = AudioMgr.instance!.PlayersInUse.Where(static player => player.m_AudioSetting.Id == AudioConst.DragonAppear).MaxBy(static player => player.m_Guid)!;
        Assert.InRange(Vector3.Distance(Dragon.bombingPoint, roar.m_TargetVector), 0, 2);
    }

    [Fact]
    public void In_his_first_battle_on_a_host_no_area_lies_over_the_player()
    {
        var field = new Field("BattleConfig.16.Para=900|3|3|2|400");
        // Places are drawn at random, hence thirty of them. With a radius of 400, a centre at
        // least 400 m away keeps the player out of the circle.
        for (var area = 0; area < 30; area++)
        {
            Dragon.RecoverStartBomb();
            Assert.InRange(Vector3.Distance(Dragon.bombingPoint with { Y = 0 }, field.Origin), 400, 1600);
        }
    }

    /// <summary>With the shipped rows, for a player who stays at a place on the ring road.</summary>
    [Fact]
    public void Most_battles_bring_the_dragon_within_sight()
    {
        const int Battles = 200;
        const float SightMetres = 500;
        _ = new Field();
        var row = BombingAreaManager.AnalysisConfig();
        // Adds up the circle levels up to and including the last one that still allows an area.
        var leavesAt = PoisonCircleSetting.Read().PoisonCircleLevels[..(BombingAreaManager.LastCircleLevel + 1)].Sum(static level => level.PoisonSafeTime + level.CircleMoveTime);
        // The last area needs no pause after it, so one interval is added before dividing. With a
        // start at 2, a cycle of 8, a pause of 2 and an end at 40 this gives 40 / 8 = 5 areas, the
        // last from 34 to 40.
        var areas = (leavesAt - row.StartTime + row.RefreshInterval) / (row.LifeTime + row.BombedTime + row.RefreshInterval);
        Assert.InRange(Enumerable.Range(0, Battles).Count(_ => Enumerable.Range(0, areas).Any(_ => ComesNear())), Battles * 0.9, Battles);

        static bool ComesNear()
        {
            Dragon.RecoverStartBomb();
            return Vector3.Distance(Dragon.bombingPoint, new Vector3(1140, 0, 600)) < SightMetres;
        }
    }

    [Theory, InlineData(1, 300, 1101), InlineData(2, 400, 1102), InlineData(4, 600, 1102)]
    public void The_dragon_dies_once_of_guns_and_grenades_drops_its_box_and_returns(int teamSize, int health, int boxId)
    {
        var field = new Field(teamSize, Quick);
        List<int> bar = [];
        EventCenter.register(Events.HUD_DRAGON_HEALTH_UPDATE, (now, _) => bar.Add(now));
        // Comes before the dragon is out and must do nothing, as the health checked below starts
        // from full.
        field.Kill(Dragon);
        TestBattle.RunUntil(() => Dragon.isReadyBomb, "the dragon");
        var below = Dragon.bombingPoint with { Y = 0 };
        field.Battle.Place(field.Player, below + Vector3.UnitX * 3);

        field.Hit(Dragon, BattleDamageType.MeleeDamage, 1, Shooter.Bat);
        field.Hit(Dragon, BattleDamageType.OilDrumDamage, 50);
        field.Hit(Dragon, BattleDamageType.GunDamage, 1.02f);
        field.Hit(Dragon, BattleDamageType.GrenadeDamege, 30);
        // Bat and oil drum count for nothing. The gun takes 11 and the grenade 30.
        Assert.Equal(health - 41, Dragon.CurrentHealth);

        field.Kill(Dragon);
        // Killing it again and hitting it once more must not bring a second box, which the Single
        // below would reject.
        field.Kill(Dragon);
        field.Hit(Dragon, BattleDamageType.GunDamage, 1);
        field.Battle.Run(5.1);
        var box = Assert.Single(Field.All<SceneBox>(), static box => box.BoxType == 1);
        Assert.Equal((boxId, true), (box.itemId, Vector3.Distance(box.Transform.Position, below) < 0.01f));
        // Only the gun hit has reported to the bar, not the grenade or the deadly blows.
        Assert.Equal([health - 11], bar);
        // He stood 3 m from the centre for longer than the warning lasts, so a dragon that still
        // bombed would have hurt him.
        Assert.Equal(100, field.Player.CharDataOwner.currentHealth);

        TestBattle.RunUntil(() => Dragon.bombingPoint.X != below.X, "the next area");
        Assert.Equal(health, Dragon.CurrentHealth);
    }
}
