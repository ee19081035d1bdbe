/*
 * Presses keys in a running battle and boils down what changes to a short text. A press is made
 * twice in a row, and the second starts from whatever the first left behind. Each time the state
 * is sampled as a dictionary of facts before the key goes down and again after every watched
 * frame, while sounds and the messages that reach the mate are gathered beside it. The samples are
 * then compared, facts that follow from others are dropped, and the rest is joined into words. The
 * samples must all hold the same kinds, since the comparison looks them up by the first one.
 */
using Tavrin.App;
using Tavrin.Battle.Tests.Items;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Skills;
using Tavrin.Ui;
using Tavrin.View;
using static Tavrin.Character.AgentActionFactory.AgentState;

namespace Tavrin.Battle.Tests;

/// <summary>Presses a key twice, and says in a few words what its player sees of it, and his mate.</summary>
sealed class KeyTrial
{
    public const int Smoke = 10402001;
    /// <summary>The row of J, and then the first emote's key.</summary>
    public const string Dance = "J,1";

    const string EmotesView = "BattleMotionShowView";

    /// <summary>
    /// The ammunition of the weapon in this slot is the "shoot" fact, so a loss of it counts as a
    /// shot.
    /// </summary>
    const int BowSlot = 1;
    /// <summary>
    /// A key is down for 6 frames and then watched for 9 more, or for 30 with F and 17 with the
    /// middle button. The 60 is only a limit on waiting, which ends sooner once the weapons are
    /// changed.
    /// </summary>
    const int FramesHeld = 6, FramesFree = 9, FramesToPickUp = 30, FramesToMark = 17, FramesToChangeWeapons = 60;
    /// <summary>What is over sooner nobody sees.</summary>
    const int FramesSeen = 2;

    /// <summary>What the HUD plays for the player alone. A key that does nothing plays none.</summary>
    static readonly int[] clicks = [27, 28, 31, 95, 96, 97, 98, 99];

    /// <summary>
    /// Translates raw values of the samples, such as enum names, view names, config ids and message
    /// texts. A value without a row is still reported, in lower case and with underscores. A value
    /// may have one row only, as ToDictionary throws on a repeated key.
    /// </summary>
    static readonly Dictionary<string, string> words = new (string Value, string Word)[]
    {
        ("Squat", "crouch"), ("Prone", "lie"), ("Weak", "down"),
        ("UseItem", "heal"), ("Hold", "prime"), ("ManualReload", "bolt"), ("Burst", "rush"), ("Display", "dance"), ("Attack", "hit"),
        ("BagView", "bag"), ("bigMap", "map"), ("TalkSubView", "chat"), ("BattleSettingView", "menu"), (EmotesView, "emotes"),
        ("Airplane", "aboard"), ("AirshipJump", "jump"), ("AirshipOpen", "wings"),
        ("recChatBg", "phrases"), ("Nothing to mark here", "!mark"), ("You can’t do that now", "!now"), ("Stopped talking", "talk~"), ("You have asked your team to jump along", "ask"),
        ("You can’t pick that up now", "!take"), ("You can’t crouch here", "!crouch"), ("You can’t lie down here", "!lie"), ("You can’t lie down with the bow", "!lie"), ("You are healthy enough", "!healthy"),
        ("You can’t use the skill now", "!skill"), ("Not while your skill is running", "!busy"), ("The skill is still active", "!active"), ("The skill is not ready", "!ready"),
        ($"{Goods.Skylark}", "rifle"), ($"{Const.BowId}", "bow"), ($"{Goods.Raven}", "pistol"), ($"{Goods.Bat}", "bat"), ($"{Smoke}", "smoke"), ($"{Const.EnergySwordId}", "sword"),
    }.ToDictionary(static row => row.Value, static row => row.Word);

    /// <summary>What goes without saying beside something else.</summary>
    static readonly Dictionary<string, string[]> implied = new()
    {
        ["life"] = ["pose", "action", "hand", "mode", "aim", "way"],
        ["skill"] = ["hand", "mode", "aim", "way", "fire"],
        ["action"] = ["hand", "mode", "aim"],
        ["screen"] = ["aim", "way"],
        ["pointer"] = ["aim"],
        ["hand"] = ["mode", "aim"],
        ["take"] = ["told"],
    };

    readonly HudRig hud;
    /// <summary>
    /// Names of the calls that reach the mate. It is handed over once in the constructor, so it has
    /// to be cleared between presses and not replaced.
    /// </summary>
    readonly List<string> mateHears = [];
    /// <summary>
    /// The players in use just before the press. What was sounding already must not pass for the
    /// click of this key.
    /// </summary>
    List<AudioPlayObj> heard = [];
    bool clicked;

    public KeyTrial(HudRig hud, CharacterNetCore mate)
    {
        this.hud = hud;
        hud.Battle.GuestOf(mate).Told = mateHears;
    }

    /// <summary>"crouch/stand" is what the first and what the second press does.</summary>
    public string Press(string name, EKey[] keys)
    {
        // Tuple items are evaluated from left to right, so the second press meets the state the
        // first one left. The order matters for keys that toggle.
        var (first, second) = (PressOnce(name, keys), PressOnce(name, keys));
        return first == second ? first : $"{first}/{second}";
    }

    /// <summary>What a key must find, and leave behind for the next.</summary>
    public string State() => string.Join(' ', Look().Where(static fact => fact.Key is not ("told" or "take" or "throw" or "shoot" or "medicine")).Select(static fact => fact.Value).Where(static value => value != ""));

    string PressOnce(string name, EKey[] keys)
    {
        // A message from an earlier press would otherwise be sampled as if it were there before
        // this one; the frame that follows lets the view react.
        using (var hide = LuaManager.FindFunction("ViewHelper", "hideFlowMsg")) hide?.Call();
        GameWorld.RunFrames(1);
        mateHears.Clear();
        clicked = false;
        heard = [.. AudioMgr.instance!.PlayersInUse];
        // This first sample is the "before" of every comparison, so it has to be taken before any
        // input is fed.
        List<Dictionary<string, string>> seen = [Look()];
        // The emote's key means something only while the list is open, so J comes first. If the
        // list does not open, no key is pressed, but the frames are watched all the same.
        if (name == Dance) keys = OpenEmotes() ? keys : [];
        foreach (var key in keys) Input.FeedKey(key, isDown: true);
        if (name == "wheel") Input.FeedScroll(-1);
        Watch(1, seen);
        // The look is moved only after E has been down for a frame, and the remaining five of the
        // six frames show the effect.
        if (name == "E") Input.FeedLook(new(50, 0));
        Watch(FramesHeld - 1, seen);
        foreach (var key in keys) Input.FeedKey(key, isDown: false);
        Watch(name == "F" ? FramesToPickUp : name == "middle" ? FramesToMark : FramesFree, seen);
        // Getting on a mount takes longer than a pick-up, so with F the watch goes on until he is
        // off it again, for 360 frames at most. The next loop then waits for a change of weapons
        // to end, so that the last sample shows the weapon he ends up with.
        for (var i = 0; i < 6 * FramesToChangeWeapons && name == "F" && hud.Actor.IsOnMount; i++) Watch(1, seen);
        for (var i = 0; i < FramesToChangeWeapons && hud.Actor.ChangeWeapon; i++) Watch(1, seen);
        // The list is closed for the sake of the next press. No sample is taken after this, so the
        // closing does not appear in the description.
        if (name == Dance && Dialog.Newest?.SceneObject.Name == EmotesView) HudRig.Tap(EKey.Escape);
        return Describe(name, seen);
    }

    static bool OpenEmotes()
    {
        HudRig.Tap(EKey.J);
        return Dialog.Newest?.SceneObject.Name == EmotesView;
    }

    /// <summary>
    /// Compares the first sample with the last and with those between. If "screen" goes from "" to
    /// "BagView" the word is "bag", and the way back gives "-bag". A screen that is there for three
    /// frames and gone at the end gives "bag~", while one of two frames is left out.
    /// </summary>
    string Describe(string name, List<Dictionary<string, string>> seen)
    {
        var said = new Dictionary<string, string>();
        // A mark and a shot count only if the mate was told of them; the player's own samples play
        // no part here.
        if (mateHears.Contains("TargetRpcReveiceMsg")) said["mark"] = "mark";
        if (mateHears.Contains("Rpc_OnFire")) said["fire"] = "fire";
        if (clicked) said["click"] = "click";
        foreach (var (kind, before) in seen[0])
        {
            var (all, after) = (seen.Select(look => look[kind]).ToList(), seen[^1][kind]);
            // The medicine shown matters for key 5 alone. With the dance the screen is left out
            // because the trial itself opened the emotes.
            if ((kind == "medicine" && name != "5") || (kind == "screen" && name == Dance)) continue;
            // If a text was there at first, the last one that is not empty counts, so its fading
            // is not taken for the final state. The first sample always meets the condition, so
            // Last finds something.
            if (kind == "told") after = all.Last(text => text != "" || text == all[0]);
            // These three are numbers, and only their direction counts: "take" needs more at the
            // end than before, the other two need less.
            if (kind is "take" or "throw" or "shoot")
            {
                if (kind == "take" ? int.Parse(after) > int.Parse(before) : int.Parse(after) < int.Parse(before)) said[kind] = kind;
            }
            else if (kind == "air")
            {
                // That he lands is no work of the key.
                if (all.Find(value => value != "" && value != before) is { } leap) said[kind] = WordFor(leap);
            }
            else if (after != before) said[kind] = after != "" ? WordFor(after) : $"-{WordFor(before)}";
            else if (all.Where(value => value != before).GroupBy(static value => value).FirstOrDefault(static group => group.Count() > FramesSeen) is { } meanwhile)
                said[kind] = meanwhile.Key != "" ? WordFor(meanwhile.Key) + "~" : $"-{WordFor(before)}~";
        }
        // One frame of it is enough, whatever the action is at the end. It has to be set before
        // the next line, so that the rush too hides the hand, mode and aim that go with it.
        if (seen.Exists(static look => look["action"] == "Burst")) said["action"] = "rush";
        // A "skill" removes "hand" and "fire", for example. Something that has ended, such as
        // "-hit", hides nothing, but a closed screen still hides aim and way. The list is complete
        // before the first removal, so a kind that is itself removed still hides its own.
        foreach (var kind in said.Where(static word => word.Key == "screen" || !word.Value.StartsWith('-')).SelectMany(static word => implied.GetValueOrDefault(word.Key, [])).ToList()) said.Remove(kind);
        // When he is done, the rifle comes back by itself.
        if (said.GetValueOrDefault("hand") == "rifle" && said.GetValueOrDefault("action")?.StartsWith('-') == true) said.Remove("hand");
        // The click is worth a word only when the key did nothing else that shows.
        if (said.Count > 1) said.Remove("click");
        // Gained and lost facts run together, so "lie" and "-bag" read "lie-bag". A single dot
        // stands for no change at all.
        return said.Count == 0 ? "." : string.Join('+', said.Values).Replace("+-", "-", StringComparison.Ordinal);

        static string WordFor(string value) => words.GetValueOrDefault(value, value.ToLowerInvariant().Replace(' ', '_'));
    }

    /// <summary>
    /// Goes frame by frame, since a change that comes and goes within the span would be missed by
    /// one sample at its end. The click flag stays set once a new player has a listed sound.
    /// </summary>
    void Watch(int frames, List<Dictionary<string, string>> seen)
    {
        for (var i = 0; i < frames; i++)
        {
            GameWorld.RunFrames(1);
            seen.Add(Look());
            clicked |= AudioMgr.instance!.PlayersInUse.Except(heard).Any(static player => clicks.Contains(player.m_AudioSetting.Id));
        }
    }

    /// <summary>
    /// One sample of what can be seen now. An empty string means there is nothing to say of a kind,
    /// and the kind is still listed because the comparison reads it from every sample.
    /// </summary>
    Dictionary<string, string> Look()
    {
        var (me, actor) = (hud.Player, hud.Actor);
        var (state, weapons) = (me.StateComp.CurStateType, actor.m_WeaponsManger!);
        var (gun, rig) = (weapons.GetActiveWeapon(), actor.playerController);
        // After a win the agent's state is not reported as an action, though it still keeps "ring"
        // empty.
        var hasWon = rig is { HasWon: true };
        var isBusy = actor.AgentState != Idle;
        return new()
        {
            ["life"] = state switch { EStateType.Alive => "", EStateType.ParachutingState => $"{me.StateComp.CurSubStateType}", _ => $"{state}" },
            ["pose"] = $"{actor.PoseState}",
            ["air"] = actor.isSuperJumping ? "flip" : actor.IsJumping ? "jump" : "",
            ["way"] = actor.IsStandingStill ? "" : actor is { Running: true, PoseState: not eActorState.Weak } ? "run" : "walk",
            ["ride"] = actor.IsOnMount ? "ride" : "",
            ["action"] = isBusy && !hasWon ? $"{actor.AgentState}" : "",
            ["ring"] = !isBusy && state == EStateType.Alive && (hud.Shows("TimeBox") || hud.Shows("ActionGroup/ReloadBtn/Mask")) ? "ring" : "",
            ["skill"] = SkillField.StateOf(me).m_ClientCurProgressStateType == SkillExpressionProgressStateType.NO_USEING_STATE ? "" : "skill",
            ["hand"] = gun != null ? $"{gun.ConfigId}" : weapons.ActiveGrenade is { } grenade ? $"{grenade.ConfigId}" : "bare",
            ["mode"] = gun is { IsGun: true } ? $"{gun.CurFireType}" : "",
            ["aim"] = actor.IsAim ? "aim" : "",
            ["glance"] = rig is { LooksAside: true } ? "look" : "",
            ["medicine"] = hud["RecConsume/ConsumeBox/UseBtn/UseIcon"].Get<Image>()!.Sprite?.Name ?? "",
            ["take"] = $"{me.ItemNetComp.GetAmmo(Goods.Skylark)}",
            ["throw"] = $"{me.CharDataOwner.BagCount(Smoke)}",
            ["shoot"] = $"{weapons.GetWeaponAtSlotIndex(BowSlot)?.CurAmmo ?? 0}",
            ["wheel"] = string.Join(' ', hud.ShownChildren("chainWheel").Select(static wheel => wheel.Name)),
            ["screen"] = Dialog.Newest?.SceneObject.Name ?? "",
            ["pointer"] = hud.Root.Get<Bindings>() is { IsPointerFreed: true } ? "pointer" : "",
            ["watched"] = CharacterManager.GetLocalCharacter() is { } watched && watched != me ? watched.CharData.curName : "",
            ["profile"] = HudRig.FindView("WatchBattleView/Panel/boxInfo") is { ActiveInScene: true } ? "profile" : "",
            ["told"] = HudRig.FindView("FlowMsgView")?.GetInChildren<Text>()?.Value ?? "",
        };
    }
}
