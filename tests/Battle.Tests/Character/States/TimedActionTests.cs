/*
 * Drives the local player by keys and events and watches body, weapon, effects and HUD through
 * reloads, eating, charging, drawing a sword and rescuing. Short phases are gathered by a callback
 * in Watch, as a look at the end would miss them. Most tests come in pairs, one where the action
 * runs to its end and one where a cancel, jump or step breaks it off. They finish with
 * AssertAtEase, which demands the idle state and the right weapon in the right hand. Two tests
 * look at another player's body instead.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.World;
using static Tavrin.Battle.Tests.Playground;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Battle.Tests.States;

/// <summary>What the local player's body shows while the server times an action, and that his hands are free afterwards.</summary>
public sealed class TimedActionTests
{
    const int Revolver = 10201001, PumpGun = 10106002, BoltRifle = 10103001, Banana = 40401001, Peel = 10403001;

    [Theory, InlineData(Revolver, true), InlineData(PumpGun, true), InlineData(BoltRifle, false)]
    public void Cartridges_go_in_one_by_one_between_opening_and_closing_the_gun(int gunId, bool staysInRightHand)
    {
        var ground = new Playground();
        var ammo = BagRules.AmmoIdOf(gunId);
        var gun = ground.Arm(gunId, ammo, ammo);
        // Two separate shots, with time to settle after each, leave exactly two cartridges to
        // load. With one, the repeated part of the reload would not be tested.
        for (var shot = 0; shot < 2; shot++) Hold(ground, EKey.MouseLeft, seconds: 0.1, thenSeconds: 2);
        Assert.Equal(gun.Magazine - 2, gun.CurAmmo);

        // No time is added after the key, so that the watch below sees the opening clip from its
        // beginning.
        Hold(ground, EKey.R, seconds: 0.05, thenSeconds: 0);
        string[] clips = [ReloadClips.SingleStart, ReloadClips.SingleKeep, ReloadClips.SingleEnd, AnimHelper.Empty];
        var course = new List<string>();
        var idleSeconds = 0f;
        Watch(5, () =>
        {
            // Sums up the time he still spends in the reload with a full magazine. Closing the gun
            // may take only 0.1 seconds beyond the last cartridge.
            if (gun.CurAmmo == gun.Magazine && ground.Actor.AgentState == AgentState.Reload) idleSeconds += Time.Delta;
            // A clip outside the list is noted as "another" and would break the comparison, so no
            // foreign animation can slip in between.
            var clip = clips.FirstOrDefault(ground.Actor.m_Animator!.CurrentState(AnimHelper.UpperLayer).Is, "another");
            // Only changes are noted, so the loop for two cartridges appears once, however often
            // it plays.
            if (course.LastOrDefault() != clip) course.Add(clip);
            // While cartridges go in, the first two guns stay at the right hand's root. The third
            // must hang somewhere else for that time.
            if (clip == ReloadClips.SingleKeep) Assert.Equal(staysInRightHand, gun.transform!.Parent == ground.Actor.m_WeaponsManger!.WeaponRoot);
        });
        Assert.Equal(clips, course);
        Assert.Equal(gun.Magazine, gun.CurAmmo);
        Assert.InRange(idleSeconds, 0, 0.1f);
        AssertAtEase(ground, gun);
    }

    [Theory, InlineData(true, true), InlineData(false, true), InlineData(false, false)]
    public void Food_is_in_the_hand_in_place_of_the_gun_until_it_is_eaten_or_a_jump_ends_that(bool eatsUp, bool hasGun)
    {
        var ground = new Playground();
        var data = ground.Battle.Player.CharDataOwner;
        var gun = hasGun ? ground.Arm(Rifle) : null;
        var hand = ground.Actor.m_WeaponsManger!.WeaponRoot!;
        ground.Battle.Give(ground.Battle.Player, Banana, count: 1);
        data.SetCurrentHealth(10);
        // The food is known by the name of the model under the weapon root.
        bool HoldsFood() => hand.Children.Any(child => child.Name.Contains("Banana"));

        EventCenter.fire(Events.BAG_USE_ITEM, data.bagItemData.Single(entry => entry.ItemID == Banana).NetID, Banana);
        TestBattle.RunUntil(HoldsFood, "the food", seconds: 1.5);
        // The gun must be put away and not just hidden behind the food. For the case without a gun
        // this holds from the start.
        Assert.Null(ground.Actor.m_WeaponsManger.GetActiveWeapon());
        Assert.True(AnimHelper.IsEatAnim(ground.Actor.m_Animator!.CurrentState(AnimHelper.UpperLayer)));

        // The jump comes while the food is in his hand, so it has to end an action that is already
        // under way.
        if (!eatsUp) EventCenter.fire(Events.JumpAction);
        TestBattle.RunUntil(() => !HoldsFood(), "an empty hand", seconds: 10);
        // Eaten up, the banana leaves its peel in the bag. Broken off, the banana itself is still
        // there. Either way there is a single entry, so nothing is doubled.
        Assert.Equal(eatsUp ? Peel : Banana, Assert.Single(data.bagItemData).ItemID);
        AssertAtEase(ground, gun);
    }

    [Fact]
    public void Others_see_the_arrow_leave_an_archers_hand()
    {
        var arena = new Arena();
        arena.Arm(arena.Red, Const.BowId);
        arena.Battle.Run(0.5);
        // Checked first, as the missing arrow after the shot would prove nothing if it had never
        // been shown.
        Assert.True(HoldsArrow(arena.Red.Actor));
        Arena.Send(arena.Red, "Cmd_ChargeState", true);
        arena.Battle.Run(0.5);
        var chest = arena.Red.Transform.Position + Vector3.UnitY * 1.2f;
        Arena.Send(arena.Red, "Cmd_BowBurst", 0.5f, chest, chest, Vector3.UnitZ);
        // Looked at soon after the shot, before a new arrow may be back in the hand.
        arena.Battle.Run(0.2);
        Assert.False(HoldsArrow(arena.Red.Actor));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_drawn_bow_snaps_forward_only_when_it_is_shot(bool shoots)
    {
        var ground = new Playground();
        var body = ground.Actor.m_Animator!;
        var bow = ground.Arm(Const.BowId, BagRules.AmmoIdOf(Const.BowId));

        // The button stays down for a second, long enough to reach the full draw on both the body
        // and the bow.
        Input.FeedKey(EKey.MouseLeft, true);
        ground.Battle.Run(1);
        Assert.True(body.IsInState(ClientSubStateCharge.Charge, AnimHelper.UpperLayer) && bow.m_Animator!.GetBool(AnimHelper.startChargeHashId));
        Assert.Single(Glows());

        // The cancel has to come before the button is let go. In the other order the release would
        // already have shot the arrow.
        if (!shoots) ground.Press(Events.HUD_TIME_TWEEN_ON_CLICK_CANCEL, thenSeconds: 0.05);
        Input.FeedKey(EKey.MouseLeft, false);
        ground.Battle.Run(0.1);
        Assert.Empty(Glows());
        // The arrow is gone right after a shot, but stays in the hand after a cancel.
        Assert.Equal(shoots, !HoldsArrow(ground.Actor));
        var (hasSnapped, tookArrow) = (false, false);
        Watch(2, () =>
        {
            // Both flags stay set once seen, as the snap and the grip for the next arrow pass
            // within the two seconds.
            hasSnapped |= body.IsInState(ClientSubStateCharge.Release, AnimHelper.UpperLayer);
            tookArrow |= body.IsInState(ReloadClips.Launcher, AnimHelper.UpperLayer);
        });
        // The bow has 1 arrow loaded in both cases: after a shot it is the next one, for which he
        // reached, and after a cancel it is the first.
        Assert.Equal((shoots, shoots, 1), (hasSnapped, tookArrow, bow.CurAmmo));
        AssertAtEase(ground, bow);
        Assert.True(HoldsArrow(ground.Actor));

        // Searches the scenes and not the bow, so a glow that was left behind elsewhere would be
        // found too.
        static IEnumerable<ParticleSystem> Glows() => Scenes.FindComponents<ParticleSystem>().Where(static glow => glow.ToString().Contains("fx_bow.prefab"));
    }

    [Fact]
    public void The_sword_glows_while_it_is_charged_and_rushes_when_it_is_let_go()
    {
        var ground = new Playground();
        var sword = ground.Arm(Const.EnergySwordId);
        var glow = sword.transform!.Find("Bone001/fx_sword_5")!.SceneObject;

        // He squats first, so that the standing pose below can only come from the charge.
        ground.Press(Events.SquatAction);
        Input.FeedKey(EKey.MouseLeft, true);
        ground.Battle.Run(2);
        Assert.Equal((AgentState.Charge, eActorState.Stand, true), (ground.Actor.AgentState, ground.Actor.PoseState, glow.Active));
        Input.FeedKey(EKey.MouseLeft, false);
        var effects = new List<string>();
        // Collects the active children of the body again and again, since the effects don't last.
        // Distinct then keeps the order in which they were first seen: number 7 before number 6.
        Watch(1, () => effects.AddRange(ground.Actor.Transform.Children.Where(static child => child.SceneObject.Active).Select(static child => Path.GetFileNameWithoutExtension(child.Name))));
        Assert.Equal(["fx_sword_7", "fx_sword_6"], effects.Distinct().Where(static name => name.StartsWith("fx_", StringComparison.Ordinal)));
        // He must have rushed more than 2 ahead, and the glow of the charge must be off again.
        Assert.Equal((true, false), (ground.Feet.Z > 2, glow.Active));
        AssertAtEase(ground, sword);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_sword_sparks_while_it_is_pulled_out_and_a_step_gives_the_gun_back(bool waits)
    {
        var ground = new Playground();
        var gun = ground.Arm(Rifle);
        var goods = GoodsCreator.SpawnGoods<EnergySwordGoodsBehaviour>(
            Const.EnergySwordId, RESOURCES_RES_NAME.COMMON_ENERGY_SWORD_GOODS, InWorld(Vector3.UnitZ), Vector3.Zero, 0)!;
        var hud = new HudRig(ground.Battle);
        // Names the sword on the ground as the item at hand, which the draw event itself doesn't
        // carry.
        ground.Actor.ActionCenter!.SetCurrentNetId(goods.Get<NetworkIdentity>()!.NetId);

        EventCenter.fire(Events.MSG_ACTION_DRAW);
        Assert.Contains(Ears.Starts(0.8), static start => start.Clip == "sword_draw");
        // The sparks belong to the sword that still lies there, so they are looked up on the shown
        // goods and not on a weapon in his hands.
        var sparks = goods.Get<EnergySwordGoodsBehaviour>()!.GetShowObj()!.Transform.Find("Bone001")!.Children
            .Single(child => child.Name.Contains("fx_sword_4")).SceneObject;
        Assert.True(sparks.ActiveInScene && ground.Actor.m_Animator!.IsInState("Melee_Draw", AnimHelper.OverrideLayer));
        Assert.Null(ground.Actor.m_WeaponsManger!.GetActiveWeapon());
        Assert.Equal((true, "Drawing the sword"), (hud.Shows("TimeBox"), hud.Text("TimeBox/TimeDesc")));

        // A step of a tenth of a second is enough to break the draw off, and the time box must
        // vanish at once.
        if (!waits) Hold(ground, EKey.S, seconds: 0.1, thenSeconds: 0);
        Assert.Equal(waits, hud.Shows("TimeBox"));
        GameWorld.RunFrames(2);
        // After a broken draw the button is offered again, as the sword is still there to be
        // taken. It stays hidden while the draw goes on.
        Assert.Equal(!waits, hud.Shows("DrawBtn"));
        ground.Battle.Run(1);
        Assert.False(sparks.ActiveInScene || hud.Shows("TimeBox"));
        // Whoever waited holds the sword, found by the net id of the goods. Whoever stepped away
        // has his gun back.
        AssertAtEase(ground, waits ? ground.Actor.m_WeaponsManger.GetWeaponByNetId(ground.Actor.ActionCenter.CurrentItemNetId) : gun);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void He_kneels_without_his_gun_by_a_downed_mate_until_the_mate_is_up_or_he_jumps(bool waits)
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("mate", team: TestBattle.PlayerId);
        battle.AddPlayer("enemy");
        var ground = new Playground(battle.Begin());
        var gun = ground.Arm(Rifle);
        mate.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        // From 9 away nobody is offered for rescue and the id stays 0. At 1 the same mate brings
        // up the button, so the distance alone decides.
        battle.Place(mate, InWorld(Vector3.UnitZ * 9));
        battle.Run(0.5);
        Assert.Equal(0u, ground.Actor.RescueUId);
        battle.Place(mate, InWorld(Vector3.UnitZ));
        battle.Run(0.5);
        var hud = new HudRig(battle);
        Assert.True(hud.Shows("RescueBtn"));

        // A short tap of F is enough: a second after it the rescue still goes on without the key.
        Hold(ground, EKey.F, seconds: 0.05, thenSeconds: 1);
        Assert.Equal((false, true, "Helping a teammate up"), (hud.Shows("RescueBtn"), hud.Shows("TimeBox"), hud.Text("TimeBox/TimeDesc")));
        Assert.True(ground.Actor.m_Animator!.IsInState("Rescue"));
        Assert.Null(ground.Actor.m_WeaponsManger!.GetActiveWeapon());

        if (!waits) EventCenter.fire(Events.JumpAction);
        // Time enough for a whole rescue. If he jumped, the mate must still be down after it, so
        // the rescue didn't go on without him.
        battle.Run(5);
        Assert.Equal(waits ? ESubStateType.Normal : ESubStateType.Weak, mate.StateComp.CurSubStateType);
        // The button returns after a jump, since the mate still needs help, and stays away once he
        // is up.
        Assert.Equal((!waits, false), (hud.Shows("RescueBtn"), hud.Shows("TimeBox")));
        Assert.True(ground.Actor.m_Animator.IsInState("Move_Idle"));
        AssertAtEase(ground, gun);
    }

    /// <summary>The airship takes the players on board whatever they are doing.</summary>
    [Fact]
    public void A_reload_that_another_main_state_cuts_off_leaves_the_hands_free()
    {
        var ground = new Playground();
        var state = ground.Battle.Player.StateComp;
        var gun = ground.Arm(Rifle, RifleAmmo, RifleAmmo);
        // One short burst makes room in the magazine but leaves rounds in it, so the reload that
        // follows is the quick one.
        Hold(ground, EKey.MouseLeft, seconds: 0.1, thenSeconds: 0.3);
        Hold(ground, EKey.R, seconds: 0.05, thenSeconds: 0.3);
        Assert.Equal(AgentState.Reload, ground.Actor.AgentState);
        Assert.True(gun.m_Animator!.IsInState(ReloadClips.Quick));

        // Ready replaces the main state in the middle of the reload, so the reload never gets its
        // normal end. What it did to the hands has to be undone by leaving the state.
        state.ChangeCharState(EStateType.Ready);
        ground.Battle.Run(0.1);
        state.ChangeCharState(EStateType.Alive);
        AssertAtEase(ground, gun);
    }

    /// <summary>
    /// Presses the key, lets the battle run, releases it and runs on. Callers pass 0 for the last
    /// time when they want to look at what begins right at the release.
    /// </summary>
    static void Hold(Playground ground, EKey key, double seconds, double thenSeconds)
    {
        Input.FeedKey(key, true);
        ground.Battle.Run(seconds);
        Input.FeedKey(key, false);
        ground.Battle.Run(thenSeconds);
    }

    /// <summary>
    /// Waits 1.5 seconds for hands and animation to settle, then checks that nothing of the action
    /// is left. Null stands for empty hands. A bow belongs at the left root and other weapons at
    /// the right one, and both upper animation layers must be empty, or the arms would still play
    /// the old action.
    /// </summary>
    static void AssertAtEase(Playground ground, WeaponController? weapon)
    {
        ground.Battle.Run(1.5);
        var (weapons, body) = (ground.Actor.m_WeaponsManger!, ground.Actor.m_Animator!);
        Assert.Equal(AgentState.Idle, ground.Actor.AgentState);
        Assert.Equal(weapon?.ConfigId, weapons.GetActiveWeapon()?.ConfigId);
        if (weapon != null) Assert.Same(weapon.IsBowSpecialType() ? weapons.WeaponLeftRoot : weapons.WeaponRoot, weapon.transform!.Parent);
        Assert.True(body.IsInState(AnimHelper.Empty, AnimHelper.UpperLayer) && body.IsInState(AnimHelper.Empty, AnimHelper.OverrideLayer));
    }

    /// <summary>
    /// The dance starts 20 seconds after the wave. It must still be shown 15 seconds later, 35
    /// after the wave began, so no timer of the wave may end it. 45 seconds after its own start it
    /// is over.
    /// </summary>
    [Fact]
    public void An_emote_that_follows_another_is_not_cut_short_by_the_time_of_the_first()
    {
        const int Wave = 80101001, Dance = 80101002;
        var battle = TestBattle.Survival();
        var guest = battle.AddPlayer("guest");
        battle.Begin();
        TestBattle.Command(guest.SyncNetComp, "Cmd_DisplayAction", Wave);
        battle.Run(1);
        Assert.Equal(Clip(Wave), Shown());
        battle.Run(19);
        TestBattle.Command(guest.SyncNetComp, "Cmd_DisplayAction", Dance);
        battle.Run(1);
        Assert.Equal(Clip(Dance), Shown());
        battle.Run(14);
        Assert.True(guest.StateComp.CheckCurSubState(ESubStateType.Display));
        battle.Run(30);
        Assert.True(guest.StateComp.CheckCurSubState(ESubStateType.Normal));

        static string Clip(int emote) => Configs.Expression_Action[emote].ActRes;

        // The emote's clip is put in the animator's place named "Hello", whichever emote it is.
        // Null is returned when the layer doesn't show an emote, so a clip left there from before
        // doesn't count.
        string? Shown() => guest.Actor.m_Animator!.IsInState("Display", AnimHelper.OverrideLayer) ? guest.Actor.m_Animator.GetClip("Hello")?.Name : null;
    }

    /// <summary>
    /// Leaves out the first letter so that the search finds the model's name with a capital or a
    /// small a.
    /// </summary>
    static bool HoldsArrow(CharacterActor archer) => archer.SceneObject.GetAllInChildren<MeshRenderer>().Exists(static model => model.ToString().Contains("rrow"));
}
