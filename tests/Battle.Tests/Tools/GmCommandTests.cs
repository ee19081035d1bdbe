/*
 * Sends tester commands to the server the way a client would and compares the state of the battle
 * before and after. The constructor adds a tester and a stranger to a survival battle with four
 * bots, begins it, halts the bots and turns the command switch on. Send looks up a command by name
 * and sends it as the tester, while Describe condenses the state into four values. Other tests
 * call the component of the local player directly.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Tools;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

/// <summary>Who may command, and the finer points. The drive gm.lua shows each command's effect.</summary>
public sealed class GmCommandTests
{
    readonly TestBattle battle = TestBattle.Survival(bots: 4);
    readonly CharacterNetCore tester, stranger;
    readonly GMPlayerInteraction gm;

    public GmCommandTests()
    {
        tester = battle.AddPlayer("tester");
        stranger = battle.AddPlayer("stranger");
        gm = tester.Get<GMPlayerInteraction>()!;
        battle.Begin();
        // The bot manager is stopped so that it does not alter the counts in Describe between two
        // readings.
        Bots.Enabled = false;
        ServerConst.Settings.enableGM = true;
    }

    static SurvivalAIManager Bots => (SurvivalAIManager)BattleHelper.GetNetManager<AIManager>()!;

    static PoisonCircle Circle => BattleHelper.GetNetManager<PoisonCircle>()!;

    [Theory, InlineData(false, true, false), InlineData(true, false, false), InlineData(true, true, true)]
    public void Commands_count_only_with_the_switch_on_and_from_the_owner(bool isOn, bool isOwner, bool count)
    {
        ServerConst.Settings.enableGM = isOn;
        var before = Describe();
        var place = tester.Transform.Position + Vector3.UnitX * 20;
        // Whatever commands the component has are sent, with arguments made up from their
        // parameter types. At least one must show in Describe if commands count, and none may if
        // the switch is off or the sender is not the owner.
        foreach (var command in WireCommand.AllOf(gm))
            battle.GuestOf(isOwner ? tester : stranger).SendCommand(gm, command, [.. command.Parameters.Select(Argument)]);
        Assert.Equal(count, before != Describe());

        // Types other than Vector3 and int get their default value. A parameter type without a
        // parameterless constructor, such as string, would make this throw and needs a case of its
        // own.
        object Argument(Type type) => type == typeof(Vector3) ? place : type == typeof(int) ? 1 : Activator.CreateInstance(type)!;
    }

    [Fact]
    public void Arguments_that_name_nothing_change_nothing()
    {
        var before = Describe();
        Send("CmdAddMonster", 99, Vector3.One);
        Send("CmdAddBox", (BoxLevel)9, Vector3.One);
        Send("CmdBombDrum", new Vector3(float.NaN));
        Send("CmdGenerateAI", 0f, 1f, 0f, 0f, 0f, 99, 100);
        Assert.Equal(before, Describe());
    }

    [Fact]
    public void Only_a_dragon_that_is_out_and_alive_leaves_a_chest()
    {
        var dragon = BattleHelper.GetNetManager<BombingAreaManager>()!.bombDragon!;
        Assert.Equal(0, ChestsOfKill());
        Send("CmdRefreshBombArea");
        TestBattle.RunUntil(() => dragon.isReadyBomb, "the dragon to be out");
        dragon.Transform.Position = tester.Transform.Position + Vector3.UnitY * 30;
        // The elements are evaluated from left to right: the first kill leaves one chest, and the
        // second finds the dragon already dead and leaves none.
        Assert.Equal([1, 0], [ChestsOfKill(), ChestsOfKill()]);

        int ChestsOfKill()
        {
            var before = Scenes.FindComponents<SceneBox>().Count;
            Send("CmdKillDragon");
            return Scenes.FindComponents<SceneBox>().Count - before;
        }
    }

    [Fact]
    public void The_clients_hook_switches_the_poison_off_and_on_again()
    {
        foreach (var isOff in (bool[])[true, false])
        {
            Handler.Handle(HandlerEvent.SwithPoisonCircle);
            GameWorld.RunFrames(2);
            Assert.Equal(isOff, Circle.CloseDamge);
        }
    }

    [Fact]
    public void A_bot_without_a_spawn_point_comes_to_the_sender_with_the_health_asked_for()
    {
        battle.Place(tester, new Vector3(-300, 0, -300));
        // The bot that the command will take is the last of the spared ones, so it must be fetched
        // before the command is sent.
        var bot = Bots.DataManager.GetSparedAI(Bots.DataManager.SparedAICount - 1)!.Get<CharacterNetCore>()!;
        Send("CmdGenerateAI", 1f, 2f, 0f, 360f, 0f, 3, 250);
        Assert.Equal((tester.Transform.Position, tester.PlayedBy, 3), (bot.Transform.Position, bot.SimulatedBy, bot.CharData.level));
        // Current and maximum health are checked in both sets of character data, since setting
        // only one of them would leave the two disagreeing.
        Assert.Equal([250, 250, 250, 250], [bot.CharData.currentHealth, bot.CharData.maxHealth, bot.CharDataOwner.currentHealth, bot.CharDataOwner.maxHealth]);
    }

    /// <summary>
    /// The second request comes at 1 second and is due at 3. At 2.9 he must still be in place,
    /// which fails if the first one, due at 2, was not cancelled; at 3.1 he must be gone.
    /// </summary>
    [Fact]
    public void A_teleport_takes_two_seconds_and_a_second_one_replaces_it()
    {
        var start = tester.Transform.Position;
        Send("CmdSkillTransfer");
        battle.Run(1);
        Send("CmdSkillTransfer");
        battle.Run(1.9);
        Assert.Equal(start, tester.Transform.Position);
        battle.Run(0.2);
        Assert.NotEqual(start, tester.Transform.Position);
    }

    [Fact]
    public void A_teleport_ends_with_the_battle()
    {
        GMPlayerInteraction.Local!.CmdSkillTransfer();
        TestBattle.RunUntil(() => LuaManager.getViewObj("TransferSkillView") != null, "him to be on his way");
        battle.Leave();
        // Three seconds outlast the two that a teleport takes, so one left running would come due
        // after the battle is gone and log its error here.
        battle.Run(3);
        Assert.Empty(GameWorld.TakeErrors());
    }

    [Fact]
    public void A_click_marks_where_to_bomb_only_for_the_own_player_of_a_tester()
    {
        var own = GMPlayerInteraction.Local!;
        Input.FeedLook(new Vector2(0, -100));
        battle.Run(0.5);
        Click();
        // With the switch off, the click leaves the mark at the player's own position. After it is
        // turned on, his mark moves, while that of the other player's component stays put.
        Assert.Equal(battle.Player.Transform.Position, own.bombPoint!.Transform.Position);

        GameMain.instance.pcGmSwitch = true;
        Click();
        Assert.Equal(tester.Transform.Position, gm.bombPoint!.Transform.Position);
        var mark = own.bombPoint.Transform.Position;
        Assert.NotEqual(battle.Player.Transform.Position, mark);

        // The player stands 50 metres from the mark and the stranger 1 metre, so the stranger
        // losing more health shows that the bomb fell at the mark and not at the player.
        battle.Place(battle.Player, mark + Vector3.UnitX * 50);
        battle.Place(stranger, mark + Vector3.UnitX);
        own.Bomb();
        GameWorld.RunFrames(3);
        Assert.True(stranger.CharDataOwner.currentHealth < battle.Player.CharDataOwner.currentHealth);

        static void Click()
        {
            HudRig.Touch(Pointer.Mouse, Screen.Size / 2);
            HudRig.Touch(Pointer.Mouse, Screen.Size / 2, isDown: false);
        }
    }

    /// <summary>
    /// Serves as a fingerprint of the battle. A command whose effect lies outside these four values
    /// goes unnoticed by the tests that compare it.
    /// </summary>
    static (int, int, bool, bool) Describe() =>
        (NetworkServer.Objects.Count(), Bots.DataManager.SparedAICount, Circle.CloseDamge, ConfigsHelper.Instance.CanAIDamagePlayer);

    /// <summary>
    /// Single throws if no command or more than one has the name, so a renamed command fails loudly
    /// instead of being skipped.
    /// </summary>
    void Send(string name, params object?[] arguments) =>
        battle.GuestOf(tester).SendCommand(gm, WireCommand.AllOf(gm).Single(command => command.Name == name), arguments);
}
