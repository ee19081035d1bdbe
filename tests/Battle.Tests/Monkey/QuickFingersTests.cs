using System.Globalization;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Items;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;
using Tavrin.Skills;
using Tavrin.Ui;
using static Tavrin.Character.AgentActionFactory.AgentState;

namespace Tavrin.Battle.Tests.Monkeys;

/// <summary>
/// In a close fight a player presses keys faster than his hands can follow. What he asks for happens: at once if his hands
/// are free, and otherwise as soon as they are, unless he has asked for something else since or reads why not. And nothing
/// happens that he has not asked for.
/// </summary>
public sealed class QuickFingersTests
{
    const EKey Wheel = EKey.None;
    /// <summary>What befalls him, as if somebody pressed a key for it, and lasts as long as that is held.</summary>
    const EKey Downed = EKey.F1, Water = EKey.F2, Slip = EKey.F3, Blast = EKey.F4, Hit = EKey.F5;
    const int BurstsOfABattle = 25;
    /// <summary>Longer than any change of weapons, reload or bandage. One may follow the other.</summary>
    const double RestSeconds = 4.5;
    const double PromptSeconds = 0.45, JumpSeconds = 0.8;

    static readonly EKey[] hands = [EKey.D1, EKey.D2, EKey.D3, EKey.X, EKey.G, Wheel], poses = [EKey.C, EKey.Z, EKey.Space], screens = [EKey.Tab, EKey.M], mishaps = [Downed, Water, Slip, Blast, Hit];
    static readonly EKey[] inTurn = [EKey.R, EKey.H, EKey.Q, .. hands];

    /// <summary>How often he presses each key, what shows that it was heard, and what he may ask for in its place. A shot is counted.</summary>
    static readonly Dictionary<EKey, (int Often, Func<Look, Look, bool> IsHeard, EKey[] Instead)> wishes = new()
    {
        [EKey.MouseLeft] = (24, static (old, now) => now.Frags < old.Frags || now.Does is Attack or Hold or Charge or Burst || now.IsEmpty || (old.Does == UseItem && now.Does != UseItem), [.. hands, EKey.H, EKey.Q, EKey.E, EKey.F, .. screens]),
        [EKey.MouseRight] = (8, static (_, now) => now.Aims || !now.HasGun || now.HasBow || now.Does is Reload or ManualReload, [.. hands, EKey.H, EKey.Q, EKey.R, EKey.Space, EKey.Z, .. screens]),
        [EKey.R] = (3, static (_, now) => now.Does == Reload || !now.HasGun || now.IsFull, [.. hands, EKey.H, EKey.Q, EKey.MouseLeft, EKey.F]),
        [EKey.B] = (1, static (old, now) => now.Mode != old.Mode || now.Hand != 0, hands),
        [EKey.D1] = (2, static (_, now) => now.Hand == 0, hands),
        [EKey.D2] = (2, static (_, now) => now.Hand == 1, hands),
        [EKey.D3] = (2, static (_, now) => now.Hand == 2, hands),
        [EKey.G] = (3, static (old, now) => now.Hand == Look.Throwable && now.Held != old.Held, hands),
        [EKey.X] = (1, static (old, now) => now.Hand == Look.Nothing || old.Does != Idle, hands),
        [Wheel] = (1, static (old, now) => now.Hand != old.Hand || (old.Changes && !now.Changes) || old.Aims || old.HasChoice || Input.IsDown(EKey.MouseRight), [.. hands, EKey.MouseRight]),
        [EKey.H] = (2, static (_, now) => now.Does == UseItem, [.. hands, EKey.MouseLeft, EKey.Q, EKey.Space, EKey.R, EKey.F]),
        [EKey.Q] = (1, static (old, now) => now.Skill != old.Skill, [.. hands, .. screens, EKey.H, EKey.R]),
        [EKey.F] = (1, static (old, now) => now.Guns != old.Guns, [EKey.F]),
        [EKey.C] = (1, static (old, now) => now.Pose != old.Pose, poses),
        [EKey.Z] = (1, static (old, now) => now.Pose != old.Pose, poses),
        [EKey.Space] = (2, static (old, now) => now.Pose != old.Pose || now.Jumps, poses),
        [EKey.E] = (1, static (_, now) => now.LooksAside, screens),
        [EKey.Tab] = (1, static (old, now) => now.Screen != old.Screen, []),
        [EKey.M] = (1, static (old, now) => now.Screen != old.Screen, []),
        [EKey.W] = (1, static (_, _) => true, []),
        [EKey.A] = (1, static (_, _) => true, []),
        [EKey.LeftShift] = (1, static (_, _) => true, []),
    };

    /// <summary>For so long after its key is let go a wish waits for free hands; one that is missing here, for seconds.</summary>
    static readonly Dictionary<EKey, double> patience = new() { [EKey.MouseLeft] = 0, [EKey.MouseRight] = -0.3, [EKey.E] = -0.3, [EKey.C] = -9, [EKey.Z] = -9, [EKey.Space] = -9, [EKey.Tab] = -9, [EKey.F] = -9 };
    const double LongPatience = 2.5;

    /// <summary>What only some keys do, and for how long after they are let go.</summary>
    static readonly (string What, EKey[] Keys, double Seconds, Func<Look, Look, bool> Happens)[] deeds =
    [
        ("a blow", [EKey.MouseLeft], 1.5, static (old, now) => now.Does != old.Does && now.Does is Attack or Hold or Charge or Burst),
        ("a throw", [EKey.MouseLeft], 1.5, static (old, now) => now.Frags < old.Frags),
        ("another weapon", [.. hands, EKey.H, EKey.Q, EKey.F, EKey.MouseLeft, Downed, Water], 7, static (old, now) => now.Hand != old.Hand),
        ("another fire mode", [EKey.B], 3.5, static (old, now) => now.Mode != old.Mode && now.Guns == old.Guns),
        ("another gun", [EKey.F], 3, static (old, now) => now.Guns != old.Guns),
        ("aiming", [EKey.MouseRight, EKey.MouseLeft], 2, static (old, now) => now.Aims && !old.Aims),
        ("another pose", [.. poses, .. mishaps], 1.6, static (old, now) => now.Pose != old.Pose && !now.HasBow),
        ("a jump", [EKey.Space], 1.2, static (old, now) => now.Jumps && !old.Jumps),
        ("a reload", [EKey.R, EKey.MouseLeft, EKey.F], 6, static (old, now) => now.Does != old.Does && now.Does == Reload),
        ("a reload of a full gun", [], 0, static (old, now) => now.Does != old.Does && now.Does == Reload && now.IsFull),
        ("medicine", [EKey.H], 5, static (old, now) => now.Does != old.Does && now.Does == UseItem),
        ("a screen", screens, 0.3, static (old, now) => now.Screen != old.Screen),
    ];

    /// <summary>That of a Team battle leaves him his hands.</summary>
    const string Scoreboard = "AgainstBattleStateView";

    static readonly EKey[] mind = [.. wishes.SelectMany(static wish => Enumerable.Repeat(wish.Key, wish.Value.Often))];

    [Fact]
    public void No_press_is_lost_and_nothing_happens_unasked() => Fight(seed: 1, bursts: 2 * BurstsOfABattle);

    /// <summary>As long as one likes: FINGERS="100 900" presses 900 times a few keys, from that seed on.</summary>
    [Fact(Explicit = true)]
    public void He_fights_on_and_on()
    {
        var numbers = Environment.GetEnvironmentVariable("FINGERS")!.Split(' ').Select(static word => int.Parse(word, CultureInfo.InvariantCulture)).ToList();
        Fight(numbers[0], numbers[1]);
    }

    static void Fight(int seed, int bursts)
    {
        HudRig? hud = null;
        var (presses, faults) = (0, new List<string>());
        for (var burst = seed; burst < seed + bursts; burst++)
        {
            if (hud == null || burst % BurstsOfABattle == 0) hud = Begin(burst / BurstsOfABattle);
            var random = new Random(burst);
            Prepare(hud, random.Next(5) / 2);
            var flurry = new Flurry(hud);
            flurry.Play(random);
            presses += flurry.Presses.Count;
            var wrong = flurry.Faults.Concat(GameWorld.TakeErrors()).ToList();
            if (wrong.Count == 0) continue;
            faults.Add($"{burst}: {string.Join(", ", wrong)}\n    {string.Join(", ", flurry.Story)}");
            TestContext.Current.TestOutputHelper!.WriteLine(faults[^1]);
        }
        TestContext.Current.TestOutputHelper!.WriteLine($"{presses} presses");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Battles differ in their mode, his skill, his guns and their options, and the frame rate.</summary>
    static HudRig Begin(int kind)
    {
        GameWorld.Renew();
        foreach (var cell in new[] { "PoisonCircleConfig.1.PoisonSafeTime=9000", "SkillRange.3001.ActiveTime=2000", "Fall_Rescue.1.FallingInjury=0", "Fall_Rescue.2.FallingInjury=0", "Fall_Rescue.3.FallingInjury=0" }) ConfigOverrides.Add(cell);
        int[] frameRates = [30, 60, 20], skills = [SkillField.Shield, SkillField.Sprint, SkillField.Shoes, SkillField.Camouflage, SkillField.Updraft];
        int[] guns = [Goods.GoldenEagle, Shooter.PumpShotgun, Const.BowId, Shooter.BurstRifle, Goods.GoldenEagle, Goods.EagleOwl, Shooter.MarksmanRifle];
        var isTeamBattle = kind % 4 == 3;
        var battle = isTeamBattle ? TestBattle.Against(mates: 1, enemies: 1, spares: 0) : TestBattle.Survival(teamSize: 2, backend: SkillField.Giving(skills[kind % skills.Length]));
        if (!isTeamBattle) _ = (battle.AddPlayer("mate", TestBattle.PlayerId), battle.AddPlayer("enemy"));
        battle.Begin();
        _ = new Playground(battle, frameRates[kind % frameRates.Length]);
        var others = CharacterManager.GetAllPlayersServer()!.Values.Select(static node => node.CharCore).Where(player => player != battle.Player).ToList();
        foreach (var other in others) battle.Place(other, Playground.InWorld(new(60 * others.IndexOf(other) - 30, 0.05f, -30)));
        var hud = new HudRig(battle);
        GameSettings.Instance.PickupSetting.AutoPickupOn = false;
        (GameSettings.Instance.SwitchSetting.SniperPressFire, GameSettings.Instance.SwitchSetting.ShotGunPressFire) = (kind % 2 == 0, kind % 2 == 0);
        foreach (var id in new[] { Goods.ExpeditionPack, HudRig.Skylark, guns[kind % guns.Length], Goods.Raven, Goods.Bat }) battle.Give(hud.Player, id);
        GameWorld.Run(1.5);
        HudRig.Tap(EKey.MouseLeft, 0.5);
        return hud;
    }

    /// <summary>He stands there with one of his weapons, and has some of everything.</summary>
    static void Prepare(HudRig hud, int inHand)
    {
        var (me, actor) = (hud.Player, hud.Actor);
        hud.Battle.Place(me, Playground.InWorld(new(0, 0.05f, 0)));
        for (var i = 0; i < 4 && actor.PoseState != eActorState.Stand; i++) HudRig.Tap(EKey.Space, 1.2);
        for (var i = 0; i < 5 && actor.m_WeaponsManger!.activeWeaponIndex != inHand; i++) HudRig.Tap(EKey.D1 + inHand, 1);
        foreach (var slot in new[] { CharEqpItemType.WeaponMain1, CharEqpItemType.WeaponMain2, CharEqpItemType.WeaponAssist })
        {
            var gun = me.CharData.GetEqpData<CharEqpItemGun>(slot)!;
            var held = actor.m_WeaponsManger!.GetWeaponByNetId(gun.NetID)!;
            gun.Bullet = Math.Max(1, held.Magazine * 2 / 3);
            me.ItemNetComp.GetWeapon(gun.NetID)!.InitAmmo(gun.Bullet);
            held.InitAmmo(gun.Bullet);
            Supply(held.GetAmmoId(), 60);
        }
        Supply(HudRig.Frag, 2);
        Supply(KeyTrial.Smoke, 2);
        Supply(HudRig.Bandage, 4);
        me.CharDataOwner.SetCurrentHealth(60);
        Mishaps.ClearGround();
        Goods.Lay(me.In(CharEqpItemType.WeaponMain1) == Goods.Heron ? HudRig.Skylark : Goods.Heron, Playground.InWorld(new(0, 0.05f, 0.5f)));
        TestBattle.RunUntil(() => SkillField.StateOf(me).m_ClientCurProgressStateType == SkillExpressionProgressStateType.NO_USEING_STATE, "the skill's end", 60);
        SkillField.SkillOf(me).serverChangeSkillUseState(SkillExpressionUseStateType.CAN_USE_STATE);
        hud.Panel<CtrlUI_PlayerControl>().RefreshReloadBtn();
        GameWorld.Run(2 * LootCursor.SlipSeconds);
        TestBattle.RunUntil(() => new Look(hud).Told == "", "silence", 20);

        void Supply(int id, int most)
        {
            if (me.CharDataOwner.BagCount(id) is var carried && carried < most) me.SyncNetComp.GenerateSelfItem(id, (uint)(most - carried));
        }
    }

    sealed class Flurry(HudRig hud)
    {
        readonly double start = Time.Now;
        readonly Dictionary<EKey, double> lifts = [];
        SceneObject? water;
        bool needsBolt;
        double toldAt;
        Look last = new(hud);

        public List<Press> Presses { get; } = [];
        public List<string> Story { get; } = [];
        public List<string> Faults { get; } = [];

        string Now => $"{(Time.Now - start) * 1000:0}";

        public void Play(Random random)
        {
            var first = last.Hand;
            // Whoever fights moves or aims most of the time.
            EKey[][] habits = [[], [EKey.W], [EKey.W, EKey.LeftShift], [EKey.W, EKey.LeftShift], [EKey.MouseRight], [EKey.W, EKey.MouseRight]];
            foreach (var key in habits[random.Next(habits.Length)]) Push(key, random.Next(500, 3000));
            Watch(random.Next(600));
            for (var count = random.Next(2, 7); count > 0; count--)
            {
                var isAgain = random.Next(5) == 0 && wishes.ContainsKey(Presses.LastOrDefault()?.Key ?? Downed);
                var key = isAgain ? Presses[^1].Key : random.Next(10) == 0 && !lifts.Keys.Any(mishaps.Contains) ? mishaps[random.Next(mishaps.Length)] : mind[random.Next(mind.Length)];
                Push(key, mishaps.Contains(key) ? random.Next(500, 2500) : random.Next(key == EKey.MouseRight ? 2 : 6) == 0 ? random.Next(300, 1500) : random.Next(20, 160));
                Watch(random.Next(10) == 0 ? random.Next(300, 2400) : random.Next(20, 280));
                // He only glances at it.
                if (screens.Contains(key) && last.Screen != "") Push(key, 50);
            }
            for (var rests = 0; rests < 2 && (rests == 0 || last.Does != Idle || last.Changes); rests++) Watch((int)(RestSeconds * 1000));
            foreach (var press in Presses) Judge(press);
            // A weapon that he has taken out stays, or comes back after what has put it away, unless he reads why not.
            var weapon = Presses.FindLast(static press => hands.Contains(press.Key) && press.Before.Screen is "" or Scoreboard);
            if (weapon is null or { Key: EKey.D1 or EKey.D2 or EKey.D3 } && !(weapon?.At < toldAt) && last.Hand != (weapon == null ? first : weapon.Key - EKey.D1)) Faults.Add("he ends with another weapon");
            if (last is not { Does: Idle, Aims: false, Changes: false, Screen: "" }) Faults.Add("he does not rest");
        }

        void Push(EKey key, int milliseconds)
        {
            if (lifts.TryGetValue(key, out var at)) Watch((int)((at - Time.Now) * 1000) + 40);
            if (lifts.Remove(key)) Feed(key, false);
            Presses.Add(new(key, Time.Now, milliseconds / 1000.0, last) { HeardAt = mishaps.Contains(key) ? Time.Now : 0 });
            Story.Add($"{Now} [{(key == Wheel ? "wheel" : $"{key} {milliseconds}")}]");
            if (key == Wheel) Input.FeedScroll(-1);
            else
            {
                Feed(key, true);
                lifts[key] = Time.Now + milliseconds / 1000.0;
            }
            Watch(20);
        }

        void Feed(EKey key, bool isDown)
        {
            var me = hud.Player;
            if (isDown && key is (Slip or Blast)) me.SyncNetComp.ShutDownCurState();
            switch (key)
            {
                case Downed when isDown: me.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak); break;
                case Downed:
                    me.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
                    me.CharDataOwner.SetCurrentHealth(60);
                    break;
                case Water when isDown: water = Playground.Flood(3); break;
                case Water: water!.Destroy(); break;
                case Slip when isDown: me.SyncNetComp.Rpc_OnOnBananaTrapEnter(); break;
                case Blast when isDown: me.SyncNetComp.Target_OilDrumBomb(me.SimulatedBy, me.Transform.Position + new Vector3(1, 0, 1)); break;
                case Hit when isDown: me.CharDataOwner.HPModify(-5, 0, BattleDamageType.None, DamagePart.Body); break;
                case Slip or Blast or Hit: break;
                default: Input.FeedKey(key, isDown); break;
            }
        }

        void Watch(int milliseconds)
        {
            for (var end = Time.Now + milliseconds / 1000.0 - 0.001; Time.Now < end;)
            {
                foreach (var key in lifts.Keys.Where(key => Time.Now >= lifts[key] - 0.001).ToList())
                {
                    Feed(key, false);
                    lifts.Remove(key);
                }
                GameWorld.RunFrames(1);
                Compare(new(hud));
            }
        }

        void Compare(Look now)
        {
            if (now != last) Story.Add($"{Now} {now.ChangesSince(last)}");
            foreach (var (what, keys, seconds, happens) in deeds)
                if (happens(last, now) && !Presses.Exists(press => keys.Contains(press.Key) && press.At + press.Seconds + seconds >= Time.Now)) Faults.Add($"unasked at {Now}, {what}");
            // Under his finger the next gun goes on, or the next fire mode.
            if ((now.Held, now.Fires) != (last.Held, last.Fires) && Presses.FindLast(static press => press.Key == EKey.MouseLeft) is { } held && held.At + held.Seconds > Time.Now - 0.06) held.Shots = 0;
            var hasAnother = now.Held != last.Held;
            needsBolt &= !hasAnother;
            if (now.Rounds < last.Rounds && now.Guns == last.Guns) CountShots(last.Rounds - now.Rounds);
            // To slip takes longer than to work the bolt, and may come in place of it.
            needsBolt &= !hasAnother && now.Does is not (Reload or ManualReload or Repelled);
            foreach (var press in Presses.Where(static press => press.HeardAt == 0))
                if (IsHeard(press, now) || (now.Told != "" && (now.Told != last.Told || Time.Now < press.At + PromptSeconds))) Hear(press, now);
            foreach (var press in Presses.Where(static press => press.HeardAt == 0))
                if (now.IsHelpless || Hinders(press.Key, now)) press.HinderedUntil = Time.Now;
                else if (now.IsFree && !lifts.ContainsKey(press.Key)) press.FreeSeconds += Time.Delta;
            if (now.Told != last.Told) toldAt = Time.Now;
            last = now;
        }

        /// <summary>He loads, or crawls.</summary>
        bool Hinders(EKey key, Look now) => key == EKey.MouseLeft ? now.Does is Reload or ManualReload : key == EKey.MouseRight && now.Pose == eActorState.Prone && (lifts.ContainsKey(EKey.W) || lifts.ContainsKey(EKey.A));

        /// <summary>Each press for a throwable takes another one.</summary>
        bool IsHeard(Press press, Look now) => press.Key == EKey.G
            ? wishes[press.Key].IsHeard(last, now) && press == Presses.Find(static other => other is { Key: EKey.G, HeardAt: 0 })
            : wishes[press.Key].IsHeard(press.Before, now);

        /// <summary>A shot comes before what he has asked for after it.</summary>
        void Hear(Press press, Look now)
        {
            press.HeardAt = Time.Now;
            if (inTurn.Contains(press.Key) && (press.Key != EKey.R || now.HasGun) && !now.IsHelpless && Presses.TakeWhile(other => other != press).Any(other => other is { Key: EKey.MouseLeft, HeardAt: 0 } && other.At + other.Seconds < press.At && !IsReplaced(other) && IsExpected(other))) Faults.Add($"{press.Key} before a shot at {Now}");
        }

        /// <summary>A click gives one shot, or one salvo, and soon.</summary>
        void CountShots(int shots)
        {
            var most = last.Fires switch { FireMode.auto => int.MaxValue, FireMode.burst => 3, _ => 1 };
            var clicks = Presses.FindAll(static press => press.Key == EKey.MouseLeft);
            var click = clicks.Find(press => press is { Shots: 0, HeardAt: 0 } && !IsReplaced(press) && IsExpected(press)) ?? clicks.FindLast(press => press.Shots < most);
            if (click == null) Faults.Add($"unasked at {Now}, a shot");
            else
            {
                if (click.FreeSeconds > PromptSeconds || (click.Shots > 0 && last.Fires == FireMode.auto && Time.Now > click.At + click.Seconds + PromptSeconds)) Faults.Add($"late at {Now}, a shot");
                click.Shots += shots;
                if (click.HeardAt == 0) click.HeardAt = Time.Now;
            }
            if (needsBolt) Faults.Add($"without the bolt at {Now}, a shot");
            needsBolt = last.Fires == FireMode.plug;
        }

        bool IsReplaced(Press press) => Presses.Skip(Presses.IndexOf(press) + 1).Any(other => wishes.ContainsKey(other.Key) && wishes[press.Key].Instead.Contains(other.Key));

        void Judge(Press press)
        {
            if (!IsExpected(press)) return;
            if (press.HeardAt == 0 && !IsReplaced(press)) Faults.Add($"lost, {press.Key} at {(press.At - start) * 1000:0}");
            if (press.FreeSeconds > PromptSeconds && press.HeardAt > 0 && !IsReplaced(press)) Faults.Add($"late, {press.Key} at {(press.At - start) * 1000:0}");
        }

        /// <summary>Whether something has to come of it.</summary>
        bool IsExpected(Press press)
        {
            var (key, before) = (press.Key, press.Before);
            if (mishaps.Contains(key) || press.HinderedUntil > press.At + press.Seconds + patience.GetValueOrDefault(key, LongPatience)) return false;
            // With a screen open the keys are for that. Shorter ones may be over before he can aim or look aside.
            if ((before.Screen != "" && !screens.Contains(key)) || (key is EKey.MouseRight or EKey.E && press.Seconds < 0.3)) return false;
            if (key == EKey.F && !before.HasLoot) return false;
            // In a Team battle there is no big map, and he has no skill.
            if (key is EKey.M or EKey.Q && hud.Battle.Manager.CurGameMode is GameModeAgainst) return false;
            // Nobody aims in the air, or looks aside while he aims.
            if ((key == EKey.MouseRight && before.Jumps && press.Seconds < JumpSeconds) || (key == EKey.E && before.Aims)) return false;
            // The trigger is dead while he loads or looks aside.
            if (key is EKey.MouseLeft or EKey.MouseRight && (before.Does == Reload || before.LooksAside)) return false;
            // The bolt comes before it.
            if (key == EKey.MouseLeft && before is { Fires: FireMode.plug, IsReady: false }) return false;
            // Of the clicks that come too early, one waits.
            return key != EKey.MouseLeft || Presses.Count(other => other.Key == key && other.At < press.At && (other.HeardAt == 0 || other.HeardAt > press.At)) < (before.IsFree ? 2 : 1);
        }
    }

    sealed record Press(EKey Key, double At, double Seconds, Look Before)
    {
        public double HeardAt { get; set; }

        public double HinderedUntil { get; set; }

        /// <summary>For so long nothing has kept him from it since he let go.</summary>
        public double FreeSeconds { get; set; }

        public int Shots { get; set; }
    }

    /// <summary>What he sees of himself in one frame.</summary>
    sealed record Look(AgentActionFactory.AgentState Does, bool Changes, int Hand, int Held, bool HasGun, bool HasBow, bool IsFull, bool IsEmpty, bool IsReady, FireMode Fires, int Rounds, string Mode, string Guns, int Frags, bool Aims, eActorState Pose, bool Jumps, bool Falls, bool LooksAside, bool HasLoot, bool HasChoice, string Screen, SkillExpressionProgressStateType Skill, string Told)
    {
        public const int Nothing = -1, Throwable = -2;

        /// <summary>He is down, swims, falls or is thrown about.</summary>
        public bool IsHelpless => Falls || Pose.BindsHands() || Does == Repelled;

        public bool IsFree => IsReady && Screen == "" && this is { Does: Idle, IsHelpless: false, Changes: false, Jumps: false, LooksAside: false, Skill: SkillExpressionProgressStateType.NO_USEING_STATE };

        public Look(HudRig hud) : this(hud.Player, hud.Actor, hud.Actor.m_WeaponsManger!, hud.Panel<CtrlUI_FreeSee>().FreeSeeJoystick.isDown, hud.Panel<CtrlUI_NearItemInfo>())
        {
        }

        Look(CharacterNetCore me, CharacterActor actor, WeaponsManger weapons, bool looksAside, CtrlUI_NearItemInfo loot) : this(
            actor.AgentState, actor.ChangeWeapon, weapons.ActiveGrenade != null || weapons.activeWeaponIndex > 2 ? Throwable : weapons.activeWeaponIndex, weapons.ActiveGrenade?.ConfigId ?? weapons.GetActiveWeapon()?.ConfigId ?? 0,
            weapons.GetActiveWeapon() is { IsGun: true }, actor.HoldsBow, weapons.GetActiveWeapon() is { IsGun: true } gun && gun.CurAmmo >= gun.Magazine, weapons.GetActiveWeapon() is { IsGun: true, CurAmmo: 0 },
            weapons.GetActiveWeapon() is not { IsGun: true } last || Time.Now >= last.LastShotTime + actor.playerController!.m_Weapon!.WeaponData.FireRate, weapons.GetActiveWeapon()?.CurFireType ?? FireMode.single,
            Enumerable.Range(0, 3).Sum(slot => weapons.GetWeaponAtSlotIndex(slot)?.CurAmmo ?? 0), $"{weapons.GetWeaponAtSlotIndex(0)?.CurFireType}",
            string.Join(' ', Enumerable.Range(0, 3).Select(slot => weapons.GetWeaponAtSlotIndex(slot)?.NetId)), me.CharDataOwner.BagCount(HudRig.Frag) + me.CharDataOwner.BagCount(KeyTrial.Smoke),
            actor.IsAim, actor.PoseState, actor.IsJumping || actor.isSuperJumping, !actor.IsGrounded && !actor.IsJumping && !actor.isSuperJumping, looksAside, loot.OfferedRows > 0, loot.Cursor.HasChoice, Dialog.Newest?.SceneObject.Name ?? "",
            SkillField.StateOf(me).m_ClientCurProgressStateType, HudRig.FindView("FlowMsgView") is { Active: true } view ? view.Find("text")!.Get<Text>()!.Value : "")
        {
        }

        public string ChangesSince(Look last) => string.Join(' ', typeof(Look).GetProperties().Where(each => !Equals(each.GetValue(this), each.GetValue(last))).Select(each => $"{each.Name}={each.GetValue(this)}"));
    }
}
