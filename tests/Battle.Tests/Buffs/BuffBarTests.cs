/*
 * Checks the buff bar and the tile of the skill key on the HUD against the buffs that a player
 * has. A HudRig gives a battle with its HUD; tests add or remove buffs on the server side, run
 * some frames so that the HUD follows, and read icons, texts and colours. The bar puts the latest
 * buff first, and several tests match icons to buffs by that order. An icon counts as lit when it
 * has a child besides its caption. Time matters throughout, as the helpers that read the HUD often
 * move the battle on as well.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests;

public sealed class BuffBarTests
{
    const int Sprint = 60130001, QuickHands = 60121001, Blink = 60121208, Sturdy = 60121035;

    [Fact]
    public void The_bar_shows_a_buff_first_explains_it_and_blinks_before_its_end()
    {
        var hud = new HudRig();
        hud.Player.Buffer.ServerDoAddBuffer(QuickHands);
        hud.Player.Buffer.ServerDoAddBuffer(Sprint);
        GameWorld.RunFrames(3);
        var icons = hud.ShownChildren("BoxBuffer");
        Assert.Equal(2, icons.Count);
        // In Training each has its name beside it, before he frees the pointer.
        Assert.All(icons, static icon => Assert.All(icon.Find("caption")!.Components.OfType<CanvasGroup>(), static group => Assert.Equal(1, group.Alpha)));

        HudRig.Hold(EKey.LeftAlt);
        // Sprint was given last, so its icon is the first one; the name in the description
        // confirms it.
        HudRig.Touch(1, Canvas.WorldToScreen(icons[0].Transform.Position));
        Assert.Equal(Configs.Buff_Data[Sprint].BuffName, HudRig.FindView("BuffDescView")!.Find("name")!.Get<Text>()!.Value);
        Assert.Equal(1, FaintestIn(icons[0], seconds: 2.5));
        // The first 2.5 s must pass at full brightness. Blinking has to come within the next 1.5
        // s, shortly before the buff ends.
        Assert.InRange(FaintestIn(icons[0], seconds: 1.5), 0, 0.2f);

        GameWorld.Run(seconds: 1.5);
        Assert.Equal([icons[1]], hud.ShownChildren("BoxBuffer"));
        // The description closes together with the buff it explains.
        Assert.Null(HudRig.FindView("BuffDescView"));

        // The end of another one leaves him what he reads.
        HudRig.Touch(2, Canvas.WorldToScreen(icons[1].Transform.Position));
        hud.Player.Buffer.ServerDoAddBuffer(Sprint);
        GameWorld.RunFrames(3);
        hud.Player.Buffer.ServerDoRemoveBuffer(Sprint);
        GameWorld.RunFrames(3);
        Assert.NotNull(HudRig.FindView("BuffDescView"));
    }

    [Fact]
    public void An_icon_whose_buff_is_given_again_blinks_before_the_new_end()
    {
        var hud = new HudRig();
        hud.Player.Buffer.ServerDoAddBuffer(Sprint);
        GameWorld.Run(seconds: 4);
        // Given again after 4 s, when the first run is near its end. Had the time not started
        // anew, the icon would blink or vanish within the 2.5 s checked below.
        hud.Player.Buffer.ServerDoAddBuffer(Sprint);
        GameWorld.RunFrames(3);
        var icon = Assert.Single(hud.ShownChildren("BoxBuffer"));
        Assert.Equal(1, FaintestIn(icon, seconds: 2.5));
        Assert.InRange(FaintestIn(icon, seconds: 1.5), 0, 0.2f);
    }

    [Fact]
    public void Cards_give_their_buffs_and_a_key_blinks_forward_when_it_has_cooled_down()
    {
        var backend = new TestBackend
        {
            Player = static data =>
            {
                // Three cards are chosen, but only the last two appear in the buffer list and on
                // the bar once the battle has begun.
                data.CardSkillIds = [60201001, Blink, Sturdy];
                return data;
            },
        };
        var battle = TestBattle.Survival(backend: backend);
        battle.AddBot("enemy");
        var hud = new HudRig(battle);
        // A use in the warm-up saves the short first cooldown for the fight.
        HudRig.Tap(EKey.D6, thenSeconds: 0.3);
        Assert.Equal("25", hud.Text("BuffSkillBtn/Mask/Text"));
        // Waits out the 25 s of the warm-up use, so that the key is ready when the fight begins.
        GameWorld.Run(seconds: 26);
        battle.Begin();
        GameWorld.Run(seconds: 0.5);
        Assert.Equal([Blink, Sturdy], hud.Player.Buffer.bufferList);
        Assert.Equal((115, 2), (hud.Player.CharDataOwner.currentHealth, hud.ShownChildren("BoxBuffer").Count));

        Assert.Equal(8, MetresByKey(), 1);
        // The first use in the fight cools down in 10 s, the later one in 25.
        Assert.Equal("10", hud.Text("BuffSkillBtn/Mask/Text"));
        // A press during the cooldown must not move him.
        Assert.Equal(0, MetresByKey(), 1);
        GameWorld.Run(seconds: 10.5);
        Assert.False(hud.Shows("BuffSkillBtn/Mask"));
        Assert.Equal(8, MetresByKey(), 1);
        Assert.Equal("25", hud.Text("BuffSkillBtn/Mask/Text"));
        battle.Leave();

        double MetresByKey()
        {
            // No time passes after the tap, so that the whole way of the blink falls into the 0.3
            // s measured next.
            HudRig.Tap(EKey.D6, thenSeconds: 0);
            return hud.MetresIn(seconds: 0.3);
        }
    }

    [Fact]
    public void The_tile_of_a_key_shows_each_skill_that_it_uses()
    {
        const int ScoutBird = 60121013;
        var hud = new HudRig();
        // The buffs add up over the rounds: the first shows one picture, the second both. The
        // names are sorted, so their places on the tile do not matter.
        foreach (var (id, pictures) in ((int, string[])[])[(Blink, ["blink"]), (ScoutBird, ["blink", "scout_bird"])])
        {
            hud.Player.Buffer.ServerDoAddBuffer(id);
            GameWorld.RunFrames(3);
            Assert.Equal(pictures, hud.ShownChildren("BuffSkillBtn/Icons").Select(static icon => icon.Get<Image>()!.Sprite!.Name).Order());
        }
        hud.Player.Buffer.ServerDoRemoveBuffer(Blink);
        GameWorld.RunFrames(3);
        Assert.Equal("scout_bird", Assert.Single(hud.ShownChildren("BuffSkillBtn/Icons")).Get<Image>()!.Sprite!.Name);
    }

    [Fact]
    public void Whoever_presses_the_key_on_a_ride_reads_why_nothing_happens()
    {
        var player = new HudRig().Player;
        player.Buffer.ServerDoAddBuffer(Blink);
        // Set directly, which spares the test an actual ride.
        player.Actor.IsOnCableway = true;
        HudRig.Tap(EKey.D6, thenSeconds: 0.2);
        Assert.Equal(LanguageUtil.GetDescTextByKey(1153), HudRig.FindView("FlowMsgView")!.GetInChildren<Text>()!.Value);
    }

    [Fact]
    public void A_buff_that_answers_an_event_flashes_for_a_second_and_a_lasting_one_shines_while_it_is_active()
    {
        const int BlastExpert = 60801001, Slippery = 60121021;
        var hud = new HudRig();
        hud.Player.Buffer.ServerDoAddBuffer(Slippery);
        hud.Player.Buffer.ServerDoAddBuffer(BlastExpert);
        // The order is that of the bar: BlastExpert, given last, comes first and Slippery second.
        Assert.Equal([false, false], LitAfter(seconds: 0.2));
        foreach (var key in (EKey[])[EKey.W, EKey.LeftShift]) HudRig.Hold(key);
        // Receiving the grenade is the event that BlastExpert answers, while W with Shift keeps
        // Slippery active.
        hud.Battle.Give(hud.Player, HudRig.Frag);
        Assert.Equal([true, true], LitAfter(seconds: 0.8));
        // Now 1.3 s have passed since the grenade, so the flash of one second is over. Slippery
        // goes on until Shift is let go.
        Assert.Equal([false, true], LitAfter(seconds: 0.5));
        HudRig.Hold(EKey.LeftShift, isDown: false);
        Assert.Equal([false, false], LitAfter(seconds: 0.2));

        IEnumerable<bool> LitAfter(double seconds)
        {
            GameWorld.Run(seconds);
            return hud.ShownChildren("BoxBuffer").Select(static icon => icon.Transform.Children.Any(static child => child.SceneObject.Name != "caption"));
        }
    }

    [Fact]
    public void A_buff_for_the_air_that_he_gets_in_the_air_shines_until_he_lands()
    {
        const int Acrobat = 60121032;
        var hud = new HudRig(new Playground().Battle);
        HudRig.Tap(EKey.Space, thenSeconds: 0.2);
        // The buff is given 0.2 s into the jump, so the bar must notice that he is in the air
        // already instead of waiting for the next jump.
        hud.Player.Buffer.ServerDoAddBuffer(Acrobat);
        foreach (var shines in (bool[])[true, false])
        {
            GameWorld.Run(shines ? 0.1 : 1);
            Assert.Equal(shines, Assert.Single(hud.ShownChildren("BoxBuffer")).Transform.Children.Any(static child => child.SceneObject.Name != "caption"));
        }
    }

    [Fact]
    public void Run_and_gun_shines_while_he_walks_with_its_gun_from_the_hip_and_duck_and_load_while_he_reloads()
    {
        const int RunAndGun = 60121029, DuckAndLoad = 60121018;
        var ground = new Playground();
        // The guns are handed out before the HUD is made. Key 1 brings back the gun that RunAndGun
        // needs, and key 3 takes it out of his hands.
        ground.Arm(HudRig.Skylark, Const.R1895Id, HudRig.RifleAmmo);
        var hud = new HudRig(ground.Battle);
        foreach (var id in (int[])[RunAndGun, DuckAndLoad]) hud.Player.Buffer.ServerDoAddBuffer(id);
        Assert.Equal([], Lit());

        HudRig.Hold(EKey.W);
        Assert.Equal([RunAndGun], Lit());
        HudRig.Tap(EKey.D3, thenSeconds: 1);
        Assert.Equal([], Lit());
        HudRig.Tap(EKey.D1, thenSeconds: 1);
        Assert.Equal([RunAndGun], Lit());
        // Aiming ends the shine although he still walks with the right gun.
        HudRig.Hold(EKey.MouseRight);
        Assert.Equal([], Lit());
        HudRig.Hold(EKey.MouseRight, isDown: false);
        HudRig.Hold(EKey.W, isDown: false);

        for (var time = 0; time < 2; time++)
        {
            // A shot first, so that the magazine has room and the reload can start.
            HudRig.Tap(EKey.MouseLeft, thenSeconds: 0.3);
            HudRig.Tap(EKey.R);
            Assert.Equal([DuckAndLoad], Lit());
            // Three seconds are enough for the reload to end; the second round shows that the icon
            // lights up again.
            GameWorld.Run(seconds: 3);
            Assert.Equal([], Lit());
        }

        IEnumerable<int> Lit()
        {
            // Each call moves the battle on by half a second, so the calls are part of the timing
            // of the test.
            GameWorld.Run(seconds: 0.5);
            // The latest stands first.
            return hud.ShownChildren("BoxBuffer").Zip((int[])[DuckAndLoad, RunAndGun])
                .Where(static pair => pair.First.Transform.Children.Any(static child => child.SceneObject.Name != "caption")).Select(static pair => pair.Second);
        }
    }

    [Fact]
    public void Nobody_blinks_from_the_airship_or_while_he_is_down()
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 2);
        battle.AddPlayer("mate", TestBattle.PlayerId);
        battle.AddPlayer("enemy");
        var hud = new HudRig(battle);
        hud.Player.Buffer.ServerDoAddBuffer(Blink);
        GameWorld.RunFrames(3);
        // The tile is there before the flight, so its absence later is due to the airship.
        Assert.True(hud.Shows("BuffSkillBtn"));
        TestBattle.RunUntil(() => hud.Player.StateComp.CheckCurState(EStateType.ParachutingState), "the airship", seconds: 120);
        GameWorld.RunFrames(3);
        Assert.False(hud.Shows("BuffSkillBtn"));
        foreach (var state in (EStateType[])[EStateType.Alive, EStateType.FallDown])
        {
            hud.Player.StateComp.ChangeCharState(state);
            GameWorld.RunFrames(3);
            // The states are set directly: the tile must return with Alive and go again with
            // FallDown.
            Assert.Equal(state == EStateType.Alive, hud.Shows("BuffSkillBtn"));
        }
    }

    static float FaintestIn(SceneObject icon, double seconds)
    {
        var faintest = 1f;
        // Reads the alpha before each frame and keeps the lowest. A result of 1 means that the
        // icon never dimmed in that time.
        for (var end = Time.Real + seconds; Time.Real < end; GameWorld.RunFrames(1)) faintest = Math.Min(faintest, icon.Get<Image>()!.Color.A);
        return faintest;
    }
}
