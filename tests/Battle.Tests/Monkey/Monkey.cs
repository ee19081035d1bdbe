using System.Globalization;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Items;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Skills;
using Tavrin.Ui;
using Tavrin.World;
using static Tavrin.Battle.Tests.HudRig;

namespace Tavrin.Battle.Tests.Monkeys;

/// <summary>
/// A player who presses, holds and lets go of whatever keys come to his mind, while things happen to him. Each step is a
/// text, so that it can be printed and done again: "+W 12" holds a key, "-W 3" lets it go, "R 5" taps it, "look 300 -20 5"
/// moves the mouse, "wheel 1 5" turns its wheel, "touch 0 ActionGroup/FireBtn 5" puts the first finger on a widget, "lift 0 5"
/// takes it off, "!peel 10" befalls him, "set 110 1 5" changes a setting, "next 5" leaves for another battle. The last number
/// says how long that is left to work, in thirtieths of a second.
/// </summary>
sealed class Monkey
{
    public const string NextBattle = "next", Setting = "set";

    const double Unit = 1.0 / 30;

    /// <summary>
    /// So many kinds of players there are, by the seed: their frame rates, of which a fault may show at one alone, their
    /// skills, what they carry beside the rifle, and whether they play with their fingers. The length of each list divides it.
    /// </summary>
    public const int Kinds = 24;
    /// <summary>Some of them are over when he gets his keys.</summary>
    const int WarmUpSeconds = 6;
    /// <summary>A row of the settings' table, or for the language none.</summary>
    const int LanguageSetting = 0, TouchSetting = 110, FrameRateSetting = 201, AutoPickupSetting = 601, Blink = 60121208, Bird = 60121013;

    static readonly int[] frameRates = [60, 30, 30, 120, 30, 60];
    static readonly int[] skills = [SkillField.Sprint, SkillField.Shield, SkillField.Shoes, SkillField.Updraft, SkillField.Portal, SkillField.Camouflage];
    static readonly int[] passiveSkills = [Blink, Bird];
    static readonly (int Gun, int Melee, int Throwable)[] gears =
    [
        (Goods.GoldenEagle, Goods.Bat, Frag), (Const.BowId, Const.EnergySwordId, KeyTrial.Smoke), (Goods.EagleOwl, Const.EnergySwordId, Goods.Peel), (Goods.Swift, Goods.Bat, Frag),
        (Goods.Pelican, Goods.Bat, KeyTrial.Smoke), (Shooter.PumpShotgun, Const.EnergySwordId, Frag), (Shooter.BurstRifle, Goods.Bat, Goods.Peel), (Shooter.MarksmanRifle, Const.EnergySwordId, Frag),
    ];

    readonly (int Gun, int Melee, int Throwable) gear;
    readonly string mode;
    readonly Fingers fingers;
    readonly Remains first;
    readonly HashSet<int> changedSettings = [];
    Mishaps mishaps = null!;

    public Monkey(string mode, int seed)
    {
        this.mode = mode;
        gear = gears[seed % gears.Length];
        Kind = seed % Kinds;
        fingers = new(HasTouchControls);
        foreach (var skill in skills) ConfigOverrides.Add($"ActiveSkill.{skill}.StartSkillCD=500");
        // What a skill has done to him is over when he rests.
        foreach (var row in new[] { "Buff_Data.60130001.LiftTime", "Buff_Data.70123456.LiftTime", "Buff_Data.70123457.LiftTime", "SkillShoot.1003.ActiveTime", "SkillRange.3001.ActiveTime", "SkillRange.3002.ActiveTime", "SkillSummon.4001.ActiveTime", $"Buff_Data.{Bird}.LiftTime" }) ConfigOverrides.Add(row + "=2000");
        // Nobody bleeds to death, and no battle ends by itself.
        for (var row = 1; row <= 3; row++) ConfigOverrides.Add($"Fall_Rescue.{row}.FallingInjury=0");
        ConfigOverrides.Add("PoisonCircleConfig.1.PoisonSafeTime=9000");
        ConfigOverrides.Add("BattleConfig.16.Para=9000");
        ConfigOverrides.Add($"BattleModel.1001.PreBattleTime={WarmUpSeconds}");
        ConfigOverrides.Add("MPConfig.19.Para=9000");
        ConfigOverrides.Add("MPConfig.20.Para=9000|9000");
        foreach (var cell in new[] { "FirstCD=500", "SkillCD=1000" }) ConfigOverrides.Add($"Buff_Data.{Blink}.{cell}");
        Enter();
        LetGo();
        TidyUp();
        First = Choices();
        first = new(Me.SceneObject);
    }

    public int Kind { get; }

    public HudRig Hud { get; private set; } = null!;

    /// <summary>What he had chosen when he began.</summary>
    public Dictionary<string, string> First { get; }

    /// <summary>He plays with his fingers; the mouse only points.</summary>
    bool HasTouchControls => Kind % 12 >= 9;

    /// <summary>What there is to see and to hear of him, and was not when he began; or the other way round.</summary>
    public IEnumerable<string> Changes => new Remains(Me.SceneObject).ChangesSince(first);

    /// <summary>He is dead for good, or the battle has ended.</summary>
    bool IsOver => FindView("ControlPlayerView") == null || Me.StateComp.CurStateType == EStateType.Over || (Me.StateComp.CurStateType == EStateType.Died && mode != "Team battle");

    CharacterNetCore Me => Hud.Player;
    CharacterActor Actor => Hud.Actor;

    public static string KeyOf(string step) => step.Split(' ')[0].TrimStart('+', '-');

    /// <summary>Gives the step as it was done: where a finger went on a part of the screen, with the widget's address.</summary>
    public string Do(string step)
    {
        var words = step.Split(' ');
        switch (words[0])
        {
            case "look": Input.FeedLook(new(Number(1), Number(2))); break;
            case "wheel": Input.FeedScroll(Number(1)); break;
            case Fingers.Lift: fingers.LiftOff((int)Number(1)); break;
            case Fingers.Touch:
                var address = string.Join(' ', words[2..^1]);
                if (double.TryParse(address, CultureInfo.InvariantCulture, out var part)) address = fingers.Choose(part);
                fingers.PutOn(address, (int)Number(1));
                words = [.. words[..2], address, words[^1]];
                break;
            case NextBattle: EnterNext(); break;
            // He has no keys to go on with.
            case Setting when HasTouchControls && Number(1) == TouchSetting: break;
            case Setting:
                changedSettings.Add((int)Number(1));
                Set((int)Number(1), Number(2));
                break;
            case ['!', .. var mishap]: mishaps.Befall(mishap); break;
            case ['+', .. var key]: Input.FeedKey(Enum.Parse<EKey>(key), true); break;
            case ['-', .. var key]: Input.FeedKey(Enum.Parse<EKey>(key), false); break;
            case var key:
                Input.FeedKey(Enum.Parse<EKey>(key), true);
                GameWorld.RunFrames(2);
                Input.FeedKey(Enum.Parse<EKey>(key), false);
                break;
        }
        GameWorld.Run(Number(words.Length - 1) * Unit);
        Supply();
        return string.Join(' ', words);

        float Number(int word) => float.Parse(words[word], CultureInfo.InvariantCulture);
    }

    /// <summary>He lets go of everything, and the world leaves him alone on free ground. He presses nothing.</summary>
    public void LetGo()
    {
        foreach (var key in Enum.GetValues<EKey>()) Input.FeedKey(key, false);
        for (var finger = 0; finger < 2; finger++) fingers.LiftOff(finger);
        if (IsOver) EnterNext();
        if (MatchRules.IsWarmUp) Hud.Battle.Begin();
        mishaps.End();
        foreach (var id in changedSettings) Restore(id);
        changedSettings.Clear();
        // For a finger the button is a switch, which a screen may cover. The first tap may only close the list of emotes.
        for (var i = 0; i < 3 && HasTouchControls && Actor.playerController!.AimState; i++)
        {
            if (Dialog.Newest != null) Tap(EKey.Escape, 0.2);
            fingers.Tap("ControlPlayerView/ActionGroup/AimBtn");
        }
        Rest();
        // A portal may have taken him away again.
        for (var i = 0; i < 3 && (Vector3.Distance(Me.Transform.Position, Playground.InWorld(default)) > 20 || BattleHelper.GetNetManager<SkillMgr>() is { InTransfer.Count: > 0 }); i++) Rest();
        for (var i = 0; i < 24 && (Actor.AgentState != AgentActionFactory.AgentState.Idle || Actor.ChangeWeapon || Me.StateComp.CurSubStateType != ESubStateType.Normal); i++) GameWorld.Run(0.5);
    }

    /// <summary>With the same client, whatever he was doing in the last one. It begins while he goes on.</summary>
    void EnterNext()
    {
        Hud.Battle.Leave();
        Enter();
    }

    void Enter()
    {
        var backend = SkillField.Giving(skills[Kind % skills.Length], passiveSkills[Kind % passiveSkills.Length]);
        var battle = mode switch
        {
            "Training" => TestBattle.Training(backend),
            "Team battle" => TestBattle.Against(mates: 1, enemies: 1, spares: 0),
            "Flight" => TestBattle.SurvivalByAirship(teamSize: 2),
            _ => TestBattle.Survival(teamSize: 2, backend: backend, onIsland: mode == "Island"),
        };
        mishaps = new(battle, mode);
        if (mode is "Survival" or "Island" or "Flight") BattleHelper.GetNetManager<PoisonCircle>()!.CloseDamge = true;
        _ = new Playground(battle, frameRates[Kind % frameRates.Length]);
        Hud = new HudRig(battle);
        Restore(FrameRateSetting);
        Restore(TouchSetting);
        Restore(AutoPickupSetting);
    }

    void Restore(int id) => Set(id, id switch
    {
        TouchSetting => HasTouchControls ? 1 : 0,
        FrameRateSetting => frameRates[Kind % frameRates.Length] - 1,
        LanguageSetting or AutoPickupSetting => 0,
        _ => Configs.SettingConfig_Other[id].Default,
    });

    static void Set(int id, float value)
    {
        var change = id == LanguageSetting ? $"set_language('{(value == 0 ? "English" : "简体中文")}')" : string.Create(CultureInfo.InvariantCulture, $"set({id}, {value})");
        LuaManager.instance!.lua!.Run($"require('Settings').{change}");
    }

    void Rest()
    {
        Hud.Battle.Place(Me, Playground.InWorld(new(0, 0.05f, 0)));
        GameWorld.Run(2);
    }

    /// <summary>What everybody would do then: he closes screens, stands up, takes his rifle and looks ahead.</summary>
    public void TidyUp()
    {
        if (Actor.AgentState == AgentActionFactory.AgentState.Hold) Tap(EKey.X, 1);
        for (var i = 0; i < 5 && Dialog.Newest != null; i++) Tap(EKey.Escape, 0.2);
        if (!Input.IsMouseCaptured && !HasTouchControls) Tap(EKey.Grave, 0.1);
        if (Hud.Panel<CtrlUI_PlayerControl>().m_MoveJoystick.IsLocked) Tap(EKey.Equal, 0.5);
        Hud.Battle.Place(Me, Playground.InWorld(new(0, 0.05f, 0)));
        GameWorld.Run(1);
        // In the bag he may have given it away, or another place.
        if (Me.In(CharEqpItemType.WeaponMain1) != Skylark || Me.In(CharEqpItemType.WeaponMain2) != gear.Gun)
        {
            foreach (var slot in new[] { CharEqpItemType.WeaponMain1, CharEqpItemType.WeaponMain2 }) Me.ItemNetComp.UnEqpWeapon(slot);
            GameWorld.Run(1);
        }
        // A gun that lies there would be one that he takes unasked in the next stretch.
        Mishaps.ClearGround();
        Supply();
        if (Actor.PoseState is eActorState.Squat or eActorState.Prone) Tap(EKey.Space, 0.6);
        for (var i = 0; i < 3 && Actor.m_WeaponsManger!.activeWeaponIndex != 0; i++) Tap(EKey.D1, 1.5);
        for (var i = 0; i < 3 && Actor.m_WeaponsManger!.GetActiveWeapon() is { CurFireType: not FireMode.auto }; i++) Tap(EKey.B, 0.1);
        foreach (var up in new[] { -3000, 1000 })
        {
            if (HasTouchControls) fingers.Look(up);
            else Input.FeedLook(new(0, up));
            GameWorld.RunFrames(2);
        }
        GameWorld.Run(1.5);
    }

    public Dictionary<string, string> Choices() => new()
    {
        ["hand"] = $"{Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId ?? 0}",
        ["pose"] = $"{Actor.PoseState}",
        ["run"] = $"{Hud.Panel<CtrlUI_PlayerControl>().m_MoveJoystick.IsLocked}",
        ["screen"] = $"{Dialog.Newest?.SceneObject.Name ?? "none"}, mouse {(Input.IsMouseCaptured ? "captured" : "free")}",
    };

    /// <summary>He never runs out of anything, so that each key has something to do.</summary>
    void Supply()
    {
        if (Me.StateComp.CurStateType is not (EStateType.Alive or EStateType.FallDown) || Actor.m_WeaponsManger == null) return;
        Me.CharDataOwner.SetCurrentHealth(60);
        if (Me.StateComp.CurStateType == EStateType.FallDown) return;
        foreach (var (slot, id) in new[] { (CharEqpItemType.WeaponMain1, Skylark), (CharEqpItemType.WeaponMain2, gear.Gun), (CharEqpItemType.WeaponAssist, Goods.Raven), (CharEqpItemType.MeleeWeapon, gear.Melee) })
        {
            if (Me.In(slot) == 0 && Me.StateComp.CurSubStateType == ESubStateType.Normal) Hud.Battle.Give(Me, id);
            if (Me.CharData.GetEqpData<CharEqpItemGun>(slot) is not { Bullet: < 3 } gun) continue;
            gun.Bullet = 5;
            Me.ItemNetComp.GetWeapon(gun.NetID)?.InitAmmo(5);
            Actor.m_WeaponsManger.GetWeaponByNetId(gun.NetID)?.InitAmmo(5);
        }
        foreach (var (id, most) in new[] { (gear.Throwable, 3), (Bandage, 6), (Soda, 2), (RifleAmmo, 90), (Configs.Weapon_Slot[gear.Gun].AmmoID, 20) })
            if (Me.CharDataOwner.BagCount(id) is var carried && carried < most) Me.SyncNetComp.GenerateSelfItem(id, (uint)(most - carried));
        var isUsingSkill = SkillField.StateOf(Me).m_ClientCurProgressStateType != SkillExpressionProgressStateType.NO_USEING_STATE;
        if (!isUsingSkill) SkillField.SkillOf(Me).serverChangeSkillUseState(SkillExpressionUseStateType.CAN_USE_STATE);
    }
}
