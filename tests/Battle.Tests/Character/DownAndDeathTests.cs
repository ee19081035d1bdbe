/*
 * Checks how a character is downed, bleeds, is rescued or dies, and who gets credit for it. Every
 * test starts from an Arena in which Red has just downed Blue with a head hit, so another Fell on
 * Blue kills him. Commands go through Send as a client would give them, and Run lets bleeding and
 * rescue timers pass. Results are read as a pair of main and sub state together with the counters
 * in CharDataOwner. A team with nobody left standing dies at once, so tests that need a downed
 * character keep a teammate of his on his feet.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.View;
using static Tavrin.Battle.Tests.Characters.Arena;

namespace Tavrin.Battle.Tests.Characters;

/// <summary>A first downing gives 100 health, bleeds 2 a second, and takes 5 s to rescue, for 30 health.</summary>
public sealed class DownAndDeathTests
{
    static readonly (EStateType, ESubStateType) Standing = (EStateType.Alive, ESubStateType.Normal);
    static readonly (EStateType, ESubStateType) Down = (EStateType.FallDown, ESubStateType.Weak);
    static readonly (EStateType, ESubStateType) Dead = (EStateType.Died, ESubStateType.SurvivalDead);

    readonly Arena arena = new();

    /// <summary>
    /// xUnit builds a new instance for each test case, so Red's single down and Blue's bleeding
    /// begin afresh each time. Expected counters include this first down.
    /// </summary>
    public DownAndDeathTests() => Fell(Blue, by: Red, DamagePart.Head);

    CharacterNetCore Red => arena.Red;

    CharacterNetCore Blue => arena.Blue;

    CharacterNetCore Blue2 => arena.Blue2;

    [Fact]
    public void Who_bleeds_out_is_his_downers_kill()
    {
        Assert.Equal((Down, 1, 0), (StateOf(Blue), Red.CharDataOwner.DownNum, Red.CharDataOwner.KillNum));
        Assert.Equal([(Red.NetId, Blue.NetId, KillDieType.HEAD_DOWN)], arena.Feed.Select(line => (line.attackNetID, line.hitNetID, line.dieType)));
        // Three full seconds have passed at 2 health each: 100 - 6 = 94.
        arena.Battle.Run(3.5);
        Assert.Equal(94, Blue.CharDataOwner.currentHealth);

        // Red moves away before Blue dies, so the expected distance of 15 must have been kept from
        // the downing and not measured at the death.
        arena.Battle.Place(Red, Center + new Vector3(0, 0, -40));
        // With 3 health left, two more ticks of 2 are enough to end him.
        Blue.CharDataOwner.SetCurrentHealth(3);
        arena.Battle.Run(2);
        Assert.Equal((Dead, Red.NetId, 1), (StateOf(Blue), Blue.CharDataOwner.killerId, Blue.CharDataOwner.DiedCount));
        Assert.Equal((1, 15), (Red.CharDataOwner.headKillNum, Red.CharDataOwner.EliminateDistance));
    }

    [Fact]
    public void A_teammate_who_finishes_him_gets_the_assist()
    {
        // The kill stays with Red, who downed him, and even counts as a head kill, though the
        // finishing hit is Red2's.
        Fell(Blue, by: arena.Red2);
        Assert.Equal((1, 0), (Red.CharDataOwner.headKillNum, Red.CharDataOwner.AssistNum));
        Assert.Equal((0, 1), (arena.Red2.CharDataOwner.KillNum, arena.Red2.CharDataOwner.AssistNum));
    }

    [Theory, InlineData(eActorState.Weak, ESubStateType.Rescue), InlineData(eActorState.Swimming, ESubStateType.Normal)]
    public void A_mate_is_helped_up_only_on_land(eActorState pose, ESubStateType helper)
    {
        Fell(arena.Red2, by: Blue);
        // The pose is written straight to the animator, which puts the downed mate in the water or
        // on land without moving him.
        arena.Red2.Actor.m_Animator!.SetInt(AnimHelper.poseStateAnimHashId, (int)pose);
        Send(Red, "Cmd_Rescue", arena.Red2.NetId);
        Assert.Equal(helper, Red.StateComp.CurSubStateType);
    }

    [Fact]
    public void Whom_a_mate_blows_up_is_nobodys_kill()
    {
        // The first blast downs Red2 and the second kills him. Red is recorded as the killer, but
        // his DownNum stays at the 1 he got for Blue in the constructor.
        for (var blast = 0; blast < 2; blast++)
            arena.Red2.CharDataOwner.TakeDamageByOther(500, BattleDamageType.GrenadeDamege, Red.NetId, Frag, DamagePart.Body);
        Assert.Equal((Dead, Red.NetId), (StateOf(arena.Red2), arena.Red2.CharDataOwner.killerId));
        Assert.Equal((1, 0), (Red.CharDataOwner.DownNum, Red.CharDataOwner.KillNum));
    }

    /// <summary>
    /// In the last case the hits are 70 s and 35 s old when Blue2 falls, so the newer hit earns the
    /// assist. Blue bleeds out after about 50 s, which leaves Blue2 the last of his team in every
    /// case, and a single Fell kills him.
    /// </summary>
    [Theory, InlineData(1, 58, 1), InlineData(1, 64, 0), InlineData(2, 35, 1)]
    public void An_assist_needs_a_hit_within_the_last_minute_of_the_same_life(int hits, int secondsAfterEach, int assists)
    {
        for (var hit = 0; hit < hits; hit++)
        {
            Blue2.SyncNetComp.TakeDamage(Blue2.Transform.Position, DamagePart.Body, arena.Red2.NetId, Rifle, 1);
            arena.Battle.Run(secondsAfterEach);
        }
        Fell(Blue2, by: Red);
        Assert.Equal(assists, arena.Red2.CharDataOwner.AssistNum);
        // Death empties the record of who hurt him, so that hits from one life cannot earn an
        // assist in the next.
        Assert.DoesNotContain(new[] { Red, arena.Red2 }, enemy => Blue2.CharDataOwner.CheckPlayerInHateDic(enemy.NetId));
    }

    [Fact]
    public void Who_has_only_a_mate_whose_client_is_gone_dies_at_once_and_the_mate_lives_on()
    {
        arena.Battle.GuestOf(arena.Red2).Disconnect();
        // The server needs a moment to notice the lost client before Red falls. Otherwise Red2
        // could still count as somebody able to help.
        arena.Battle.Run(0.5);
        Fell(Red, by: Blue2);
        Assert.Equal((Dead, EStateType.Alive), (StateOf(Red), arena.Red2.StateComp.CurStateType));
    }

    [Fact]
    public void Who_was_downed_while_his_line_was_lost_comes_back_unarmed_and_can_be_rescued()
    {
        arena.Arm(Red, Rifle);
        var guest = arena.Battle.GuestOf(Red);
        guest.Disconnect();
        Fell(Red, by: Blue2);
        // Joining with the old guest's session and the same name gives him back the character that
        // was downed in his absence.
        Assert.Equal(ServerErrorCode.OK, new Guest(guest.Session).Join("red", "reds"));
        arena.Battle.Run(0.2);
        Assert.Equal((Down, null), (StateOf(Red), Red.ItemNetComp.GetActiveWeapon()));

        arena.Battle.Place(arena.Red2, Red.Transform.Position + Vector3.UnitX);
        Send(arena.Red2, "Cmd_Rescue", Red.NetId);
        // Slightly more than the 5 s that a rescue takes.
        arena.Battle.Run(5.2);
        Assert.Equal((Standing, 30), (StateOf(Red), Red.CharDataOwner.currentHealth));
    }

    [Fact]
    public void With_the_last_one_standing_the_team_dies_each_for_his_own_downer()
    {
        // Blue2 was the last one standing, so Blue, still bleeding, dies with him. Each death is
        // credited to whoever downed that player, not to the one who felled the last.
        Fell(Blue2, by: arena.Red2);
        Assert.Equal((Dead, Dead), (StateOf(Blue), StateOf(Blue2)));
        Assert.Equal((Red.NetId, arena.Red2.NetId), (Blue.CharDataOwner.killerId, Blue2.CharDataOwner.killerId));
        Assert.Equal((1, 1), (Red.CharDataOwner.KillNum, arena.Red2.CharDataOwner.normalKillNum));

        // Death is final: a direct change back to Alive is refused.
        Blue.StateComp.ChangeCharState(EStateType.Alive);
        Assert.Equal(Dead, StateOf(Blue));
    }

    [Fact]
    public void A_rescue_stops_the_bleeding_and_a_late_cancel_does_not_undo_it()
    {
        var other = arena.Battle.AddPlayer("blue3", "blues");
        arena.Battle.Place(other, Blue2.Transform.Position + Vector3.UnitX);
        Fell(other, by: Red);
        arena.ArmUnloaded(Blue2, Rifle, RifleAmmo, 60);
        // The rescue has to start out of a running reload, so the reload is begun first and given
        // 0.2 s.
        Send(Blue2, "Cmd_ManualReload");
        arena.Battle.Run(0.2);
        var spoken = new List<(uint, AudioTriggerType)>();
        EventCenter.register(Events.CLIENT_AUDIO_TRIGGER_EVENT, (who, what) => spoken.Add((who, what)));
        Send(Blue2, "Cmd_Rescue", Blue.NetId);
        arena.Battle.Run(2);
        // A second rescue asked for during the first must not be taken up, so the other one stays
        // down.
        Send(Blue2, "Cmd_Rescue", other.NetId);
        Assert.Equal(Down, StateOf(other));
        // At 4.9 s the rescue is still running, and the health of 100 shows that no tick of
        // bleeding was taken meanwhile. The next 0.2 s carry it past 5 s.
        arena.Battle.Run(2.9);
        Assert.Equal(((EStateType.FallDown, ESubStateType.Rescued), 100), (StateOf(Blue), Blue.CharDataOwner.currentHealth));
        arena.Battle.Run(0.2);
        // The cancel arrives after the rescue is complete, so it must neither put Blue down again
        // nor take the credit from Blue2.
        Send(Blue2, "Cmd_CancelAction", AgentActionFactory.AgentState.Rescue);
        Assert.Equal((Standing, Standing), (StateOf(Blue), StateOf(Blue2)));
        Assert.Equal((30, 1), (Blue.CharDataOwner.currentHealth, Blue2.CharDataOwner.RescueVal));
        Assert.Equal([(Blue2.NetId, AudioTriggerType.SAVE_TEAM), (Blue.NetId, AudioTriggerType.BE_SAVE)], spoken);

        // Who is on his feet again needs no help.
        Send(Blue2, "Cmd_Rescue", Blue.NetId);
        Assert.Equal((Standing, Standing), (StateOf(Blue), StateOf(Blue2)));

        Fell(Blue, by: Red);
        arena.Battle.Run(1.5);
        // A second downing starts at 100 again but bleeds twice as fast: the one tick within 1.5 s
        // costs 4.
        Assert.Equal(96, Blue.CharDataOwner.currentHealth);
    }

    [Theory, InlineData("cancels"), InlineData("walks off"), InlineData("disconnects"), InlineData("goes down"), InlineData("does something else")]
    public void A_broken_off_rescue_leaves_him_bleeding_as_before(string rescuer)
    {
        arena.Battle.Run(1.5);
        Send(Blue2, "Cmd_Rescue", Blue.NetId);
        arena.Battle.Run(2);
        switch (rescuer)
        {
            case "cancels": Send(Blue2, "Cmd_CancelAction", AgentActionFactory.AgentState.Rescue); break;
            case "walks off": arena.Battle.Place(Blue2, Center + (Vector3.UnitX * 3)); break;
            case "disconnects": arena.Battle.GuestOf(Blue2).Disconnect(); break;
            // Weak puts Blue2 down directly. Blue is expected to be still down afterwards, not
            // dead with his team.
            case "goes down": Blue2.SyncNetComp.Weak(); break;
            default: Send(Blue2, "Cmd_ChargeState", true); break;
        }
        arena.Battle.Run(4.5);
        // One tick before the rescue leaves 98, the 2 s of rescue cost nothing, and four ticks in
        // the last 4.5 s take 8, which makes 90. WeakCount stays 1, because going back to bleeding
        // is no new downing.
        Assert.Equal((Down, 1, 90), (StateOf(Blue), Blue.CharData.WeakCount, Blue.CharDataOwner.currentHealth));
    }

    [Fact]
    public void Who_is_killed_while_being_rescued_stays_dead()
    {
        Send(Blue2, "Cmd_Rescue", Blue.NetId);
        Fell(Blue, by: Red);
        // Runs past the 5 s of a rescue, so one that had outlived the death would have raised him
        // by now.
        arena.Battle.Run(6);
        Assert.Equal((Dead, 0), (StateOf(Blue), Blue.CharDataOwner.currentHealth));
        Assert.Equal((Standing, 0), (StateOf(Blue2), Blue2.CharDataOwner.RescueVal));
    }

    [Fact]
    public void Neither_an_enemy_nor_he_himself_can_rescue_him_in_survival()
    {
        // Red stands right beside Blue, so distance cannot be the reason for the refusal.
        arena.Battle.Place(Red, Center - Vector3.UnitZ);
        Send(Red, "Cmd_Rescue", Blue.NetId);
        Send(Blue, "Cmd_Rescue", Blue.NetId);
        Send(Blue, "Cmd_RescueBySelf");
        Assert.Equal(Down, StateOf(Blue));
    }

    [Theory]
    [InlineData(EStateType.Alive, ESubStateType.Normal, true), InlineData(EStateType.FallDown, ESubStateType.Weak, false)]
    [InlineData(EStateType.Died, ESubStateType.SurvivalDead, false), InlineData(EStateType.Over, ESubStateType.None, false)]
    public void Only_who_stands_can_take_or_begin_anything(EStateType main, ESubStateType sub, bool can)
    {
        arena.ArmUnloaded(Blue2, Rifle, RifleAmmo, 20);
        var bandages = arena.Battle.Give(Blue2, Bandage, 2);
        (string Command, object?[] Arguments)[] deeds =
        [
            ("Cmd_PickupItem", [Lay(Blue2, Helmet).NetId]),
            ("Cmd_AutoPickupItem", [Lay(Blue2, Armor).NetId]),
            ("Cmd_BagSwitchWeapon", [CharEqpItemType.WeaponMain2, Lay(Blue2, SecondRifle).NetId, CharEqpItemType.None]),
            ("Cmd_DrawEnergySword", [Lay(Blue2, Const.EnergySwordId).NetId, 0f]),
            ("Cmd_UseItem", [bandages.NetId]),
            ("Cmd_Reload", [0f, false, ReloadAnimType.Single]),
            ("Cmd_ManualReload", []),
            ("Cmd_ChargeState", [true]),
            ("Cmd_DisplayAction", [Configs.Expression_Action.Keys.First()]),
            ("Cmd_Rescue", [Blue.NetId]),
        ];
        // The state changes only after weapons and items are in place, so that each command fails
        // or succeeds by the state alone.
        Blue2.StateComp.ChangeCharState(main, sub);

        // The filter itself carries out the deeds, one after another, while the assertion walks
        // the list. What remains are the deeds that had an effect: the whole list for someone
        // standing, none otherwise.
        Assert.Equal(can ? deeds : [], deeds.Where(deed =>
        {
            // A deed counts as done if it changed either the state or the number of equipped
            // items. Cancelling to Idle afterwards lets the next one start from rest.
            var before = (StateOf(Blue2), Blue2.CharData.eqpItemData.Count);
            Send(Blue2, deed.Command, deed.Arguments);
            var hasActed = before != (StateOf(Blue2), Blue2.CharData.eqpItemData.Count);
            Send(Blue2, "Cmd_CancelAction", AgentActionFactory.AgentState.Idle);
            return hasActed;
        }));
    }

    [Fact]
    public void A_guardian_is_hurt_less_only_while_he_rescues()
    {
        const int Guardian = 60121034;
        Blue2.Buffer.ServerDoAddBuffer(Guardian);
        var plain = Hurt();
        // The second round shows that the protection comes back with a new rescue and does not
        // pile up or linger after a cancel.
        for (var rescue = 0; rescue < 2; rescue++)
        {
            Send(Blue2, "Cmd_Rescue", Blue.NetId);
            arena.Battle.Run(0.5);
            // Hurt gives whole numbers, so 70 percent of the plain damage may be off by up to 1.
            Assert.Equal(plain * 0.7, Hurt(), tolerance: 1);
            Send(Blue2, "Cmd_CancelAction", AgentActionFactory.AgentState.Rescue);
            Assert.Equal(plain, Hurt());
        }

        int Hurt()
        {
            // Health is refilled before each hit, so every measurement starts from 100 and Blue2
            // does not go down from the sum of them.
            Blue2.CharDataOwner.SetCurrentHealth(100);
            Blue2.SyncNetComp.TakeDamage(Blue2.Transform.Position, DamagePart.Body, Red.NetId, Rifle, finalDamageRate: 1);
            return 100 - (int)Blue2.CharDataOwner.currentHealth;
        }
    }
}
