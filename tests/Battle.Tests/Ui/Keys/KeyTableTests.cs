/*
 * Drives a HUD by simulated key presses in a test battle and compares what each key does with text
 * tables, one row per key and one column per state of the player. Each table test sets up a battle
 * through Begin or Join, then hands Check a table and a list of states. Check calls Reset, enters
 * the state, presses the keys through KeyTrial and gathers the cells that differ. The states share
 * one battle and run in column order, so some lean on what an earlier column left behind, such as
 * a sword or a fallen player.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Battle.Tests.Items;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.Skills;
using Tavrin.Ui;
using Tavrin.World;
using static Tavrin.Battle.Tests.HudRig;

namespace Tavrin.Battle.Tests;

/// <summary>What each key does in each state of the player.</summary>
public sealed partial class KeyTableTests
{
    /// <summary>
    /// Egg is the mount id for the "egg" state. Wounded is the health Check sets before each key,
    /// so that one trial's gain or loss does not carry into the next.
    /// </summary>
    const int Egg = 40404001, Wounded = 40;

    /// <summary>The rows of the tables. F comes last, since it leads from the airship.</summary>
    static readonly (string Name, EKey[] Keys)[] keys =
    [
        ("W", [EKey.W]), ("S", [EKey.S]), ("A", [EKey.A]), ("D", [EKey.D]), ("Shift+W", [EKey.LeftShift, EKey.W]), ("=", [EKey.Equal]),
        ("Space", [EKey.Space]), ("C", [EKey.C]), ("Z", [EKey.Z]), ("E", [EKey.E]),
        ("left", [EKey.MouseLeft]), ("right", [EKey.MouseRight]), ("R", [EKey.R]), ("B", [EKey.B]),
        ("1", [EKey.D1]), ("2", [EKey.D2]), ("3", [EKey.D3]), ("wheel", []), ("X", [EKey.X]), ("G", [EKey.G]), ("H", [EKey.H]), ("5", [EKey.D5]), ("Q", [EKey.Q]),
        ("middle", [EKey.MouseMiddle]), ("T", [EKey.T]), ("Enter", [EKey.Enter]), ("V", [EKey.V]), ("J", [EKey.J]), (KeyTrial.Dance, [EKey.D1]), ("U", [EKey.U]), ("6+Y+N", [EKey.D6, EKey.Y, EKey.N]),
        ("Tab", [EKey.Tab]), ("M", [EKey.M]), ("Alt", [EKey.LeftAlt]), ("`", [EKey.Grave]), ("Escape", [EKey.Escape]), ("F", [EKey.F]),
    ];

    /// <summary>
    /// Join fills these three, so nothing that uses them may run before it.
    /// </summary>
    HudRig hud = null!;
    CharacterNetCore mate = null!, enemy = null!;
    SceneObject? scenery;
    string built = "";

    TestBattle Battle => hud.Battle;
    CharacterNetCore Me => hud.Player;
    CharacterActor Actor => hud.Actor;
    /// <summary>
    /// Null when no weapon is active, which counts as unequal to any item id in Take.
    /// </summary>
    int? Held => Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId;

    [Fact]
    public void Every_binding_has_a_row()
    {
        var tried = keys.SelectMany(static row => row.Keys).ToHashSet();
        // This form of Contains passes when at least one key of the binding is in the set, so a
        // binding with two keys needs only one of them in the table. A binding with no key fails.
        Assert.All(BindingTable.Rows.ToArray(), row => Assert.Contains(row.Keys, tried.Contains));
    }

    /// <summary>
    /// Reset does not clear scenery. The wall stands until the puddle replaces it, and the lake
    /// stays to the end, so states that need open ground come before them. "landed" removes its own
    /// ceiling, and therefore builds it afresh on each entry.
    /// </summary>
    [Fact]
    public void On_foot()
    {
        Begin();
        Check(OnFoot, [
            new("stands", static () => { }),
            new("crouches", static () => Tap(EKey.C, 0.4)),
            new("lies", static () => Tap(EKey.Z, 0.4)),
            new("runs", static () => Tap(EKey.Equal, 0.2)),
            new("jumps", () => { TestBattle.RunUntil(() => Actor.IsGrounded, "the end of the last jump"); Tap(EKey.Space); }) { Passes = true },
            new("falls", () => Put(height: 60)) { Passes = true },
            new("landed", () =>
            {
                // Under a low ceiling the second jump ends before its somersault.
                Build("ceiling", static () => Playground.Box(new(0, 2.3f, 0), new(4, 0.2f, 4)));
                Tap(EKey.Space, 0.13);
                Tap(EKey.Space, 0.6);
                Build("", null);
            }),
            new("wall", () => { Build("wall", static () => Playground.Box(new(0, 1, 0.7f), new(4, 3, 0.2f))); Battle.Run(0.5); }),
            new("wades", () => { Build("puddle", static () => Playground.Flood(0.7f)); Battle.Run(0.5); }),
            new("swims", () => { Build("lake", static () => Playground.Flood(3)); Battle.Run(1.5); }),
        ]);
    }

    /// <summary>
    /// The mouse button that "aims" holds down is let go by the next Reset, not by the state
    /// itself.
    /// </summary>
    [Fact]
    public void While_he_is_busy()
    {
        Begin();
        Check(Busy, [
            new("aims", () => { Hold(EKey.MouseRight); Battle.Run(0.2); }),
            new("reloads", static () => Tap(EKey.R, 0.2)) { Passes = true },
            new("heals", static () => Tap(EKey.H, 0.8)) { Passes = true },
            new("dances", () => { EventCenter.fire(Events.MSG_MOTION_SHOW, Configs.Expression_Action.Keys.First()); Battle.Run(0.5); }) { Passes = true },
            new("portal", static () => Tap(EKey.Q, 0.3)) { Passes = true },
            new("bare", static () => Tap(EKey.X, 1)),
        ]);
    }

    /// <summary>
    /// "charges" takes the sword without giving it, so it must come after "sword", whose GiveSword
    /// puts it in the melee slot.
    /// </summary>
    [Fact]
    public void With_something_else_in_hand()
    {
        Begin();
        Check(InHand, [
            new("bat", () => Take(EKey.G, Goods.Bat)),
            new("smoke", TakeSmoke),
            new("primes", () => { TakeSmoke(); Hold(EKey.MouseLeft); Battle.Run(0.3); }) { Passes = true },
            new("draws", () => { Take(EKey.D2, Const.BowId); Hold(EKey.MouseLeft); Battle.Run(0.3); }) { Passes = true },
            new("sword", () => { GiveSword(); Take(EKey.G, Const.EnergySwordId); }),
            new("charges", () => { Take(EKey.G, Const.EnergySwordId); Hold(EKey.MouseLeft); Battle.Run(1); }) { Passes = true },
        ]);
    }

    /// <summary>
    /// "victory" has to stay last: once HasWon is set, Reset returns early and no longer restores
    /// the player. The same flag keeps the script from being run again on a second entry.
    /// </summary>
    [Fact]
    public void Under_a_screen()
    {
        Begin();
        Check(Screens, [
            new("bag", static () => Tap(EKey.I, 0.2)),
            new("map", static () => Tap(EKey.M, 0.2)),
            new("emotes", static () => Tap(EKey.J, 0.2)),
            new("chat", static () => Tap(EKey.Enter, 0.2)),
            new("menu", static () => Tap(EKey.Escape, 0.2)),
            new("pointer", static () => Tap(EKey.Grave, 0.2)),
            new("egg", () => { Me.Get<MountInteraction>()!.Mount(Egg); Battle.Run(2.5); }),
            new("victory", () => { if (!Actor.playerController!.HasWon) HomeRig.Script("ViewHelper.showView(ViewType.VictoryView)"); Battle.Run(3); }),
        ]);
    }

    /// <summary>
    /// The order matters. "down" raises the mate whom "helps" left fallen, so that he can send the
    /// rescue in "helped", and "helped" relies on the player still being down. Reset leaves a
    /// fallen or dead player as he is, so "dead" ends the list.
    /// </summary>
    [Fact]
    public void With_his_mates()
    {
        Begin();
        Check(Mates, [
            new("helps", () =>
            {
                Battle.Place(mate, Me.Transform.Position + Vector3.UnitX * 0.5f);
                if (mate.StateComp.CurStateType == EStateType.Alive) Arena.Fell(mate, enemy);
                Battle.Run(0.3);
                Tap(EKey.F, 0.5);
            }) { Passes = true },
            new("down", () =>
            {
                // Both checks make the entry repeatable: a mate already up and a player already
                // down are left alone.
                if (mate.StateComp.CurStateType == EStateType.FallDown) mate.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
                if (Me.StateComp.CurStateType == EStateType.Alive) Arena.Fell(Me, enemy);
                Battle.Run(0.5);
            }),
            new("helped", () =>
            {
                Battle.Place(mate, Me.Transform.Position + Vector3.UnitX);
                if (Me.StateComp.CurSubStateType != ESubStateType.Rescued) Arena.Send(mate, "Cmd_Rescue", Me.NetId);
                Battle.Run(0.5);
            }),
            new("dead", () =>
            {
                if (Me.StateComp.CurStateType == EStateType.Died) return;
                Me.StateComp.ChangeCharState(EStateType.Died, ESubStateType.SurvivalDead);
                Battle.Run(6);
            }),
        ]);
    }

    /// <summary>
    /// This one has its own battle and no Playground, so it calls Join without Begin. Only the
    /// height changes in "glides", and since that state passes, each key there starts from 2000
    /// again.
    /// </summary>
    [Fact]
    public void Before_he_lands()
    {
        ConfigOverrides.Add("BattleModel.1001.PreBattleTime=100");
        // The ship is slow, and the wings open late.
        ConfigOverrides.Add("BattleConfig.35.Para=300|8|90|290|110");
        var battle = TestBattle.SurvivalByAirship(teamSize: 4);
        Join(battle);
        Check(Flight, [
            new("deck", static () => { }),
            new("aboard", () => battle.FlyUntil(ParachutingState.CanJumpPoint).Run(0.5)),
            new("glides", () => { battle.Place(Me, Me.Transform.Position with { Y = 2000 }); battle.Run(0.2); }) { Passes = true },
        ]);
    }

    void Begin()
    {
        // He opens the portal for as long as his keys are tried.
        ConfigOverrides.Add("ActiveSkill.3002.TimeStage1=5000");
        ConfigOverrides.Add($"Weapon.{Skylark}.SpecialReloadTime=4");
        ConfigOverrides.Add($"Weapon.{Const.BowId}.Damage=1");
        ConfigOverrides.Add("Fall_Rescue.1.RescueTime=100");
        var battle = TestBattle.Survival(teamSize: 4, backend: SkillField.Giving(SkillField.Portal));
        Join(battle);
        _ = new Playground(battle.Begin(), framesASecond: 30);
        // The circle's damage and the bombing are switched off so that a change in the player's
        // state comes from the key under trial.
        BattleHelper.GetNetManager<PoisonCircle>()!.CloseDamge = true;
        BattleHelper.GetNetManager<BombingAreaManager>()!.Enabled = false;
        battle.Place(enemy, Playground.InWorld(new(15, 0.02f, 10)));
        battle.Place(mate, Playground.InWorld(new(-15, 0.02f, 10)));
        foreach (var id in new[] { Goods.ExpeditionPack, Skylark, Const.BowId, Goods.Raven, Goods.Bat }) battle.Give(Me, id);
        foreach (var (id, count) in new[] { (RifleAmmo, 60u), (Bandage, 5u), (Soda, 2u), (KeyTrial.Smoke, 6u) }) battle.Give(Me, id, count);
        battle.Run(2);
    }

    /// <summary>
    /// The mate and the friend are added with the player's id, the enemy without it. Automatic
    /// pickup is off so that the ammunition PressUse lays down waits for the F key.
    /// </summary>
    void Join(TestBattle battle)
    {
        mate = battle.AddPlayer("mate", TestBattle.PlayerId);
        battle.AddPlayer("friend", TestBattle.PlayerId);
        enemy = battle.AddPlayer("enemy");
        hud = new HudRig(battle);
        Time.FrameCap = 30;
        GameSettings.Instance.PickupSetting.AutoPickupOn = false;
    }

    /// <summary>
    /// Does nothing if the item is already in hand. Otherwise it taps up to three times, a second
    /// each, because one key may step through several items. It gives up silently after the third.
    /// </summary>
    void Take(EKey key, int itemId)
    {
        for (var i = 0; i < 3 && Held != itemId; i++) Tap(key, 1);
    }

    void TakeSmoke()
    {
        for (var i = 0; i < 3 && Actor.m_WeaponsManger!.ActiveGrenade == null; i++) Tap(EKey.G, 1);
    }

    /// <summary>
    /// Lays a sword at his feet and asks for it by its net id, as a client would. The slot check at
    /// the top keeps later entries from laying another. ChooseMelee then selects it in the quick
    /// item box, from which G takes it.
    /// </summary>
    void GiveSword()
    {
        if (Me.In(CharEqpItemType.MeleeWeapon) == Const.EnergySwordId) return;
        var sword = Goods.Lay(Const.EnergySwordId, Me.Transform.Position);
        Arena.Send(Me, "Cmd_BagSwitchWeapon", CharEqpItemType.MeleeWeapon, sword.NetId, CharEqpItemType.None);
        Battle.Run(1);
        ChooseMelee();
    }

    void ChooseMelee()
    {
        // Relies on the melee weapon being the last entry of the list. With an empty list the
        // pattern does not match and the selection stays as it was.
        if (BagModel.Instance.GetBagGrenadeInfoList() is [.., var melee]) hud.Panel<CtrlUI_QuickItemBox>().SelectGrenadeItem(melee);
    }

    /// <summary>Takes the place of what was built before.</summary>
    void Build(string name, Func<SceneObject>? make)
    {
        // The name alone decides: a state entered again under the same name keeps its scenery. An
        // empty name with a null maker just clears the ground.
        if (built == name) return;
        if (scenery.IsAlive()) scenery.Destroy();
        (built, scenery) = (name, make?.Invoke());
    }

    /// <summary>
    /// Height is measured in the playground's own coordinates, above the point around which the
    /// scenery is built.
    /// </summary>
    void Put(float height)
    {
        Battle.Place(Me, Playground.InWorld(new(0, height, 0)));
        Battle.Run(0.2);
    }

    void EndAction()
    {
        // Tries X first and the left button only if he is still not idle, and presses nothing when
        // he already is.
        for (var i = 0; i < 2 && Actor.AgentState != AgentActionFactory.AgentState.Idle; i++) Tap(i == 0 ? EKey.X : EKey.MouseLeft, 0.2);
    }

    /// <summary>He stands with his rifle again, as he would do it himself.</summary>
    void Reset()
    {
        // Done before the keys are released, because letting go of the left button while he holds
        // a grenade or a drawn bow could finish the action instead of calling it off.
        if (Actor.AgentState == AgentActionFactory.AgentState.Hold) Tap(EKey.X, 0.2);
        foreach (var key in keys.SelectMany(static row => row.Keys)) Input.FeedKey(key, false);
        GameWorld.RunFrames(1);
        // Stops as soon as no dialog is left, since a further Escape would open the menu.
        for (var i = 0; i < 4 && Dialog.Newest != null; i++) Tap(EKey.Escape, 0.1);
        // A fallen, dead or victorious player cannot be put back on his feet here, so only the
        // keys and dialogs have been dealt with by this point.
        if (Me.StateComp.CurStateType is not (EStateType.Alive or EStateType.Ready) || Actor.playerController is { HasWon: true }) return;
        if (Actor.IsOnMount)
        {
            EventCenter.fire(Events.CMD_GETOFF_MOUNT);
            TestBattle.RunUntil(() => !Actor.IsOnMount, "solid ground");
        }
        // Grave switches the pointer both ways, so it is tapped only while the mouse is free. The
        // same holds for Equal and the locked joystick below.
        if (!Input.IsMouseCaptured) Tap(EKey.Grave, 0.1);
        EndAction();
        if (Me.StateComp.CurStateType == EStateType.Alive)
        {
            SkillField.Send(Me, "Cmd_ClientBreakSkillProgressType", false);
            SkillField.SkillOf(Me).serverChangeSkillUseState(SkillExpressionUseStateType.CAN_USE_STATE);
        }
        if (hud.Panel<CtrlUI_PlayerControl>().m_MoveJoystick.IsLocked) Tap(EKey.Equal, 0.1);
        Put(height: 0.02f);
        // The medicine that he asked for in the air.
        GameWorld.RunFrames(2);
        EndAction();
        if (Actor.PoseState is eActorState.Squat or eActorState.Prone) Tap(EKey.Space, 0.3);
        // What he has asked for during his skill follows it.
        GameWorld.RunFrames(2);
        // A weapon change still under way must finish first, or it could undo the choice of the
        // rifle that follows.
        TestBattle.RunUntil(() => Actor is { AwaitsWeapon: false, ChangeWeapon: false }, "his weapon");
        // An empty slot reads as 0, and then there is no rifle to wait for.
        if (Me.In(CharEqpItemType.WeaponMain1) != 0) Take(EKey.D1, Skylark);
        if (Actor.m_WeaponsManger!.GetActiveWeapon() is { CurFireType: not FireMode.auto }) Tap(EKey.B, 0.1);
        // Fixed counts make shooting and reloading start alike in each trial.
        Load(CharEqpItemType.WeaponMain1, 20);
        Load(CharEqpItemType.WeaponMain2, 1);
        ChooseMelee();
        // He looks at the ground, which can be marked, but not at his feet.
        Input.FeedLook(new(0, -1000));
        // The first look runs into the limit of the view, so the second starts from a known angle
        // wherever he looked before. The frame between them keeps the two from merging.
        GameWorld.RunFrames(1);
        Input.FeedLook(new(0, 460));
        GameWorld.RunFrames(2);
    }

    /// <summary>
    /// The count is kept in the bag data, in the networked weapon and in the actor's weapon, and
    /// all three must agree before the HUD is told to refresh. An empty slot is skipped.
    /// </summary>
    void Load(CharEqpItemType slot, int rounds)
    {
        if (Me.CharData.GetEqpData<CharEqpItemGun>(slot) is not { } gun) return;
        gun.Bullet = rounds;
        Me.ItemNetComp.GetWeapon(gun.NetID)!.InitAmmo(rounds);
        Actor.m_WeaponsManger!.GetWeaponByNetId(gun.NetID)!.InitAmmo(rounds);
        EventCenter.fire(Events.REFRESH_AMMO);
    }

    /// <summary>Tries each key in each state, and compares with the table.</summary>
    void Check(string table, State[] states)
    {
        // The first word of a line is the row's name and the rest are its cells: "W a b" gives row
        // W with cells a and b. Cells therefore cannot hold spaces, and a blank line or a repeated
        // name throws.
        var expected = table.Split('\n').Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToDictionary(static line => line[0], static line => line[1..]);
        // The row named "-" is the header, and must list the states in the order they are run.
        Assert.Equal(expected["-"], states.Select(static state => state.Name));
        // The arrays are copied so that writing results into found leaves expected intact for the
        // comparison.
        var found = expected.ToDictionary(static line => line.Key, static line => line.Value.ToArray());
        var trial = new KeyTrial(hud, mate);
        var differences = new List<string>();
        for (var column = 0; column < states.Length; column++)
        {
            var state = states[column];
            Reset();
            state.Enter();
            var begin = trial.State();
            foreach (var (name, pressed) in keys)
            {
                // A reference into found, so assigning to cell fills in the table that is drawn on
                // failure. A key without a row throws here.
                ref var cell = ref found[name][column];
                // A question mark means the key is not tried in this state, and the mark is kept
                // in the drawn table.
                if (cell == "?") continue;
                // Resetting is slow, so it is skipped while the last key left the state as it was.
                // States that pass are entered anew regardless.
                if (state.Passes || trial.State() != begin)
                {
                    Reset();
                    state.Enter();
                    // The state must come back exactly as first entered, or the cells could not be
                    // compared. The name is in both tuples only to show up in the failure message.
                    Assert.Equal((name, begin), (name, trial.State()));
                }
                // Someone whose health is gone is left alone, so that this does not give a dead
                // player health.
                if (Me.CharDataOwner.currentHealth > 0) Me.CharDataOwner.SetCurrentHealth(Wounded);
                cell = name == "F" ? PressUse(trial) : trial.Press(name, pressed);
                // In the air he gets it if he lands soon, which is none of the next key's doing.
                if (name == "H" && !Actor.IsGrounded) GameWorld.Run(seconds: 3.5);
                // So does the blow that a click in the middle of another asks for.
                if (name == "left" && Actor.AgentState == AgentActionFactory.AgentState.Attack) GameWorld.Run(seconds: 2);
                if (cell != expected[name][column]) differences.Add($"{state.Name}, {name}: {cell}, not {expected[name][column]}");
            }
        }
        // Differences are gathered over the whole table first, so one failure shows them all along
        // with a full replacement table.
        Assert.True(differences.Count == 0, $"{string.Join('\n', differences)}\nSo the table would be:\n{Draw(found)}");
    }

    static string Draw(Dictionary<string, string[]> lines)
    {
        // Each column is as wide as its longest cell: with "a" and "run" the width is 3, and "a"
        // gets two spaces. Check drops the extra spaces when it reads such a table.
        var widths = Enumerable.Range(0, lines.First().Value.Length).Select(column => lines.Values.Max(cells => cells[column].Length)).ToList();
        return string.Join('\n', lines.Select(line => $"        {line.Key,-8} {string.Join(' ', line.Value.Zip(widths, static (cell, width) => cell.PadRight(width)))}".TrimEnd()));
    }

    /// <summary>With something before him to pick up.</summary>
    string PressUse(KeyTrial trial)
    {
        List<Item> loot = [.. Enumerable.Range(0, 2).Select(_ => Goods.Lay(RifleAmmo, Me.Transform.Position + Vector3.UnitZ * 0.5f, 1))];
        // Gives the items a few frames to be noticed before F is pressed.
        GameWorld.RunFrames(3);
        var done = trial.Press("F", [EKey.F]);
        // What F did not pick up is destroyed, so that it cannot affect later trials.
        foreach (var left in loot)
            if (left.IsAlive()) NetworkServer.Destroy(left.SceneObject);
        return done;
    }

    /// <summary>
    /// Enter runs right after Reset, often many times, and has to lead to the same KeyTrial state
    /// each time.
    /// </summary>
    sealed record State(string Name, Action Enter)
    {
        /// <summary>It ends by itself, so it begins anew for each key.</summary>
        public bool Passes { get; init; }
    }
}
