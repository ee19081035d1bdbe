/*
 * Presses weapon keys while other things happen to the player, such as medicine, emotes, falls,
 * water and mounts, and checks that he ends with the weapon that the keys ask for. The constructor
 * sets up a survival battle with four weapons and leaves the hands empty. Begin and End start and
 * stop a trouble by name, Supply refills the bag and health, and Held tells what is in hand as a
 * key. Reading Held also asserts that HUD, client and server agree, so it belongs after a wait in
 * which a switch can finish.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Ui;
using Tavrin.World;
using static Tavrin.Battle.Tests.HudRig;

namespace Tavrin.Battle.Tests;

/// <summary>The weapon keys, whatever else a player is doing.</summary>
public class WeaponSwitchTests
{
    const int Emote = 80101001, FlyEgg = 40404001;

    /// <summary>
    /// The place of a key in this list is also the index of its slot in the panel.
    /// </summary>
    static readonly EKey[] gunKeys = [EKey.D1, EKey.D2, EKey.D3];
    /// <summary>
    /// The random test draws evenly from this list, so a key that stands twice comes twice as
    /// often: each gun key and G have 2 chances in 21.
    /// </summary>
    static readonly EKey[] keys =
    [
        .. gunKeys, .. gunKeys, EKey.X, EKey.G, EKey.G, EKey.H, EKey.D5, EKey.R, EKey.B, EKey.C, EKey.Z, EKey.Space, EKey.F, EKey.MouseLeft, EKey.MouseRight, EKey.W, EKey.S,
    ];

    readonly TestBattle battle;
    readonly HudRig hud;
    SceneObject? water;

    public WeaponSwitchTests()
    {
        battle = TestBattle.Survival(teamSize: 2);
        battle.AddPlayer("mate", TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        hud = new HudRig(battle.Begin());
        battle.Place(enemy, new Vector3(300, 0.1f, 300)); // out of the reach of what he throws
        BattleHelper.GetNetManager<PoisonCircle>()!.SceneObject.Active = false;
        // A bomb on the enemy would end the battle.
        BattleHelper.GetNetManager<BombingAreaManager>()!.StopAllRoutines();
        battle.Place(hud.Player, new Vector3(700, 0.1f, 700));
        foreach (var id in new[] { Shooter.Rifle, Shooter.Submachine, Shooter.Pistol, Shooter.Bat }) battle.Give(hud.Player, id);
        Supply();
        battle.Run(1);
        // Taking weapons leaves one in hand, so X puts it away and each test starts from empty
        // hands.
        Tap(EKey.X, thenSeconds: 1);
    }

    CharacterNetCore Me => hud.Player;

    WeaponsManger Weapons => hud.Actor.m_WeaponsManger!;

    CtrlUI_WeaponInfo Panel => hud.Panel<CtrlUI_WeaponInfo>();

    /// <summary>What the player holds: a slot's key, G for a grenade or melee weapon, or none.</summary>
    EKey Held
    {
        get
        {
            // The lit slots and the grenade box are collected together, so that two signs lit at
            // once are caught by the count below.
            var lit = Enumerable.Range(0, gunKeys.Length).Where(slot => Panel.Slots[slot].isOn).Select(slot => gunKeys[slot]).ToList();
            if (hud.Panel<CtrlUI_QuickItemBox>().IsThrowableInHand) lit.Add(EKey.G);
            var inHand = Weapons.GetActiveWeapon();
            // The server's weapon is looked up by its net id among the client's, so both sides
            // must mean the same object, or both none.
            Assert.Equal(inHand, Me.ItemNetComp.GetActiveWeapon() is { } server ? Weapons.GetWeaponByNetId(server.NetId) : null);
            Assert.Equal(Weapons.ActiveGrenade?.NetId, Me.CharData.GetEqpDataOrin(CharEqpItemType.Grenade)?.NetID);
            var holdsGun = inHand is { IsGun: true };
            // Empty hands, Riot, light nothing. Anything else lights exactly one sign.
            Assert.Equal(Weapons.CurWeaponType == CurWeaponType.Riot ? 0 : 1, lit.Count);
            // A lit slot must show the very gun in hand, not just some gun. A melee weapon or
            // grenade lights G instead.
            if (holdsGun) Assert.Equal(inHand!.WeaponIndex, Panel.Slots[Array.IndexOf(gunKeys, lit[0])].WeaponIndex);
            else if (lit.Count > 0) Assert.Equal(EKey.G, lit[0]);
            return lit.Count > 0 ? lit[0] : EKey.None;
        }
    }

    [Theory]
    [InlineData(EKey.X, "medicine"), InlineData(EKey.G, "medicine"), InlineData(EKey.D2, "medicine")]
    [InlineData(EKey.X, "emote"), InlineData(EKey.G, "emote"), InlineData(EKey.D2, "emote")]
    [InlineData(EKey.X, "fall"), InlineData(EKey.G, "fall"), InlineData(EKey.X, "water"), InlineData(EKey.G, "water")]
    public void The_weapon_that_he_was_reaching_for_comes_after_what_cut_him_off(EKey before, string cut)
    {
        Tap(before, thenSeconds: 1);
        // He is cut off 0.15 seconds into the reach, while the gun is not yet drawn.
        Tap(EKey.D1, thenSeconds: 0.15);
        Begin(cut);
        battle.Run(1);
        Assert.Null(Weapons.GetActiveWeapon());
        End(cut);
        // For a medicine or an emote End only fills up his health, so this wait is long enough for
        // them to run out by themselves.
        battle.Run(6);

        Assert.Equal(EKey.D1, Held);
        Tap(EKey.D3, thenSeconds: 1);
        Assert.Equal(EKey.D3, Held);
    }

    /// <summary>Also when it ends so early that the hands are not yet free.</summary>
    [Theory, InlineData(EKey.D1, 0.2), InlineData(EKey.D1, 0.32), InlineData(EKey.D1, 0.6), InlineData(EKey.G, 0.2), InlineData(EKey.G, 0.6), InlineData(EKey.G, 8)]
    public void A_medicine_gives_back_what_he_held_however_soon_it_ends(EKey held, double seconds)
    {
        Tap(held, thenSeconds: 1);
        Assert.Equal(held, Held);
        Begin("medicine");
        battle.Run(seconds);
        // The same event as a click on the HUD's cancel button. The shorter times cancel while the
        // hands are still busy putting the weapon away.
        EventCenter.fire(Events.HUD_TIME_TWEEN_ON_CLICK_CANCEL);
        battle.Run(2);
        Assert.Equal(held, Held);
    }

    [Fact]
    public void His_gun_comes_back_after_the_last_grenade_though_his_hand_hears_of_that_later()
    {
        Tap(EKey.D1, thenSeconds: 1);
        var slot = Weapons.GetActiveWeapon()!.WeaponIndex;
        Weapons.SwitchGrenade_Req(Me.CharDataOwner.bagItemData.First(static entry => entry.ItemID == Frag).NetID);
        battle.Run(1);
        Assert.NotNull(Weapons.ActiveGrenade);
        // Called while the grenade still counts as active, so the news that the grenades are gone
        // comes before the hand has heard of it. The slot tells which gun to return to.
        Weapons.OnGrenadesGone(slot);
        battle.Run(1);
        Assert.Equal(EKey.D1, Held);
    }

    [Fact]
    public void His_hands_are_free_again_when_the_server_never_answers()
    {
        // This switch stands apart from the player's own. Its reading of the hands is always
        // empty, so slot 9 is never seen to arrive.
        var change = new WeaponSwitch(hud.Actor, static () => Grip.Empty);
        change.Begin(Grip.Weapon(slot: 9));
        battle.Run(2);
        // The wait is given up somewhere between 2 and 2.5 seconds. The outcome is then what the
        // hands really hold, not what was asked for.
        Assert.True(change.IsPending);
        battle.Run(0.5);
        Assert.Equal((false, Grip.Empty), (change.IsPending, change.Outcome));
    }

    /// <summary>Also when the keys come faster than weapons change.</summary>
    [Theory, InlineData(0.05), InlineData(0.2), InlineData(0.35), InlineData(1)]
    public void He_ends_with_what_he_pressed_last(double pauseSeconds)
    {
        foreach (var last in gunKeys)
        {
            // The last key comes twice in a row, since a second press must not put the weapon away
            // again. With a pause of 0.05 seconds all five presses fall within a quarter of a
            // second.
            foreach (var key in new[] { EKey.D1, EKey.D2, EKey.D3, last, last }) Tap(key, thenSeconds: pauseSeconds);
            battle.Run(1);
            Assert.Equal(last, Held);

            foreach (var key in new[] { EKey.D1, EKey.D2, EKey.X }) Tap(key, thenSeconds: pauseSeconds);
            battle.Run(1);
            Assert.Equal(EKey.None, Held);
        }
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void After_ten_minutes_of_every_key_at_every_moment_the_keys_still_bring_what_they_show(int seed)
    {
        Time.FrameCap = 30;
        // A fixed seed repeats the same choices, so a failing run can be played again.
        var random = new Random(seed);
        string[] troubles = ["medicine", "emote", "fall", "water", "ride", "hurt"];
        // A round is 28 seconds of random keys, 10 of rest and about 4 of checks, so 15 rounds
        // make some ten and a half minutes.
        for (var round = 0; round < 15; round++)
        {
            Supply();
            var trouble = "";
            for (var end = Time.Now + 28; Time.Now < end;)
            {
                var key = keys[random.Next(keys.Length)];
                // One step in eight turns the wheel by -1 or 1 instead of feeding the key.
                // Otherwise the key goes down two times in three.
                if (random.Next(8) == 0) Input.FeedScroll(random.Next(2) * 2 - 1);
                else Input.FeedKey(key, random.Next(3) > 0);
                GameWorld.RunFrames(random.Next(1, 12));
                // Usually lets the key go, but one time in six leaves it down, so that keys also
                // overlap and stay held over later steps.
                Input.FeedKey(key, random.Next(6) == 0);
                // One step in twelve changes the trouble. The old one ends first, and half of the
                // time none follows: an empty name matches no case in Begin.
                if (random.Next(12) != 0) continue;
                End(trouble);
                trouble = random.Next(2) == 0 ? "" : troubles[random.Next(troubles.Length)];
                Begin(trouble);
            }
            // Keys may still be down from the last steps, and a held one would go on acting during
            // the rest and the checks.
            foreach (var key in keys) Input.FeedKey(key, false);
            End(trouble);
            battle.Run(10);

            foreach (var key in gunKeys.Append(EKey.G))
            {
                Tap(key, thenSeconds: 0.7);
                Assert.Equal(key, Held);
            }
            Tap(EKey.X, thenSeconds: 0.7);
            Assert.Equal(EKey.None, Held);
            // From empty hands, one turn of the wheel downwards must bring the last gun slot.
            Input.FeedScroll(-1);
            battle.Run(0.7);
            Assert.Equal(gunKeys[^1], Held);
        }
    }

    void Supply()
    {
        foreach (var (id, most) in new[] { (Frag, 5), (Bandage, 10), (Soda, 5), (RifleAmmo, 90) })
        {
            // Only the shortfall is made: with 60 rounds of 90 he gets 30. The check against the
            // full amount also keeps the number above zero before it becomes unsigned.
            var carried = Me.CharDataOwner.bagItemData.Where(entry => entry.ItemID == id).Sum(entry => entry.Count);
            if (carried < most) Me.SyncNetComp.GenerateSelfItem(id, (uint)(most - carried));
        }
        Me.CharDataOwner.SetCurrentHealth(Me.CharDataOwner.maxHealth);
    }

    /// <summary>
    /// End has to come before the next Begin, because the field holds just one body of water.
    /// </summary>
    void Begin(string what)
    {
        switch (what)
        {
            case "medicine":
                // Lowered first, so that there is something to heal when H is pressed.
                Me.CharDataOwner.SetCurrentHealth(30);
                Tap(EKey.H, thenSeconds: 0.05);
                break;
            case "emote":
                EventCenter.fire(Events.MSG_MOTION_SHOW, Emote);
                break;
            case "fall":
                Me.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
                break;
            case "water":
                water = new SceneObject("water") { Layer = ELayer.Water };
                // The thin surface lies 3 above his position and reaches 100 to each side, so he
                // is under it at once and cannot walk out quickly. As a trigger it does not block
                // him.
                water.Transform.Position = Me.Transform.Position + Vector3.UnitY * 3;
                var surface = water.Add<BoxCollider>();
                surface.Size = new Vector3(200, 0.02f, 200);
                surface.IsTrigger = true;
                break;
            case "ride":
                Me.Get<MountInteraction>()!.Mount(FlyEgg);
                break;
            case "hurt":
                hud.Hurt(20);
                break;
        }
    }

    void End(string what)
    {
        if (what == "fall") Me.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Normal);
        if (what == "ride") EventCenter.fire(Events.CMD_GETOFF_MOUNT);
        // Not tied to the name, so water goes away and health is filled whichever trouble ends,
        // also when there was none.
        water?.DestroyNow();
        water = null;
        Me.CharDataOwner.SetCurrentHealth(Me.CharDataOwner.maxHealth);
    }
}
