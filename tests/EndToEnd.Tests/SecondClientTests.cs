/*
 * Plays scripted games between several client processes and a lobby process, and passes when the
 * clients succeed and the lobby, where it is checked, has written no errors. Most tests name a
 * script, the players and the table rows to change, and leave the rest to PlayTogether;
 * PlayWatched does the same for an onlooker, over a bad line. Tests that kill a client and start
 * it again direct the processes themselves. There the test waits for a line that the script
 * prints, acts, and answers with a note, so the order of these steps matters.
 */
using System.Net.Sockets;

namespace Tavrin.EndToEnd.Tests;

/// <summary>Several clients on a dedicated server, each in a process of its own.</summary>
public class SecondClientTests
{
    /// <summary>
    /// The long PreBattleTime replaces the 2 that PlayTogether sets, so the warm-up lasts while
    /// they show their moves.
    /// </summary>
    [Fact]
    public void One_player_sees_the_moves_of_the_other_with_their_animations() => PlayTogether("together/moves.lua", ["ann", "bob"], ["BattleModel.1001.PreBattleTime=1000"]);

    [Fact]
    public void Two_players_arm_themselves_and_fight_to_the_death() => PlayTogether("together/duel.lua", ["ann", "bob"],
    [
        "Weapon.10101001.Damage=24", "Weapon.10101001.HeadDamageByRate=2", "Weapon.10107002.Damage=95",
        "Weapon.10101001.AccRange_Base=0", "Weapon.10101001.AccRange_Max=0",
        "Weapon.10101001.ScopeAccRange_Base=0", "Weapon.10101001.ScopeAccRange_Max=0",
        "Grenade.10401001.ThrowingSpeed=5", "Grenade.10401001.Damage=80",
    ]);

    [Fact]
    public void A_team_jumps_together_and_an_enemy_who_comes_near_sees_its_rides() => PlayTogether("together/jump.lua", ["ann", "bob", "cy"],
    [
        "ServerConfig.enableParachuting=true", "BattleConfig.35.Para=150|20|90|100|50", "BattleConfig.56.Para=5",
        "PoisonCircleConfig.1.PoisonSafeTime=2000", "MountConfig.4001.MoveSpeed=5",
    ]);

    /// <summary>
    /// Without FallingInjury the downed do not bleed to death before the rescue, however slow the
    /// machine is.
    /// </summary>
    [Fact]
    public void A_late_joiner_finds_a_team_as_it_is_and_sees_a_rescue_and_a_wipe() => PlayTogether("together/duo.lua", ["ann", "bob", "cy"],
    [
        "Fall_Rescue.1.FallingInjury=0",
        "PoisonCircleConfig.1.PoisonSafeTime=0", "PoisonCircleConfig.2.PoisonSafeTime=0", "PoisonCircleConfig.2.CircleMoveTime=600",
    ]);

    [Fact]
    public void Chat_reaches_only_the_team_and_a_friend_is_answered_through_the_lobby() =>
        PlayTogether("together/chat.lua", ["ann", "bob", "cy"], ["PoisonCircleConfig.1.PoisonSafeTime=1000"]);

    [Fact]
    public void A_dead_player_sees_his_killer_and_watches_his_squad_until_he_has_had_enough() =>
        PlayTogether("together/spectate.lua", ["ann", "bob", "cy", "dan"], ["Weapon.10101001.Damage=400", "BattleConfig.81.Para=4|1.5|1|2|4.5|30|12", "PoisonCircleConfig.1.PoisonSafeTime=1000"]);

    [Fact]
    public void Passive_skills_work_for_one_client_and_on_the_other() => PlayTogether("together/buffs.lua", ["ann", "bob"],
    [
        "Buff_Data.60121039.TriggerArgs=101", "Buff_Data.60121040.TriggerArgs=101", "Buff_Data.60130006.LiftTime=10000",
        "Buff_Data.60130007.LiftTime=10000", "Weapon.10101001.Damage=2",
    ]);

    /// <summary>Each client takes the skill that it is named after.</summary>
    [Theory, InlineData("sprint shield shoes"), InlineData("updraft camouflage portal")]
    public void Everybody_sees_a_skill_as_its_user_does(string players) => PlayTogether("together/skills.lua", players.Split(' '),
    [
        .. new[] { 1001, 1002, 1003, 3001, 3002, 4001 }.Select(static id => $"ActiveSkill.{id}.StartSkillCD=500"),
        "SkillShoot.1003.ActiveTime=6000", "SkillRange.3001.ActiveTime=1200", "SkillRange.3002.ActiveTime=1000", "SkillSummon.4001.ActiveTime=2000",
    ]);

    /// <summary>
    /// The bots have to be switched on here, since PlayTogether switches them off. The battles of
    /// Against take their warm-up from BattleModel.1003, which PlayTogether leaves alone, so it is
    /// shortened here as well.
    /// </summary>
    [Fact]
    public void In_Against_a_bot_carries_on_for_a_leaver_and_the_battle_ends_by_time() =>
        PlayTogether("together/leaver.lua", ["ann", "bob"], ["ServerConfig.enableAI=true", "BattleModel.1003.PreBattleTime=8", "MPConfig.19.Para=40", "MPConfig.37.Para=900"]);

    /// <summary>The bots hold their fire, since a rebirth counts as a move.</summary>
    [Fact]
    public void In_Against_one_who_loses_the_line_comes_back_and_an_idle_one_is_warned_and_removed() => PlayTogether("together/absent.lua", ["ann", "bob"],
    [
        "ServerConfig.enableAI=true", "BattleModel.1003.PreBattleTime=8", "MPConfig.14.Para=30000", "MPConfig.20.Para=8|7", "MPConfig.21.Para=900",
        .. Enumerable.Range(1, 4).Select(static level => $"AIagainst.{level}.AttackRange=0"),
    ]);

    [Fact]
    public void Two_players_meet_a_peel_drums_and_animals_which_outlast_the_one_who_leaves() => PlayTogether("together/animals.lua", ["ann", "bob"],
        ["CreatureAttributesConfig.1.PatrolTime=0.5", "CreatureAttributesConfig.1.StateWeight=0|1"]);

    [Fact]
    public void A_late_joiner_finds_the_dragon_out_and_sees_it_shot_down() => PlayTogether("together/dragon.lua", ["ann", "bob"],
    [
        "BattleConfig.16.Para=1|3|900|30|800|1|800|1|100|100|100|1|5", "PoisonCircleConfig.1.PoisonSafeTime=900", "CreatureAttributesConfig.1.PatrolTime=900",
    ]);

    [Fact]
    public void Who_loses_his_place_to_a_stranger_with_his_session_is_told_and_gets_it_back() =>
        PlayTogether("together/overheard.lua", ["ann", "eve"], ["BattleModel.1001.PreBattleTime=1000"]);

    /// <summary>The bot may go on shooting at them, and at the chickens, for as long as a busy machine needs.</summary>
    [Fact]
    public void Bots_and_animals_go_on_for_spectators_and_go_to_their_mate_when_they_leave() => PlayTogether("together/heir.lua", ["ann", "bob", "cy"],
    [
        "CreatureAttributesConfig.1.PatrolTime=0.5", "CreatureAttributesConfig.1.StateWeight=0|1",
        "ServerConfig.enableAI=true", "BattleMatch.11.MaxCount=7", "PoisonCircleConfig.1.PoisonSafeTime=0", "PoisonCircleConfig.2.PoisonSafeTime=2000",
        "SpawnerCreateRules.1.TriggerType=2", "SpawnerCreateRules.2.TriggerType=0",
        "AISpawnRules.1.Interval=2", "AISpawnRules.1.EndingCondition=0|1", "AIConfig.1.DamageRate=1", "CreatureAttributesConfig.1.HP=100000",
    ]);

    /// <summary>One comes by the older kind of address, one by the newer, if the machine has both.</summary>
    [Fact]
    public void Friends_with_one_team_code_play_in_one_team_go_without_each_other_and_come_back()
    {
        string[] rows =
        [
            "BattleMatch.10.MaxCount=4", "BattleModel.1001.PreBattleTime=10", "BattleModel.1003.PreBattleTime=8", "MPConfig.20.Para=900|900", "MPConfig.21.Para=900",
            "ServerConfig.enableParachuting=false", "ServerConfig.enableTestCommands=true", "PoisonCircleConfig.1.PoisonSafeTime=2000", "BattleConfig.16.Para=9000",
        ];
        // Turns each row into two arguments, "--set" and the row. The lobby and both clients are
        // given the same ones.
        string[] settings = [.. rows.SelectMany(static row => (string[])["--set", row])];
        // Port 0 lets the system choose a free port, so the test cannot collide with another
        // lobby. The number is known only from the line that the lobby prints, which is why the
        // clients start after it.
        using var lobby = new ProgramRun(ProgramRun.Tavrin, false, ["lobby", "--open", "--port", "0", "--data", ProgramRun.DataOf("lobby"), .. settings]);
        var port = lobby.WaitForLine("listens on port ");
        using var ann = ProgramRun.Drive("together/party.lua", "ann", ["--join", $"{(Socket.OSSupportsIPv6 ? "[::1]" : "127.0.0.1")}:{port}", .. settings]);
        // Ann's one process lives through the whole test, while Bob has three: one killed in
        // Survival, one killed in Team battle, and a last one that plays to the end.
        foreach (var mode in (string[])["Survival", "Team battle"])
        {
            using var bob = StartBob();
            // A failed wait is caught here so that the message can show what both clients have
            // said. The message is put together after the wait, so it holds their errors up to
            // that moment.
            Assert.True(Record.Exception(() => bob.WaitForLine($"may be killed in {mode}")) == null, $"{ann.Errors}\n{bob.Errors}");
            bob.Kill();
            // Written after the kill, so whoever reads it can rely on Bob being gone. The mode is
            // part of the name, or the note of the first round would already answer for the
            // second.
            ProgramRun.WriteNote($"killed in {mode}", "yes");
        }
        using var lastBob = StartBob();
        Assert.All([ann, lastBob], static client => client.AssertSuccess());
        Assert.Equal("", lobby.Errors);

        // Gives every Bob the same name, port and settings, so that a new process comes back as
        // the same player.
        ProgramRun StartBob() => ProgramRun.Drive("together/party.lua", "bob", ["--join", $"localhost:{port}", .. settings]);
    }

    [Fact]
    public void Who_starts_his_game_again_is_back_in_the_search_of_the_friend_who_waits()
    {
        string[] options = ["--set", "BattleMatch.9.MaxCount=4", "--set", "BattleMatch.10.MaxCount=4", "--set", "BattleModel.1001.PreBattleTime=1000"];
        // Two, so that she goes on searching until he is back, however long his game takes to start.
        using var lobby = ProgramRun.Lobby(players: 2, options, out var join);
        using var ann = ProgramRun.Drive("together/restart.lua", "ann", join);
        // The block ends the first Bob's run before another is started under his name.
        using (var bob = ProgramRun.Drive("together/restart.lua", "bob", join))
        {
            bob.WaitForLine("may be killed");
            bob.Kill();
        }
        // Tells the scripts that the kill has happened. It must follow the kill and not come
        // before it, or Ann could go on while the old Bob is still there.
        ProgramRun.WriteNote("killed", "yes");
        using var next = ProgramRun.Drive("together/restart.lua", "bob", join);
        Assert.All([ann, next], static client => client.AssertSuccess());
    }

    [Fact]
    public void Of_eleven_players_the_two_who_are_friends_play_together()
    {
        using var lobby = ProgramRun.Lobby(players: 1, ["--set", "BattleMatch.13.WaitingTime=9000"], out var join);
        // The two friends and stranger1 to stranger9 make the eleven.
        string[] players = ["ann", "bob", .. Enumerable.Range(1, 9).Select(static number => $"stranger{number}")];
        // The clients are started one after another without waiting for any to finish, so all
        // eleven play at once.
        var clients = Array.ConvertAll(players, player => ProgramRun.Drive("together/eleven.lua", player, join));
        Assert.All(clients, static client => client.AssertSuccess());
        Assert.Equal("", lobby.Errors);
    }

    /// <summary>The game runs eightfold, and so must the lines of 90 ms.</summary>
    [Fact]
    public void In_Against_one_who_comes_late_and_one_who_was_killed_read_the_same_last_scoreboard_as_the_third()
    {
        const string Script = "together/latecomers.lua";
        const double Loss = 0.02;
        // The delay is in real time, and game time runs eight times as fast. The division is in
        // whole numbers: 90 / 8 gives 11 ms, which the game feels as 88 ms.
        const int Speed = 8, Milliseconds = 90 / Speed;
        string[] rows =
        [
            "ServerConfig.enableTestCommands=true", "BattleModel.1003.PreBattleTime=8", "MPConfig.18.Para=30",
            // However long a busy machine takes to start Bob's client again, the battle goes on, and his place is kept. The scoreboard stays until all have read it.
            "MPConfig.19.Para=9000", "MPConfig.20.Para=9000|9000", "MPConfig.21.Para=9000", "MPConfig.37.Para=9000",
            .. Enumerable.Range(1, 4).Select(static level => $"AIagainst.{level}.AttackRange=0"),
        ];
        using var lobby = ProgramRun.Lobby(players: 3, [.. rows.SelectMany(static row => (string[])["--set", row]), "--speed", $"{Speed}"], out var join);
        using var ann = ProgramRun.Drive(Script, "ann", join);
        using var cy = ProgramRun.Drive(Script, "cy", join);
        using var bob = ProgramRun.Drive(Script, "bob", join);
        // LineFor blocks until the client has printed its port, then opens the line and leaves the
        // line's own port in a note. It therefore needs a client that is already running.
        using var annsLine = SurvivalDuoTests.LineFor(ann, "ann", Loss, Milliseconds);
        using var bobsLine = SurvivalDuoTests.LineFor(bob, "bob", Loss, Milliseconds);
        bob.WaitForLine("may be killed");
        bob.Kill();
        ProgramRun.WriteNote("killed", "yes");
        using var bobAgain = ProgramRun.Drive(Script, "bob", join);
        // Laid only now because LineFor waits for Cy's client to name its port. Asked for before
        // Bob's kill, it would hold that up for as long as Cy takes.
        using var cysLine = SurvivalDuoTests.LineFor(cy, "cy", Loss, Milliseconds);
        Assert.All([ann, bobAgain, cy], static client => client.AssertSuccess());
        Assert.Equal("", lobby.Errors);
    }

    /// <summary>Ann rests after each stretch of it, and loses her line after some.</summary>
    [Fact]
    public void Whatever_she_has_done_others_see_her_as_at_the_start() => PlayTogether("together/restless.lua", ["ann", "bob", "cy"],
    [
        "BattleMatch.10.MaxCount=3", "PoisonCircleConfig.1.PoisonSafeTime=9000",
        .. Enumerable.Range(1, 3).Select(static row => $"Fall_Rescue.{row}.FallingInjury=0"),
        "Weapon.10101001.Damage=1", "Weapon.10201001.Damage=1", "Grenade.10401001.Damage=1",
    ], "--speed", "8");

    /// <summary>They show one skill, or all that a player does.</summary>
    [Theory, InlineData(""), InlineData("skill=shield"), InlineData("skill=shoes"), InlineData("skill=updraft"), InlineData("skill=camouflage")]
    public void Who_only_watches_sees_and_hears_what_the_others_do_no_more_and_no_less(string notes) => PlayWatched(notes);

    /// <summary>The long form. The onlooker dies in the middle of it, and sees the second half as the spectator of his friend.</summary>
    [Theory(Explicit = true)]
    [InlineData("mode=arena")]
    [InlineData("mode=rescue friend=ann")]
    [InlineData("mode=rescue friend=bob")]
    [InlineData("friend=ann")]
    [InlineData("friend=bob skill=sprint")]
    [InlineData("friend=ann skill=shield")]
    [InlineData("friend=bob skill=shoes")]
    [InlineData("friend=ann skill=updraft")]
    [InlineData("friend=bob skill=portal")]
    [InlineData("friend=ann skill=camouflage")]
    [InlineData("friend=bob skill=blink")]
    [InlineData("friend=ann skill=bird")]
    public void So_does_who_watches_a_friend_and_whatever_they_die_of(string notes) => PlayWatched(notes);

    /// <summary>Bob's line takes 90 ms there and back, and loses two packets in a hundred; each can cut his own. The warm-up waits until the lines are laid.</summary>
    static void PlayWatched(string notes)
    {
        const string Script = "together/watched.lua";
        const double Loss = 0.02;
        // In whole numbers 90 / 4 is 22 ms of real time, or 88 ms in a game at fourfold speed.
        const int Speed = 4, Milliseconds = 90 / Speed;
        string[] rows =
        [
            "ServerConfig.enableParachuting=false", "ServerConfig.enableAI=false", "ServerConfig.enableTestCommands=true", "BattleModel.1001.PreBattleTime=10",
            "BattleModel.1003.PreBattleTime=10", "BattleModel.1003.MapIds=3", "MPConfig.19.Para=9000", "MPConfig.20.Para=9000|9000",
            "BattleConfig.16.Para=9000", "PoisonCircleConfig.1.PoisonSafeTime=9000",
            // The updraft is over before he lands, or it might throw him up again.
            "Buff_Data.70123456.LiftTime=4000", "SkillShoot.1003.ActiveTime=2000", "SkillRange.3001.ActiveTime=1000", "SkillSummon.4001.ActiveTime=2000",
            // The portal leads to a place that the onlooker can see.
            "SkillRange.3002.ActiveTime=1000", "SkillRange.3002.SkillValue=14|8|20",
            "Buff_Data.60121208.FirstCD=500", "Buff_Data.60121208.SkillCD=1000", "Buff_Data.60121013.LiftTime=2000",
            .. new[] { 1001, 1002, 1003, 3001, 3002, 4001 }.SelectMany(static id => (string[])[$"ActiveSkill.{id}.StartSkillCD=500", $"ActiveSkill.{id}.SkillCD=1000|1"]),
        ];
        ProgramRun.KeepTogether();
        // "friend=bob skill=shoes" becomes two notes, friend with the text bob and skill with the
        // text shoes. An empty string gives none; without RemoveEmptyEntries it would give one
        // empty piece, and taking the part after its "=" would throw. The notes are written before
        // the clients start, so the scripts find them from the beginning.
        foreach (var note in notes.Split(' ', StringSplitOptions.RemoveEmptyEntries)) ProgramRun.WriteNote(note.Split('=')[0], note.Split('=')[1]);
        using var lobby = ProgramRun.Lobby(players: 3, [.. rows.SelectMany(static row => (string[])["--set", row]), "--speed", $"{Speed}"], out var join);
        var clients = Array.ConvertAll(["ann", "bob", "cy"], player => ProgramRun.Drive(Script, player, join));
        // Ann's line neither loses nor delays anything. It is there so that it can be cut, as
        // Bob's can. Cy, who looks on, has no such line.
        using var annsLine = SurvivalDuoTests.LineFor(clients[0], "ann", loss: 0, delay: 0);
        using var bobsLine = SurvivalDuoTests.LineFor(clients[1], "bob", Loss, Milliseconds);
        // The note is read anew whenever the line asks, so a script cuts the line by writing "yes"
        // and restores it by writing anything else.
        annsLine.IsCut = static () => ProgramRun.ReadNote("ann is cut off") == "yes";
        bobsLine.IsCut = static () => ProgramRun.ReadNote("bob is cut off") == "yes";
        // The onlooker is waited for first, and if he fails, the errors of all three are shown,
        // since the cause may lie with those he watched. He is checked once more with the others
        // below.
        Assert.True(Record.Exception(clients[2].AssertSuccess) == null, string.Join('\n', clients.Select(static client => client.Errors)));
        Assert.All(clients, static client => client.AssertSuccess());
        Assert.Equal("", lobby.Errors);
    }

    /// <summary>
    /// Starts a lobby for as many players as there are names, then one client for each, all with
    /// the same script. The extra arguments go to the lobby, and the clients get what it hands back
    /// in join.
    /// </summary>
    static void PlayTogether(string script, string[] players, string[] changedRows, params string[] arguments)
    {
        // The rows of the test come after the common ones and may repeat them: with
        // "ServerConfig.enableAI=true" the lobby is given first false and then true. This relies
        // on the later value winning, so changedRows must stay last.
        string[] settings =
        [
            "ServerConfig.enableParachuting=false", "ServerConfig.enableAI=false", "ServerConfig.enableTestCommands=true",
            // No stray bombs.
            "BattleConfig.16.Para=9000",
            "BattleModel.1001.PreBattleTime=2", .. changedRows,
        ];
        using var lobby = ProgramRun.Lobby(players.Length, [.. settings.SelectMany(static setting => (string[])["--set", setting]), .. arguments], out var join);
        var clients = Array.ConvertAll(players, player => ProgramRun.Drive(script, player, join));
        // Assert.All goes through every client even after one has failed, so the report shows all
        // that went wrong and not just the first.
        Assert.All(clients, static client => client.AssertSuccess());
        // A lobby that has complained fails the test even when all the clients are content. This
        // is checked last, when the clients have finished.
        Assert.Equal("", lobby.Errors);
    }
}
