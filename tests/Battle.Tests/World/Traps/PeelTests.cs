/*
 * Tests the banana peel as a trap: who slips on it, what springs it and the ways in which it gets
 * armed. The flag beAllSet tells whether a peel is armed, and nearly every test turns on it. Lay
 * puts one down at a player's place and returns it, and StepTo moves someone and gives the trap
 * time to notice him. The other tests get their peels from the bag or by throwing one, or slip on
 * a dedicated server or as a bot, and so set up their own battle.
 */
using System.Numerics;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.World;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Battle.Tests.World;

public sealed class PeelTests
{
    const int Peel = 10403001;

    [Fact]
    public void It_spares_who_laid_it_until_he_has_left_and_then_takes_his_gun()
    {
        var field = new Field();
        var gun = field.Battle.Give(field.Player, Shooter.Rifle);
        var peel = Lay(field, field.Player);
        // He still stands on it after 0.3 seconds, so it is armed and spares him.
        Assert.True(peel.beAllSet);

        // Leaving ends the sparing. Without this step the return would prove nothing.
        StepTo(field, field.Player, 0, 3);
        field.Battle.Place(field.Player, field.At(0, 0));
        Assert.Contains(Ears.Starts(0.2), static start => start.Clip == "slip");
        Assert.Equal((false, TrapState.BananaPeel), (peel.beAllSet, field.Player.Actor.TrapState));
        // The lowest point starts at 0, the camera's normal height, and collects the deepest dip
        // during the slip, which has to be small but visible.
        var (view, lowest) = (field.Player.Actor.playerController!.m_FpCamera!.Transform, 0f);
        Playground.Watch(2, () => lowest = MathF.Min(lowest, view.LocalPosition.Y));
        Assert.InRange(lowest, -0.1f, -0.05f);
        // After the slip the peel is out of sight, he is free again, and his gun lies where it can
        // be picked up.
        Assert.Equal((false, TrapState.None, true), (peel.Identity.IsSeenByLocalClient, field.Player.Actor.TrapState, gun.CheckCanCollect()));
    }

    /// <summary>
    /// There is no local player here, so the trap has to work from the server's side alone. She is
    /// moved by her transform and not by Battle.Place.
    /// </summary>
    [Fact]
    public void On_a_dedicated_server_it_takes_whoever_steps_on_it_too()
    {
        _ = new DedicatedServer(new() { ["session"] = new("ann", "team") });
        using var guest = new RemoteGuest("ann", "session", "team");
        RemoteGuest.RunUntil([guest], () => guest.Character != null, "her");
        var ann = guest.Character!;
        ann.SyncNetComp.PlaceTrap(Peel, count: 1);
        var peel = Field.All<TrapBananaPeel>().Single(static trap => trap.beAllSet);
        // At 5 metres she leaves it and it stays armed; at 0 she is back on it and it goes off.
        foreach (var metres in (int[])[5, 0])
        {
            ann.Transform.Position = peel.Transform.Position + Vector3.UnitX * metres;
            GameWorld.RunFrames(10);
            Assert.Equal(metres > 0, peel.beAllSet);
        }
    }

    [Fact]
    public void A_bot_slips_drops_his_gun_and_goes_on_without_it()
    {
        var bots = new BotBattle().Begin();
        bots.Player.SyncNetComp.PlaceTrap(Peel, count: 1);
        var place = bots.Player.Transform.Position;
        // Moves the one who laid it well away, so that only the bot can spring it.
        bots.Battle.Place(bots.Player, place + Vector3.UnitX * 100);
        var bot = bots.PlaceRifleman(new Vector3(-100, 0, 10));
        // He must hold a gun first, or having none at the end would say nothing about the slip.
        TestBattle.RunUntil(() => bot.Actor.m_WeaponsManger?.GetActiveWeapon() != null, "his gun");

        bots.Battle.Place(bot, place);
        TestBattle.RunUntil(() => bot.Actor.TrapState == TrapState.BananaPeel, "him to slip", seconds: 1);
        bots.Battle.Run(0.3);
        Assert.True(bot.Actor.m_Animator!.IsInState("Move_SlipUp", layer: 4));
        bots.Battle.Run(2);
        Assert.Equal((TrapState.None, null), (bot.Actor.TrapState, bot.Actor.m_WeaponsManger!.GetActiveWeapon()));
        var fell = bot.Transform.Position;
        // A bot that stayed stuck after the slip would not get 3 metres away.
        TestBattle.RunUntil(() => Vector3.Distance(bot.Transform.Position, fell) > 3, "him to go on", seconds: 20);
    }

    [Fact]
    public void Who_crawls_crosses_it()
    {
        var field = new Field();
        // Laid by someone else, so it cannot be the sparing of its owner that keeps it armed.
        var peel = Lay(field, field.Other);
        field.Player.Actor.ChangePoseState(eActorState.Prone);
        field.Battle.Run(1);
        StepTo(field, field.Player, -20, -20);
        Assert.Equal((true, TrapState.None), (peel.beAllSet, field.Player.Actor.TrapState));
    }

    [Fact]
    public void A_bullet_springs_it_and_neither_a_blast_nor_a_blow_does()
    {
        var field = new Field();
        field.Battle.Give(field.Player, Shooter.Rifle);
        var peel = Lay(field, field.Player);
        // Stands 4 metres off, so that the bullet and not his step springs it.
        StepTo(field, field.Player, 0, -4);

        field.Kill(peel);
        field.Hit(peel, BattleDamageType.MeleeDamage, 1, Shooter.Bat);
        Assert.True(peel.beAllSet);
        field.Battle.Shoot(field.Player, Shooter.Rifle, at: peel.Transform.Position + Vector3.UnitY * 0.1f, range: 50);
        Assert.False(peel.beAllSet);
        // A sprung peel is also knocked away, more than 0.3 metres in 0.3 seconds.
        var place = peel.Transform.Position;
        field.Battle.Run(0.3);
        Assert.True(Vector3.Distance(place, peel.Transform.Position) > 0.3f, "It does not fly away.");
    }

    [Fact]
    public void Those_that_he_drops_from_his_bag_lie_armed()
    {
        var field = new Field();
        // The stack keeps this id while it shrinks, and the checks below use it to see when it is
        // gone.
        var peels = field.Battle.Give(field.Player, Peel, 3).NetId;
        TestBattle.Command(field.Player.SyncNetComp, "Cmd_SwitchGrenade", peels);
        // Of three he drops two, then asks for nine with one left. The second drop is cut to what
        // he has, so three lie there and the bag, the grenade slot and the item are empty or gone.
        foreach (var (dropped, lying) in ((int, int)[])[(2, 2), (9, 3)])
        {
            TestBattle.Command(field.Player.SyncNetComp, "Cmd_AbandonItem", peels, dropped);
            field.Battle.Run(0.3);
            Assert.Equal((lying, 3 - lying), (Field.All<Trap>().Count(static trap => trap.beAllSet), field.Player.CharDataOwner.BagCount(Peel)));
            Assert.Equal(lying < 3, field.Player.CharData.GetEqpDataOrin(CharEqpItemType.Grenade)?.NetID == peels);
            Assert.Equal(lying < 3, Item.Find<Item>(peels) != null);
        }
    }

    /// <summary>
    /// Only 0.3 seconds pass before the check, too few to fall from 10,000 metres, so it has to be
    /// put on the ground straight away.
    /// </summary>
    [Theory, InlineData(6), InlineData(10_000)]
    public void One_that_he_puts_down_in_the_air_or_on_his_way_through_a_portal_lies_on_the_ground(float height)
    {
        var field = new Field();
        field.Other.Transform.Position += Vector3.UnitY * height;
        Assert.Equal(0, Lay(field, field.Other).Transform.Position.Y, tolerance: 0.1f);
    }

    [Fact]
    public void Picking_it_up_disarms_it()
    {
        var field = new Field();
        var peel = Lay(field, field.Player);
        TestBattle.Command(field.Player.SyncNetComp, "Cmd_PickupItem", peel.NetId);
        // The trap and the item are the same object, so a peel that stayed armed would be carried
        // around live.
        Assert.Equal((false, (int)field.Player.NetId), (peel.beAllSet, peel.Get<Item>()!.ownerId));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_thrown_one_is_armed_on_the_ground_even_if_a_wall_stops_it_and_the_pool_gives_spent_ones_out_whole(bool isStopped)
    {
        // Has to come before the battle is made. With no bounce allowed and the wall 3 metres
        // ahead, the throw ends at the wall and the peel must still get down.
        if (isStopped) ConfigOverrides.Add($"Grenade.{Peel}.HitMaxCount=0");
        var shooter = new Shooter($"Weapon.{Shooter.Pistol}.Damage=4");
        if (isStopped) Shooter.AddWall(new(0, 3, 3), new(20, 6, 0.2f));
        shooter.Battle.Give(shooter.Player, Shooter.Pistol);
        shooter.TakeGrenade(Peel, count: 1);
        shooter.Weapons.EnterGrenade();
        shooter.Battle.Run(0.6);
        shooter.Weapons.ThrowGrenade();
        TestBattle.RunUntil(() => Field.All<Trap>().Exists(static trap => trap.beAllSet), "the peel to be armed", seconds: 8);
        var ground = shooter.Position.Y;

        // Runs one round more than there are traps, with one armed in each, so at least one of
        // them must be used twice. The count is read anew each time in case the pool has grown.
        for (var round = 0; round <= Field.All<Trap>().Count; round++)
        {
            // Also fails if a spent peel from an earlier round is still armed.
            var peel = Field.All<Trap>().Single(static trap => trap.beAllSet);
            Assert.Equal(ground, peel.Transform.Position.Y, tolerance: 0.3f);
            shooter.Battle.Place(shooter.Player, peel.Transform.Position - Vector3.UnitZ * 5);
            shooter.Battle.Run(0.2);
            // A reused peel must be back at its full size.
            Assert.Equal(3, peel.Get<Item>()!.ClientBehaviour!.showObj!.Transform.WorldScale.X, tolerance: 0.3);
            // It takes three such bullets.
            shooter.Battle.Shoot(shooter.Player, Shooter.Pistol, at: peel.Transform.Position + Vector3.UnitY * 0.1f, range: 50);
            // One bullet leaves a whole peel armed. Had a reused one kept its old damage, it would
            // give way by its third round.
            Assert.True(peel.beAllSet);
            shooter.Battle.Place(shooter.Player, peel.Transform.Position);
            // Long enough for the slip to end before he lays the next one.
            shooter.Battle.Run(2);
            Assert.False(peel.beAllSet);
            shooter.Player.SyncNetComp.PlaceTrap(Peel, count: 1);
            shooter.Battle.Run(0.5);
        }
    }

    /// <summary>
    /// Single fails unless exactly one peel is armed, so this is only for tests that have one at a
    /// time.
    /// </summary>
    static TrapBananaPeel Lay(Field field, CharacterNetCore who)
    {
        who.SyncNetComp.PlaceTrap(Peel, count: 1);
        field.Battle.Run(0.3);
        return Field.All<TrapBananaPeel>().Single(static trap => trap.beAllSet);
    }

    /// <summary>
    /// The coordinates are relative to the field. The short run is needed because the trap reacts
    /// only as time passes.
    /// </summary>
    static void StepTo(Field field, CharacterNetCore who, float x, float z)
    {
        field.Battle.Place(who, field.At(x, z));
        field.Battle.Run(0.2);
    }
}
