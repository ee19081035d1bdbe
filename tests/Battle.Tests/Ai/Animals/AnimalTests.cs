/*
 * Checks how animals stroll, flee, die and pass between clients, how spawn points bring them
 * forth, and how an energy sword's rush ends at one. A Field sets up the battle with two players
 * and takes overrides of config cells, which shape the animal's row or the spawn point's. Tests
 * spawn a pig directly or through an AnimalSpawnPoint, let simulated time pass, and read its state
 * machine, animator and distance from its spawn position. The state machine exists only where the
 * animal is simulated, so it is null while the other player owns it.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Ai;

public sealed class AnimalTests
{
    const int Pig = 2;
    const int Bandage = 40300001;
    /// <summary>
    /// The 2 is the number in Pig; change one with the other, or the overrides miss the animal that
    /// is spawned.
    /// </summary>
    const string Row = "CreatureAttributesConfig.2.";

    [Theory]
    [InlineData("PatrolRadius=8", "Patrol", "Escape"), InlineData("StateWeight=1|0", "Idle", "Escape"), InlineData("PatrolRadius=0", "Idle", "Idle")]
    public void It_strolls_and_bolts_as_far_as_its_row_lets_it(string cell, string calm, string hurt)
    {
        // The case's own cell stands last, since "StateWeight=1|0" has to win over the "0|1"
        // before it.
        var field = new Field(Row + "StateWeight=0|1", Row + "PatrolTime=1", Row + cell);
        var pig = Spawn(field);
        field.Battle.Run(4);
        Assert.Equal(calm, pig.stateMachine!.currentState!.Name);
        Assert.Equal(calm == "Patrol" ? 3 : 0, Vector3.Distance(pig.Transform.Position, pig.SpawnPosition), tolerance: 0.4);

        field.Hit(pig, BattleDamageType.GunDamage, 1);
        field.Battle.Run(0.2);
        Assert.Equal(hurt, pig.stateMachine.currentState.Name);
        TestBattle.RunUntil(() => pig.stateMachine.currentState is StateIdle, "it to calm down", seconds: 5);
        // The flight ends at the patrol radius. With a radius of 0 that is the spot itself, which
        // is why that pig stays idle even when hurt.
        Assert.Equal(pig.PatrolRadius, Vector3.Distance(pig.Transform.Position, pig.SpawnPosition), tolerance: 0.8);
    }

    [Theory, InlineData(9, false), InlineData(10, true)]
    public void In_flight_it_turns_only_when_the_hits_add_up(float damage, bool turns)
    {
        // The threshold is 20. Two hits of 9 make 18, or 19 with the one that started the flight,
        // and stay below it; two of 10 reach it.
        var field = new Field(Row + "StateWeight=1|0", Row + "EscapeSwitch=0|20");
        var pig = Spawn(field);
        field.Hit(pig, BattleDamageType.GrenadeDamege, 1);
        TestBattle.RunUntil(() => Vector3.Distance(pig.Transform.Position, pig.SpawnPosition) > 4, "it to run");
        var heading = pig.Transform.Forward;
        for (var hit = 0; hit < 2; hit++) field.Hit(pig, BattleDamageType.GrenadeDamege, damage);
        field.Battle.Run(0.2);
        Assert.Equal(turns, Vector3.Distance(heading, pig.Transform.Forward) > 0.01f);
    }

    [Fact]
    public void It_dies_leaves_its_goods_in_a_ring_fades_and_goes()
    {
        // Four items but only three counts: the fourth has no partner and isn't dropped, as the
        // three expected places show.
        var field = new Field(Row + $"DeathItemID={Bandage}|{Bandage}|{Bandage}|{Bandage}", Row + "DeathItemNum=1|2|3", Row + "DeathAniTime=2");
        var pig = Spawn(field);
        field.Kill(pig);
        var headings = field.Goods(Bandage).OrderBy(static goods => goods.Count).Select(goods => (goods.Transform.Position - pig.Transform.Position) with { Y = 0 });
        // Three places 120 degrees apart on a circle of 0.5 m: 0.5 · sin 120° = 0.433 and 0.5 ·
        // cos 120° = -0.25. Sorting by count puts them in the order of the row.
        Assert.Equal([new(0, 0, 0.5f), new(0.433f, 0, -0.25f), new(-0.433f, 0, -0.25f)], headings, static (Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.01f);

        field.Battle.Run(1.5);
        Assert.True(pig.animator!.IsInState("Died"));
        Assert.Equal(0.5, pig.SceneObject.GetInChildren<Renderer>()!.SharedMaterial!.Color.A, tolerance: 0.1);
        // Together 2.1 s, just past the DeathAniTime of 2; at 1.5 s it was still there and half
        // faded.
        field.Battle.Run(0.6);
        Assert.False(pig.IsAlive());
    }

    [Fact]
    public void Who_meets_a_walking_animal_sees_it_walk()
    {
        var field = new Field(Row + "StateWeight=1|0");
        var pig = Spawn(field);
        // The weights keep it idle, so the walk is set by hand, and the next call plays the part
        // of a client that has just met it.
        pig.animator!.SetInt("MoveState", 1);
        pig.onClientDreeUp();
        field.Battle.Run(0.5);
        Assert.True(pig.animator.IsInState("Walk"));
    }

    [Fact]
    public void The_client_that_takes_it_over_begins_by_standing()
    {
        var field = new Field();
        // The first animal falls to the player; only the second goes to the other one, whose
        // leaving is tested.
        Spawn(field);
        var pig = Spawn(field);
        Assert.Equal((field.Other.PlayedBy, null), (pig.Owner, pig.stateMachine));
        field.Battle.GuestOf(field.Other).Disconnect();
        field.Battle.Run(0.2);
        Assert.IsType<StateIdle>(pig.stateMachine!.currentState);
    }

    /// <summary>
    /// Two animals come at first. RetriggerType 0 brings two more whatever became of them, type 1
    /// only when both are dead, and RetriggerTimes=0 none at all.
    /// </summary>
    [Theory]
    [InlineData("RetriggerTimes=0", 0, 2), InlineData("RetriggerType=0", 0, 4)]
    [InlineData("RetriggerType=1", 0, 2), InlineData("RetriggerType=1", 1, 2), InlineData("RetriggerType=1", 2, 4)]
    public void A_point_spawns_again_only_for_who_comes_back_and_as_its_row_says(string cell, int killed, int total)
    {
        string[] cells = ["CertainSpawnedAmount=2", "TriggerRadius=6", "RetriggerDelay=1", "RetriggerTimes=5", cell];
        var field = new Field([.. cells.Select(static each => "NPCRefresh.1." + each)]);
        HashSet<EntityBase> born = [];
        // Registered before the point exists, so no birth is missed. The set keeps the dead as
        // well, hence the final count covers both visits.
        EventCenter.register(Events.SERVER_ON_ENTITY_CREATE, entity => born.Add(entity));
        var point = new SceneObject("point").Add<AnimalSpawnPoint>();
        point.ConfigID = 1;
        point.Transform.Position = field.At(0, 10) + Vector3.UnitY * 2;
        field.Battle.Run(1);
        Assert.Empty(born);

        field.Battle.Place(field.Player, field.At(0, 10));
        field.Battle.Run(3);
        // The point hangs 2 m up, but its animals must stand on the ground.
        Assert.Equal(2, born.Count(static animal => MathF.Abs(animal.Transform.Position.Y) < 0.2f));
        foreach (var animal in Field.All<Animal>().Take(killed)) field.Kill(animal);
        field.Battle.Place(field.Player, field.Origin);
        // Two seconds away, longer than the RetriggerDelay of 1, so the delay can't be what holds
        // the second spawn back.
        field.Battle.Run(2);
        field.Battle.Place(field.Player, field.At(0, 10));
        field.Battle.Run(1);
        Assert.Equal(total, born.Count);
    }

    [Fact]
    public void A_point_without_a_row_goes_by_its_own_fields_and_its_animals_come_one_by_one()
    {
        var field = new Field();
        var point = new SceneObject("point").Add<AnimalSpawnPoint>();
        point.Transform.Position = field.At(0, 4) + Vector3.UnitY * 2;
        // The two lists are read in pairs: the id 0 and the amount -1 each spoil theirs, which
        // leaves two pigs. The player stands within the radius from the start.
        point.certainSpawnedID = [0, Pig, 1];
        point.certainSpawnedAmount = [3, 2, -1];
        point.triggerRaidus = 6;
        point.spawnDelay = 2;
        field.Battle.Run(1);
        Assert.Equal([Pig], Field.All<Animal>().Select(static animal => animal.ID));
        field.Battle.Run(2);
        Assert.Equal([Pig, Pig], Field.All<Animal>().Select(static animal => animal.ID));
    }

    /// <summary>
    /// A weight of 0 is never drawn, so 2 comes twice. Where the weights add up to 0, or there are
    /// no ids, the result is empty.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 2 }, new[] { 0, 5 }, new[] { 2, 2 }), InlineData(new[] { 1, 2 }, new[] { 0, 0 }, new int[0]), InlineData(new int[0], new[] { 5 }, new int[0])]
    public void A_draw_among_nothing_is_skipped(int[] ids, int[] weights, int[] drawn) => Assert.Equal(drawn, AnimalRules.Drawn(ids, weights, draws: 2));

    static Animal Spawn(Field field)
    {
        var animal = EntityManager.SpawnAnimal(Pig, field.At(0, 12))!;
        field.Battle.Run(0.1);
        return animal;
    }

    [Fact]
    public void An_energy_swords_rush_ends_with_a_cut_at_it()
    {
        var field = new Field();
        field.Battle.Give(field.Player, Const.EnergySwordId);
        field.Battle.Place(field.Player, field.Origin + Vector3.UnitY * 0.1f);
        field.Battle.Run(2);
        var pig = EntityManager.SpawnAnimal(Pig, field.At(0, 4))!;
        field.Battle.Run(0.1);
        field.Player.Actor.m_WeaponsManger!.OnEnergyBurst(time: 100);
        field.Battle.Run(1);
        // The pig stands 4 m ahead: less than 2 m would be no rush, more than 4 would have carried
        // him past it.
        Assert.InRange(field.Player.Transform.Position.Z - field.Origin.Z, 2, 4);
        Assert.True(pig.CurrentHealth < pig.MaxHealth);
    }
}
