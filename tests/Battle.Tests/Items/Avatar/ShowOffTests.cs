/*
 * Checks the emotes and the held weapon of a figure on the UI layer. The constructor gives one
 * emote an effect, opens the lobby and creates the figure, and each test then calls Play, Stop or
 * the weapon methods. Clips, effects and weapons arrive some frames later, so the tests run frames
 * before they look at the animator's clip slot or the weapon's parent.
 */
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Battle.Tests;

public class ShowOffTests
{
    const int Wave = 80101001;
    const int Dance = 80101002;
    const int Stretch = 80102001;

    readonly AvatarChar avatar;
    readonly Animator animator;

    public ShowOffTests()
    {
        // Set before the figure exists, so that Dance has an effect whose loading, hiding and
        // destruction can be observed.
        ConfigOverrides.Add($"Expression_Action.{Dance}.EffectsRes=Assets/GameAssets/Effect/Prefabs/Battle/fx_ghost2.prefab");
        TestBattle.OpenLobby();
        avatar = AvatarManager.instance.CreateAvatar("figure", [50000019, 50000007], null, ELayer.UIModel, null);
        animator = avatar.SceneObject.Find("avatarRoot")!.Get<Animator>()!;
    }

    /// <summary>
    /// Emotes are played by replacing the clip behind the name Hello, so the clip's own name tells
    /// which one is in.
    /// </summary>
    string ClipInSlot => animator.GetClip("Hello")!.Name;

    [Fact]
    public void The_newer_of_two_emotes_plays_and_ends_after_its_length()
    {
        List<int> ended = [];
        avatar.Play(Dance, () => ended.Add(Dance), canIsUI: true, isLoop: false);
        avatar.Play(Stretch, () => ended.Add(Stretch), canIsUI: true, isLoop: false);
        GameWorld.RunFrames(10);
        Assert.True(animator.IsInState("Hello"));
        Assert.Equal("Show_Stretch", ClipInSlot);
        // The effect belongs to the overtaken Dance, so none may be found on the figure.
        Assert.Null(avatar.SceneObject.GetInChildren<ParticleSystem>());
        Assert.Empty(ended);

        // A tenth more than the clip's length leaves room for the end to be noticed. Dance's
        // callback is not called at all.
        GameWorld.Run(animator.GetClip("Hello")!.Length * 1.1);
        Assert.Equal([Stretch], ended);
    }

    [Fact]
    public void An_emote_keeps_its_effect_for_the_next_time_and_another_destroys_it()
    {
        List<SceneObject> loaded = [];
        avatar.SetVFXCallBack(loaded.Add);
        for (var time = 0; time < 2; time++)
        {
            avatar.Play(Dance, null, canIsUI: true, isLoop: false);
            GameWorld.RunFrames(10);
            // In the second round the list still holds one entry, which shows that the effect was
            // switched on again and not loaded anew.
            Assert.True(Assert.Single(loaded).Active);
            avatar.Stop();
            Assert.False(loaded[0].Active);
        }
        avatar.Play(Wave, null, canIsUI: true, isLoop: false);
        GameWorld.RunFrames(2);
        Assert.True(loaded[0].IsDestroyed);
    }

    [Fact]
    public void An_emote_that_is_stopped_while_it_loads_never_starts()
    {
        avatar.Play(Wave, null, canIsUI: true, isLoop: false);
        // No frame runs after Play, so the clip cannot have started and its late arrival must be
        // ignored.
        avatar.Stop();
        GameWorld.RunFrames(10);
        Assert.NotEqual("Show_Wave", ClipInSlot);
    }

    [Fact]
    public void The_last_weapon_asked_for_is_held_and_shown_off_also_after_an_emote()
    {
        avatar.Play(Wave, null, canIsUI: true, isLoop: false);
        avatar.SetAvatarWeapon(10101901);
        // Both weapons are requested before a frame runs, so the first is still pending when the
        // rifle replaces it.
        avatar.SetAvatarWeapon(Shooter.Rifle);
        GameWorld.RunFrames(20);
        var weapon = avatar.GetCurWeapon()!;
        Assert.Equal(("Bip001 R Hand", ELayer.UIModel, true), (weapon.Parent!.Name, weapon.SceneObject.Layer, weapon.SceneObject.ActiveInScene));
        Assert.Single(weapon.Parent.Children, child => child.Name.StartsWith("Skylark", StringComparison.Ordinal));
        Assert.Equal("Show_Rifle_Idle", animator.GetClip("Idle")!.Name);
        Assert.StartsWith("Show_Rifle_", ClipInSlot);

        avatar.ReleaseWeapon();
        // A released weapon is switched off and put back on the default layer, not destroyed.
        Assert.Equal((ELayer.Default, false), (weapon.SceneObject.Layer, weapon.SceneObject.Active));
    }
}
