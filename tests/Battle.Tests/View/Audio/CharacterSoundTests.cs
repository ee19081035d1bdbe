/*
 * Listens to what characters do: steps, strokes, weapons, blows, spoken lines, and whole fights in
 * three modes. Ears.Starts lets the given seconds pass and returns the sounds that began
 * meanwhile, with time, id and clip, and may run an action in each frame. Tests therefore act
 * first and then listen, and each call continues where the last one ended. Spoken lines are set
 * off by events and recognised by IsVoice among the players of AudioMgr.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.View;

namespace Tavrin.Battle.Tests.Audio;

public sealed class CharacterSoundTests
{
    [Theory]
    [InlineData(eActorState.Stand, false, AudioConst.LandWalk, 0.38)]
    [InlineData(eActorState.Stand, true, AudioConst.LandSprint, 0.3)]
    [InlineData(eActorState.Squat, false, AudioConst.LandWalk, 0.4)]
    [InlineData(eActorState.Squat, true, AudioConst.LandSprint, 0.25)]
    [InlineData(eActorState.Prone, false, AudioConst.LandCrawl, 0.5)]
    [InlineData(eActorState.Prone, true, AudioConst.LandCrawl, 0.4)]
    public void Steps_keep_time_with_the_feet(eActorState pose, bool runs, int sound, double seconds)
    {
        var ground = new Playground();
        // He gets 1.5 s to crouch or lie down, so that the change of pose is over before the steps
        // are timed.
        if (pose != eActorState.Stand) ground.Press(pose == eActorState.Squat ? Events.SquatAction : Events.ProneAction, thenSeconds: 1.5);
        ground.Steer(0, 1, runs);
        var animator = ground.Actor.m_Animator!;
        var phases = new Dictionary<double, float>();
        // A cycle of the clip holds two steps, so its phase is doubled and cut to 0..1. Both 0.03
        // and 0.97 are then close to a landing. The phase is stored under the frame's time, which
        // is how a step finds it again.
        var steps = Ears.Starts(5, () => phases[Time.Now] = animator.NormalizedTime() * 2 % 1).FindAll(start => start.Sound == sound);
        // The mean pause is the span divided by the gaps, one fewer than the steps: 14 steps over
        // 4.94 s give 4.94 / 13 = 0.38.
        Assert.Equal(seconds, (steps[^1].Time - steps[0].Time) / (steps.Count - 1), 0.005);
        // A foot lands at each half of the clip.
        Assert.All(steps, step => Assert.Equal(MathF.Round(phases[step.Time]), phases[step.Time], 0.12f));
    }

    [Theory]
    [InlineData(ETag.Wood, AudioConst.WoodWalk), InlineData(ETag.Metal, AudioConst.MetalWalk), InlineData(ETag.Wall, AudioConst.CementWalk)]
    [InlineData(ETag.Planks, AudioConst.WoodWalk), InlineData(ETag.Paving, AudioConst.CementWalk)]
    public void Steps_sound_like_what_he_walks_on(string material, int sound)
    {
        var ground = new Playground();
        // A thin slab under his feet, and its tag is what chooses the sound.
        Playground.Box(Vector3.Zero, new(20, 0.1f, 20)).Tag = material;
        ground.Battle.Run(0.5);
        ground.Steer(0, 1);
        // Comparing with a list of one demands at least one step, and no other sound from start to
        // end.
        Assert.Equal([sound], Ears.Starts(1.5).Select(static step => step.Sound).Distinct());
    }

    [Fact]
    public void Steps_stay_with_the_feet_through_stops_and_changes_of_gait()
    {
        var ground = new Playground();
        var animator = ground.Actor.m_Animator!;
        var phases = new Dictionary<double, float>();
        // Walk, run, stand, run from rest, walk. The uneven times make the changes fall at
        // different points of a step.
        foreach (var (ahead, runs, seconds) in new[] { (1, false, 1.3), (1, true, 1.45), (0, false, 0.7), (1, true, 1.0), (1, false, 1.7) })
        {
            if (ahead == 0) ground.Stop();
            else ground.Steer(0, ahead, runs);
            var steps = Ears.Starts(seconds, () => phases[Time.Now] = animator.NormalizedTime() * 2 % 1);
            // Steps must be heard if and only if he moves; standing still has to be silent from
            // its first frame.
            Assert.Equal(ahead != 0, steps.Count > 0);
            // Rounding gives the nearer landing, 0 or 1, and the phase may be 0.12 away from it. A
            // step timed by a clock of its own would drift out of this after a change of gait.
            Assert.All(steps, step => Assert.Equal(MathF.Round(phases[step.Time]), phases[step.Time], 0.12f));
        }
    }

    /// <summary>Who has rested begins with a whole step.</summary>
    [Theory, InlineData(0, 1, 4), InlineData(1.5, 0, 0)]
    public void Nobody_sneaks_up_in_shuffles_shorter_than_a_step(double rest, int fewest, int most)
    {
        var ground = new Playground();
        var steps = 0;
        // Six moves of 0.2 s make 1.2 s of walking. Without rests they add up to a few steps, 1 to
        // 4. After a rest of 1.5 s each begins anew and ends before a whole step of 0.38 s, so
        // nothing is heard.
        for (var shuffle = 0; shuffle < 6; shuffle++)
        {
            ground.Steer(0, 1);
            steps += Ears.Starts(0.2).Count;
            ground.Stop();
            steps += Ears.Starts(rest).Count;
        }
        Assert.InRange(steps, fewest, most);
    }

    /// <summary>His line falters, and what the others know last is that he runs.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Somebody_else_is_heard_to_run_only_where_he_moves_on(bool movesOn)
    {
        const float Speed = 6;
        var ground = new Playground(TestBattle.Survival());
        var other = ground.Battle.AddPlayer("other");
        ground.Battle.Place(other, Playground.InWorld(new Vector3(3, 0, -6)));
        var body = other.Actor.m_Animator!;
        // Sets only the animator, as if his last known state were running. Whether his place
        // changes too is decided in the action below.
        body.SetFloat("Speed", Speed);
        body.SetBool("IsRun", true);
        var steps = Ears.Starts(2, () => other.Transform.Position += Vector3.UnitZ * (movesOn ? Speed * Time.Delta : 0)).Count(static start => start.Sound == AudioConst.LandSprint);
        // At 0.3 s a step, 2 s of running hold about 6.7 steps, hence 5 to 7. If he stays on the
        // spot, one step may still slip through before that is noticed.
        Assert.InRange(steps, movesOn ? 5 : 0, movesOn ? 7 : 1);
    }

    [Fact]
    public void A_jump_ends_with_a_landing_and_a_fall_does_not()
    {
        var ground = new Playground();
        EventCenter.fire(Events.JumpAction);
        // The landing is the only sound within 2 s of the jump; the take-off makes none.
        Assert.Equal(AudioConst.LandJump, Assert.Single(Ears.Starts(2)).Sound);
        // Dropped from 2 m without a jump, he lands too, but in silence.
        ground.Battle.Place(ground.Battle.Player, Playground.InWorld(Vector3.UnitY * 2));
        Assert.Empty(Ears.Starts(2));
    }

    [Theory, InlineData(1), InlineData(-1)]
    public void A_swimmer_is_heard_once_a_stroke(int ahead)
    {
        var ground = new Playground();
        Playground.Flood(depth: 3);
        // Three seconds for him to get from standing to swimming before the strokes are counted.
        ground.Battle.Run(3);
        ground.Steer(0, ahead);
        var strokes = Ears.Starts(4).FindAll(static start => start.Sound == AudioConst.Swimming);
        Assert.InRange(strokes.Count, 3, 12);
        var pauses = strokes.Zip(strokes.Skip(1), static (one, next) => next.Time - one.Time).ToList();
        // The pauses between neighbouring strokes may differ by half at most. This catches a
        // stroke that sounds twice, or one left out, which the wide range of 3 to 12 would let
        // pass.
        Assert.InRange(pauses.Max() / pauses.Min(), 1, 1.5);
    }

    [Theory]
    [InlineData(Shooter.Rifle, AnimHelper.UPPER_LAYER_NORMAL_RELOAD, "magazine_out magazine_in")]
    [InlineData(Shooter.BoltRifle, AnimHelper.UPPER_LAYER_MANUAL_RELOAD, "bolt")]
    [InlineData(Shooter.PumpShotgun, AnimHelper.UPPER_LAYER_Reload_Single_Keep, "load_single load_single")]
    public void An_action_is_heard_as_the_animator_plays_it(int weaponId, string state, string clips)
    {
        var ground = new Playground();
        ground.Arm(weaponId);
        var animator = ground.Actor.m_Animator!;
        // Held in the state, whatever its transitions would do.
        var heard = Ears.Starts(0.7, () => animator.Play(state, AnimHelper.UpperLayer));
        animator.Play(AnimHelper.UPPER_LAYER_EMPTY, AnimHelper.UpperLayer);
        // Listens for another second after the state has been left, so that a sound which came
        // late or once too often spoils the expected list.
        heard.AddRange(Ears.Starts(1));
        Assert.Equal(clips, string.Join(' ', heard.Select(static start => start.Clip)));
    }

    [Fact]
    public void Each_blow_is_heard_once_as_it_begins_and_once_as_it_lands()
    {
        var shooter = new Shooter();
        var victim = shooter.Battle.AddPlayer("victim");
        shooter.Take(Shooter.Bat);
        shooter.Battle.Run(2);
        for (var blow = 0; blow < 3; blow++)
        {
            // The first two blows meet only air. Before the third the victim is put one metre
            // ahead, so the same swing must now also bring the sound of a hit.
            if (blow == 2) shooter.Battle.Place(victim, shooter.Position + Vector3.UnitZ);
            shooter.Press();
            // Exactly one sound within 0.15 s of the press: the swing starts with the blow and not
            // with its landing.
            Assert.Equal("swing_bat", Assert.Single(Ears.Starts(0.15)).Clip);
            shooter.Release();
            var heard = Ears.Starts(1.5).Select(static start => start.Sound);
            if (blow == 2) Assert.Contains(AudioConst.MeleeHit, heard);
            else Assert.Empty(heard);
        }
    }

    [Fact]
    public void Quick_blows_are_all_heard()
    {
        // A blow each half second: at 0, 0.5, 1, 1.5, 2 and 2.5 s. The seventh would come at 3 s,
        // after the 2.9 s of listening, which makes six.
        ConfigOverrides.Add($"MeleeWeapon.{Shooter.Bat}.FireRate=0.5");
        var shooter = new Shooter();
        shooter.Take(Shooter.Bat);
        shooter.Battle.Run(2);
        var blows = 0;
        shooter.Player.Actor.playerController!.m_Weapon!.evtOnAttack += () => blows++;
        shooter.Press();
        // The order inside the tuple matters: Ears.Starts lets the time pass first, and only then
        // is the number of blows read.
        Assert.Equal((6, 6), (Ears.Starts(2.9).Count, blows));
    }

    [Fact]
    public void A_grenade_is_heard_from_its_pin_to_its_blast()
    {
        var shooter = new Shooter();
        shooter.TakeGrenade(Shooter.Frag, 1);
        shooter.Battle.Run(2);
        shooter.Weapons.EnterGrenade();
        var heard = Ears.Starts(1);
        shooter.Weapons.ThrowGrenade();
        // Appended to the first second, so the list keeps the order of time. Distinct then reduces
        // repeated bounces to one without disturbing that order.
        heard.AddRange(Ears.Starts(5));
        Assert.Equal(["pin", "throw", "bounce", "explosion"], heard.Select(static start => start.Clip).Distinct());
    }

    [Fact]
    public void The_sword_is_heard_once_a_chop()
    {
        var animator = new Playground().Actor.m_Animator!;
        for (var chop = 0; chop < 2; chop++)
        {
            animator.Play(AnimHelper.OVERRIDE_LAYER_MELEE_ATTACK03_01, AnimHelper.OverrideLayer);
            Assert.Single(Ears.Starts(0.5), static start => start.Sound == AudioConst.EnergySwordChopping);
            // Empties the layer so that the second chop enters its state afresh; it must be heard
            // again.
            animator.Play(AnimHelper.OVERRIDE_LAYER_EMPTY, AnimHelper.OverrideLayer);
            GameWorld.Run(0.5);
        }
    }

    [Theory]
    [InlineData(1, "Voice_Uncle_Thanks")]
    [InlineData(2, "Voice_Loli_Thanks")]
    public void A_line_is_said_in_the_own_voice_and_not_again_before_its_cooldown(int sex, string clip)
    {
        var player = new Playground().Battle.Player;
        player.CharData.curSex = sex;
        // The event is fired in each frame for 7 s. Only the first and the one 5 s later may be
        // spoken; a third would be due at 10 s.
        var lines = Ears.Starts(7, () => EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, player.NetId, AudioTriggerType.BE_SAVE));
        Assert.Equal([clip, clip], lines.Select(static line => line.Clip));
        Assert.Equal(5, lines[1].Time - lines[0].Time, 0.1);
    }

    [Fact]
    public void Two_lines_at_once_do_not_overlap_although_the_first_has_yet_to_load()
    {
        var player = new Playground().Battle.Player;
        // Both events come without a frame between them, so the first line cannot have loaded. It
        // must count as being spoken all the same.
        foreach (var type in (AudioTriggerType[])[AudioTriggerType.BE_SAVE, AudioTriggerType.VICTORY_OVER])
            EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, player.NetId, type);
        Assert.Single(AudioMgr.instance!.PlayersInUse, IsVoice);
    }

    /// <summary>The second one's voice may come from the player of the first one's last line.</summary>
    [Fact]
    public void Nobody_keeps_silent_because_somebody_else_speaks()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("mate", team: TestBattle.PlayerId);
        Speak(battle.Player, AudioTriggerType.BE_SAVE);
        battle.Run(5);
        Speak(mate, AudioTriggerType.BE_SAVE);
        battle.Run(0.2);
        // The mate began 0.2 s ago and is still speaking. Two voices at once show that a line
        // blocks only its own speaker.
        Speak(battle.Player, AudioTriggerType.VICTORY_OVER);
        Assert.Equal(2, AudioMgr.instance!.PlayersInUse.Count(IsVoice));

        static void Speak(CharacterNetCore player, AudioTriggerType line) => EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, player.NetId, line);
    }

    [Theory, InlineData("Team battle"), InlineData("Survival"), InlineData("Training")]
    public void In_a_fight_nobody_sounds_twice_at_once_and_nothing_of_it_goes_on_in_the_lobby(string mode)
    {
        // Shots do next to no damage, so that nobody falls early and the fight goes on for the 30
        // s of watching.
        foreach (var harmless in (string[])["Damage=1", "HeadDamageByRate=1"]) ConfigOverrides.Add($"Weapon.{Playground.Rifle}.{harmless}");
        var battle = Begin();
        var shots = 0;
        Playground.Watch(30, () =>
        {
            // Looked at in each frame: sounds that are attached to something and really playing,
            // not ones still loading.
            var voices = AudioMgr.instance!.PlayersInUse.Where(static player => player is { m_ParentTrs: not null, m_AudioSou.IsPlaying: true }).ToList();
            shots += voices.Count(static voice => voice.m_AudioSetting.Id == AudioConst.FireSound_101 && IsNew(voice));
            // Of a loop there is never more than one voice, and of anything else no two that begin together.
            var doubled = voices.Where(static voice => voice.m_AudioSou!.Loops || IsNew(voice)).GroupBy(static voice => (voice.m_AudioSetting.Id, voice.m_ParentTrs)).Where(static group => group.Count() > 1);
            Assert.Empty(doubled.Select(static group => group.Key));
        });
        // Without enough shots the check for doubled sounds would pass for want of anything to
        // hear.
        Assert.True(shots > 20, $"{shots} shots are no fight.");
        battle.Leave();
        battle.Run(1);
        // One second after he leaves, the lobby's music must be the only player in use; a loop
        // left over from the fight would be a second one.
        Assert.Equal(AudioVolumeType.BGM, Assert.Single(AudioMgr.instance!.PlayersInUse).VolumeType);

        // A sound counts as new in the frame it began: it has played for less than one frame.
        static bool IsNew(AudioPlayObj voice) => voice.m_AudioSou!.PlayTime < Time.Delta;

        // Bots fight each other in Team battle, he fires and runs alone in Training, and in
        // Survival five riflemen stand at x = 10, 14, 18, 22 and 26.
        TestBattle Begin()
        {
            if (mode == "Team battle") return TestBattle.Against(botsFight: true).Begin();
            if (mode == "Training")
            {
                var ground = new Playground();
                ground.Arm(Playground.Rifle, Playground.RifleAmmo, Playground.RifleAmmo);
                // He fires until all is spent, and runs about in the pauses.
                Input.FeedKey(EKey.MouseLeft, true);
                Input.FeedKey(EKey.W, true);
                return ground.Battle;
            }
            var game = new BotBattle(bots: 5).Begin().Arm();
            for (var bot = 0; bot < 5; bot++) game.PlaceRifleman(new Vector3(10 + 4 * bot, 0, 15));
            // He stands in the poison, too.
            game.SetCircle(new Vector3(300, 0, 0), radius: 50);
            return game.Battle;
        }
    }

    [Theory, InlineData(EKey.Space, Playground.Rifle), InlineData(EKey.R, Playground.Rifle), InlineData(EKey.MouseLeft, 10103001)]
    public void Nobody_ends_in_his_next_life_what_he_had_begun_in_the_last(EKey key, int weaponId)
    {
        var ground = new Playground();
        var state = ground.Battle.Player.StateComp;
        ground.Arm(weaponId, BagRules.AmmoIdOf(weaponId));
        // A full magazine could not be reloaded, so one round is fired first; after a second that
        // shot is over.
        if (key == EKey.R) HudRig.Tap(EKey.MouseLeft, thenSeconds: 1);
        // The jump, the reload or the attack is 0.35 s old when he dies, so it has begun but is
        // not finished.
        HudRig.Tap(key, thenSeconds: 0.35);
        state.ChangeCharState(EStateType.Died, ESubStateType.AgainstDead, false);
        ground.Battle.Run(0.05);
        Assert.Empty(Ears.Starts(1));
        state.ChangeCharState(EStateType.Alive, ESubStateType.Invincible, false);
        // Alive again, he must be as silent as he was while dead; a sound here would be the rest
        // of the old action.
        Assert.Empty(Ears.Starts(2));
    }

    [Fact]
    public void The_dead_do_not_cheer_a_victory()
    {
        var player = new Playground().Battle.Player;
        player.Actor.Died = true;
        EventCenter.fire(Events.AUDIO_RESULT_AUDIO_TRIGGER);
        Assert.DoesNotContain(AudioMgr.instance!.PlayersInUse, IsVoice);
        player.Actor.Died = false;
        // The same event with him alive does bring a voice, which shows that the silence before
        // came from his death.
        EventCenter.fire(Events.AUDIO_RESULT_AUDIO_TRIGGER);
        Assert.Contains(AudioMgr.instance!.PlayersInUse, IsVoice);
    }

    [Fact]
    public void The_last_of_a_team_says_so()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("mate", team: TestBattle.PlayerId);
        battle.AddPlayer("enemy");
        battle.Begin();
        var triggers = new EventTrace().Of(Events.CLIENT_AUDIO_TRIGGER_EVENT);
        // The event comes while the mate is not yet marked as dead, so he is not alone and nothing
        // may be said.
        EventCenter.fire(Events.ON_CLIENT_PLAYER_DIT, mate.NetId);
        battle.Run(0.2);
        Assert.Empty(triggers.Take());
        mate.Actor.Died = true;
        EventCenter.fire(Events.ON_CLIENT_PLAYER_DIT, mate.NetId);
        battle.Run(0.2);
        // With a team of two, the mate's death leaves only him. One line must be set off, and it
        // must be the one for the last survivor.
        Assert.Contains(nameof(AudioTriggerType.ONLY_ME), Assert.Single(triggers.Take()));
    }

    /// <summary>
    /// Goes by the path of the asset and not by the clip, so a line that is still loading is
    /// recognised too.
    /// </summary>
    static bool IsVoice(AudioPlayObj sound) => sound.m_AssestPath.Contains("Voice_", StringComparison.Ordinal);
}
