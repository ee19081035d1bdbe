/*
 * Sends commands over a guest's connection and compares what a witness sees change with short
 * words kept in text tables. ReadTable spreads those tables into one cell per command and state,
 * NewHero joins a player with a fixed outfit and puts him in the state, SendTwice sends and
 * describes, and Means compares. The hero, his connection, his goods and the witness are shared
 * fields that NewHero replaces, so it has to run before anything is sent. Remove clears away what
 * came into the world since the last NewHero.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Skills;
using Tavrin.World;
using static Tavrin.Battle.Tests.Characters.Arena;

namespace Tavrin.Battle.Tests.Characters;

/// <summary>Every command that a player's client can send, with ordinary arguments: what the server makes of it, in each state of the player.</summary>
public sealed partial class HonestCommandTests
{
    const int Bush = 30400001, RedDot = 20102001, QuickMagazine = 20104002, Rucksack = 30300001, Hoodie = 50001003, Jacket = 50000034;
    const int Sword = Const.EnergySwordId, Launcher = Const.MGLId, Wave = 80101001, FlyingEgg = 4001;

    /// <summary>Of everybody but him, who has a man's.</summary>
    public const int Health = 1000;

    /// <summary>They show only in the frames after, or in a ride.</summary>
    static readonly string[] laterSeen =
    [
        "Cmd_Rest", "Cmd_Animate", "CmdForceUpdateGoodsObs", "CmdOnArishipDoKill", "CmdRequestUpdateCameraEulerAngle", "CmdRequestUpdateJoystick",
        "CmdStandInCarriage", "Cmd_SyncClientProgressState",
    ];

    /// <summary>What ends with a reload or a treatment.</summary>
    static readonly string[] stopping = ["SpeedReduceFactor 0", "reload trigger", "curStateData Alive Normal"];

    /// <summary>As errors: nothing is worn there, and he fell off the deck.</summary>
    static readonly string[] logged = ["要扔掉的装备不存在", "拉回出生点"];

    /// <summary>
    /// Filled by the handlers that the constructor registers and handed to each new witness, so it
    /// has to stay the same list.
    /// </summary>
    readonly List<string> events = [];
    readonly TestBattle battle = TestBattle.Survival(teamSize: 4, backend: SkillField.Giving(SkillField.Shoes));
    readonly CharacterNetCore mate, downed, enemy;
    CharacterNetCore hero = null!;
    /// <summary>He, or the soul with which he watches others.</summary>
    NetworkIdentity commanded = null!;
    /// <summary>
    /// The connection that sends: the hero's own after NewHero, but another player's where a test
    /// replaces it.
    /// </summary>
    Guest his = null!;
    Item rifle = null!, sight = null!, bat = null!, bandages = null!, frags = null!, bush = null!;
    CommandWitness witness = null!;
    int heroes;
    /// <summary>
    /// The highest id before the hero joined. Remove destroys all that has a higher one.
    /// </summary>
    uint lastNetId;

    public HonestCommandTests()
    {
        mate = battle.AddPlayer("mate", "reds");
        downed = battle.AddPlayer("downed", "reds");
        enemy = battle.AddPlayer("enemy", "blues");
        Box(new(0, -0.5f, 0), new(100, 1, 100), ETag.Stone);
        // Adds 1000 - 100 = 900 to a man's own 100.
        foreach (var other in new[] { battle.Player, mate, downed, enemy }) other.CharDataOwner.ChangeExtraHealth(Health - 100);
        ServerConst.Settings.enableTestCommands = false;
        Hear(Events.BUFFER_TRIGGER_ON_SPRINT_FIVE);
        Hear(Events.SERVER_GETOFF_MOUNT);
        // This event passes three arguments, so Hear does not fit it. The text must stay the same
        // as in the list of what stops, or Means no longer knows it.
        EventCenter.register(Events.BUFFER_TRIGGER_ON_RELOAD, (_, _, _) => events.Add("reload trigger"));

        void Hear(EventName<uint> name) => EventCenter.register(name, _ => events.Add(name.Text));
    }

    Vector3 Chest => hero.Transform.Position + Vector3.UnitY;

    /// <summary>Each is sent twice.</summary>
    [Fact]
    public void Each_command_does_in_each_state_what_the_table_says()
    {
        var (table, meaning) = (ReadTable(), Rows(Words).ToDictionary(static row => row[0], static row => row[1]));
        var different = new List<string>();
        // The two sets must be equal: a command without a row fails here, and so does a row
        // without a command. The table has a key for each state, hence Distinct.
        Assert.Equal(Commands.Keys.Order(), table.Keys.Select(static cell => cell.Command).Distinct().Order());
        foreach (var (state, enter) in States)
        {
            // The battle begins once and stays begun, so the order of the states matters: those
            // before this one are tried while players are still getting ready.
            if (state == "feet") battle.Begin();
            foreach (var (row, (arguments, first)) in Commands)
            {
                // Some rows have a cell for a single state only, such as those of Hindered, and
                // are passed over in the others.
                if (!table.TryGetValue((row, state), out var expected)) continue;
                // A hero serves for one command after another as long as he stays as he was. Once
                // Remove has taken him away, another joins in the same state.
                if (!hero.IsAlive()) NewHero(enter);
                first?.Invoke();
                // What follows a colon only tells rows apart: "CmdX:full" sends CmdX. So one
                // command can be tried with several arguments or preparations.
                var found = SendTwice(row.Split(':')[0], arguments, out var isAsBefore);
                // A preparation has changed him too, so he is not used again even if the command
                // did nothing.
                if (!isAsBefore || first != null) Remove();
                // Differences are gathered, not asserted one by one, so that a single run shows
                // them all.
                if (!Means(expected, found, meaning)) different.Add($"{row}, {state}: not \"{expected}\", but {(found == "" ? "nothing" : found)}");
            }
            // Otherwise the next state would begin with a hero who is still in this one.
            if (hero.IsAlive()) Remove();
        }
        Assert.True(different.Count == 0, string.Join('\n', different));
        Assert.DoesNotContain(GameWorld.TakeErrors(), static error => !logged.Any(error.Contains));
    }

    /// <summary>A command that is in no table is one of the testers', which a server refuses unless it is told otherwise. A new one needs a row.</summary>
    [Fact]
    public void All_others_are_refused()
    {
        battle.Begin();
        NewHero(static () => { });
        var known = Commands.Keys.Concat(laterSeen).ToHashSet();
        // The name stands on both sides only so that a failure tells which command did something.
        foreach (var command in hero.SceneObject.GetAll<NetworkComponent>().SelectMany(WireCommand.AllOf).Where(command => !known.Contains(command.Name)))
            Assert.Equal((command.Name, ""), (command.Name, SendTwice(command.Name, () => [.. command.Parameters.Select(Plain)], out _)));

        // Picks by exact type and falls back to the default: for a Vector3 and a uint it gives
        // Chest and 0. What is no value type gets null.
        object? Plain(Type type) =>
            type == typeof(Vector3) ? Chest : type == typeof(int) ? Rifle : type == typeof(float) ? 1f : type == typeof(bool) ? true : type.IsValueType ? Activator.CreateInstance(type) : null;
    }

    [Fact]
    public void Nobody_commands_another()
    {
        battle.Begin();
        NewHero(static () => { });
        // Only the sender changes. The hero's components are still the ones addressed, and the
        // arguments are still made for him.
        his = battle.GuestOf(mate);
        foreach (var (row, (arguments, _)) in Commands.Where(static row => !row.Key.Contains(':')))
            Assert.Equal((row, ""), (row, SendTwice(row, arguments, out _)));
    }

    /// <summary>
    /// Later tables overwrite earlier ones, so the order of the loops is part of the result: the
    /// general grid first, then rows for any state, then those for a single state. In the grid the
    /// first row names the states, and as a row begins with its command, the state at i belongs to
    /// the cell at i + 1.
    /// </summary>
    static Dictionary<(string Command, string State), string> ReadTable()
    {
        var table = new Dictionary<(string, string), string>();
        var grid = Rows(InEachState).ToArray();
        var states = grid[0];
        foreach (var row in grid[1..])
            for (var i = 0; i < states.Length; i++) table[(row[0], states[i])] = row[i + 1];
        foreach (var row in Rows(InAnyState))
            foreach (var state in states) table[(row[0], state)] = state == "watches" ? "." : row[1];
        foreach (var row in Rows(Hindered)) table[(row[0], "feet")] = row[1];
        foreach (var row in Rows(InFlight)) table[(row[0], "flies")] = row[1];
        foreach (var row in Rows(OfSouls)) table[(row[0], "soul")] = row[1];
        return table;
    }

    /// <summary>Columns are two blanks apart. A line that begins with blanks goes on with the one before.</summary>
    static IEnumerable<string[]> Rows(string text) =>
        Regex.Replace(text, @"(?<=\S)\n {6,}(?=\S)", " ").Split('\n').Select(static line => Regex.Split(line.Trim(), " {2,}"));

    /// <summary>
    /// A dot expects nothing, and any other word is looked up. "A | the same" becomes "A | A". With
    /// a "!" after the word, the first sending must also have stopped something: for a word that
    /// means "A", "A; reload trigger" passes, while "A" alone fails, as does "A; B". The second
    /// sending must match exactly in either case.
    /// </summary>
    static bool Means(string expected, string found, Dictionary<string, string> meaning)
    {
        if (expected == ".") return found == "";
        var stops = expected.EndsWith('!');
        var wanted = meaning[expected.TrimEnd('!')].Replace("| the same", "| " + meaning[expected.TrimEnd('!')].Split(" | ")[0]);
        if (!stops) return found == wanted;
        var (now, then) = (Split(found), Split(wanted));
        // Takes the wanted changes out, so that only the additional ones are left for the next
        // check.
        foreach (var change in then[0]) if (!now[0].Remove(change)) return false;
        return now[0].Count > 0 && now[0].TrueForAll(stopping.Contains) && now[1].SequenceEqual(then[1]);

        // The added bar gives a text without one an empty second part: "a; b" becomes [a, b] and
        // [""].
        static List<string>[] Split(string text) => [.. $"{text} | ".Split(" | ").Take(2).Select(static part => part.Split("; ").ToList())];
    }

    /// <summary>What came of it; behind a bar, what came of the second one.</summary>
    /// <param name="isAsBefore">He can be used again: no more than a flag of his has changed.</param>
    string SendTwice(string name, Func<object?[]> arguments, out bool isAsBefore)
    {
        // Looks in the object that is commanded now, which may be the soul, and throws if no
        // component there has the command.
        var (component, command) = commanded.SceneObject.GetAll<NetworkComponent>()
            .SelectMany(static each => WireCommand.AllOf(each).Select(command => (each, command))).First(each => each.command.Name == name);
        string[] found = ["", ""];
        for (var i = 0; i < found.Length; i++)
        {
            // Made anew for each sending and outside the witnessed action, so that goods laid for
            // an argument do not count as the command's doing.
            var given = arguments();
            found[i] = witness.ChangesOf(() => his.SendCommand(component, command, given));
            if (found[i] != "") GameWorld.RunFrames(2);
        }
        isAsBefore = !Regex.IsMatch(string.Concat(found), "curStateData|ItemData|things|Health|place|Watch|mate |enemy |downed ");
        // The bar appears only if the second one did something. If it alone did, the text begins
        // with the bar.
        return found[1] == "" ? found[0] : string.Join(" | ", found);
    }

    void Do(string command, params object?[] arguments) => TestBattle.Command(hero.SyncNetComp, command, arguments);

    /// <summary>His client reports it so.</summary>
    void Pose(eActorState pose) => hero.Actor.m_Animator!.SetInt(AnimHelper.poseStateAnimHashId, (int)pose);

    /// <summary>
    /// State and pose are set separately, as the pose would otherwise come from a client.
    /// </summary>
    void GoDown()
    {
        hero.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        Pose(eActorState.Weak);
    }

    void Die()
    {
        hero.CharDataOwner.Suicide();
        Pose(eActorState.Dead);
    }

    void Watch()
    {
        Die();
        Do("CmdSkipGaze", (int)hero.NetId);
    }

    /// <summary>
    /// Does nothing if he has no such gun or already holds it.
    /// </summary>
    void Draw(Item weapon)
    {
        if (hero.CharData.GetEqpData<CharEqpItemGun>(weapon.NetId) is { isActive: false } record) hero.SyncNetComp.SwitchWeapon(record.WeaponIndex);
    }

    void ReadySkill() => SkillField.SkillOf(hero).serverChangeSkillUseState(SkillExpressionUseStateType.CAN_USE_STATE);

    void UseSkill()
    {
        ReadySkill();
        SkillField.Send(hero, "Cmd_UseActiveSkill");
    }

    Item Take(int itemId, uint count = 1)
    {
        var item = Lay(hero, itemId, count);
        Do("Cmd_PickupItem", item.NetId);
        return item;
    }

    /// <summary>His pockets hold less than he carries.</summary>
    void FillBag() => hero.CharDataOwner.ChangeExtraBagCapacity(-1000);

    Item GiveMate(int itemId)
    {
        var item = Lay(mate, itemId);
        item.OnItemCollect(mate.NetId);
        return item;
    }

    Item LayClothes() => GoodsCreator.SpawnClothesGoods<OnGroundGoodsBehaviour>(Hoodie, hero.Transform.Position, Vector3.Zero, count: 1)!.Get<Item>()!;

    void NewHero(Action enter)
    {
        // Must be read before he joins, or his own objects would escape Remove.
        lastNetId = NetworkServer.Objects.Max(static o => o.NetId);
        his = new Guest($"hero {++heroes}");
        Assert.Equal(ServerErrorCode.OK, his.Join($"hero {heroes}", "reds"));
        hero = his.Connection.PlayerObject!.Get<CharacterNetCore>()!;
        // Before the battle begins he and the others are Ready, afterwards Alive.
        var hasBegun = battle.Manager.CurGameMode?.battleHasBegin == true;
        hero.StateComp.ChangeCharState(hasBegun ? EStateType.Alive : EStateType.Ready);
        hero.Transform.Position = Center;
        mate.Transform.Position = Center + new Vector3(2, 0, 0);
        downed.Transform.Position = Center + new Vector3(-1, 0, 0);
        enemy.Transform.Position = Center + new Vector3(0, 0, 1.5f);
        battle.Player.Transform.Position = Center + new Vector3(22, 0, -7);
        // The others outlive each hero, so whatever earlier commands did to their state and health
        // is set back here.
        foreach (var other in new[] { mate, enemy })
        {
            other.StateComp.ChangeCharState(hero.StateComp.CurStateType);
            other.CharDataOwner.SetCurrentHealth(Health);
            other.CharData.canBeWatchBattle = true;
        }
        if (hasBegun)
        {
            downed.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
            foreach (var jumped in new[] { hero, mate }) ((TeamSurvivalModel)jumped.teamModel!).OnMemberJump(jumped.NetId);
        }
        downed.CharDataOwner.SetCurrentHealth(Health);
        rifle = Take(Rifle);
        sight = Take(RedDot);
        Take(RedDot);
        bat = Take(Bat);
        Take(RifleAmmo, 60);
        bandages = Take(Bandage, 3);
        frags = Take(Frag, 2);
        Take(Armor);
        bush = Take(Bush);
        hero.CharData.GetEqpData<CharEqpItemGun>(rifle.NetId)!.Bullet = 20;
        // Set before the state is entered, so that entering it can put the soul in his place.
        commanded = hero.Identity;
        enter();
        GameWorld.RunFrames(1);
        Connection[] lines = [his.Connection, battle.GuestOf(mate).Connection, battle.GuestOf(enemy).Connection];
        // All three see all three, 3 × 3 = 9 pairs, so that what is sent to observers reaches each
        // of these connections.
        foreach (var player in new[] { hero, mate, enemy })
            foreach (var line in lines) player.CheckerComp.AddObs(line);
        // Comes last because it is given the commanded object, which entering the state may have
        // replaced. The downed man has no connection to listen on.
        witness = new(hero, commanded, his, new() { ["mate"] = (mate, battle.GuestOf(mate)), ["enemy"] = (enemy, battle.GuestOf(enemy)), ["downed"] = (downed, null) }, events);
    }

    void Remove()
    {
        his.Disconnect();
        // Copied to an array first, because destroying changes the collection that is being
        // walked.
        foreach (var o in NetworkServer.Objects.Where(o => o.NetId > lastNetId).ToArray()) NetworkServer.Destroy(o.SceneObject);
        GameWorld.RunFrames(1);
    }
}
