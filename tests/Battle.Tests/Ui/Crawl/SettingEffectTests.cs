/*
 * Moves each listed setting between its lowest and highest value and checks that something
 * observable follows, such as the frame cap, a drawn button, a loudness or a turn of the view. A
 * table pairs the setting's id with a probe; the loop writes a value through the game's script,
 * lets five frames pass and runs the probe. Mismatches are gathered in a list, so one failing
 * setting does not hide the next. The default is written back before another setting has its turn.
 */
using System.Numerics;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Battle.Tests.Crawl;

/// <summary>What the player sees, hears or feels of a setting as soon as he has changed it, and again when he changes his mind.</summary>
public sealed class SettingEffectTests
{
    const int TouchControls = 110, LobbyMusic = 210, Landing = 1;

    static Transform View => CameraHelper.GetCurrentCamera()!.Transform;

    [Fact]
    public void Each_shows_at_once_and_again()
    {
        _ = new HudRig().Armed();
        var faults = new List<string>();
        foreach (var (id, see) in new Dictionary<int, Func<object>>
        {
            [202] = static () => Screen.IsFull,
            [201] = static () => Time.FrameCap,
            [TouchControls] = static () => IsSeen("ActionGroup/JumpBtn"),
            [103] = static () => IsSeen("DragArea/FireBtn"),
            [104] = static () => IsSeen("markBgBtn"),
            [701] = static () => LoudnessOf(Landing),
            [702] = static () => LoudnessOf(LobbyMusic),
            [703] = static () => LoudnessOf(AudioConst.Click),
            [704] = static () => LoudnessOf(Landing),
            [501] = static () => Turn(),
            [502] = static () => Turn(),
            [503] = static () => Turn(EKey.MouseRight),
            [507] = static () => Turn(EKey.E),
        })
        {
            var row = Configs.SettingConfig_Other[id];
            // Two are there for fingers alone.
            Set(TouchControls, id is 103 or 104 ? 1 : 0);
            // The probe results must read A, B, A, B. A, A, A, A means no effect, and A, B, B, B
            // means that the way back is lost.
            var seen = new[] { row.Min, row.Max, row.Min, row.Max }.Select(value =>
            {
                Set(id, value);
                return see();
            }).ToArray();
            if (seen[0].Equals(seen[1]) || !seen[0].Equals(seen[2]) || !seen[1].Equals(seen[3])) faults.Add($"setting {id}: {string.Join(", ", seen)}");
            Set(id, row.Default);
        }
        Assert.Empty(faults);
    }

    static void Set(int id, float value)
    {
        HomeRig.Script(FormattableString.Invariant($"require('Settings').set({id}, {value})"));
        GameWorld.RunFrames(5);
    }

    static object IsSeen(string control) => ScreenPicture.Take().Shows("ControlPlayerView/" + control);

    static object LoudnessOf(int sound)
    {
        // The volume is read from a player in use, so the sound has to be started after the
        // setting has changed.
        HomeRig.Script($"require('Sounds').play({sound})");
        GameWorld.RunFrames(2);
        return AudioMgr.instance!.PlayersInUse.Last(player => player.m_AudioSetting.Id == sound).m_AudioSou!.Volume;
    }

    /// <summary>By how many degrees the same movement of the mouse turns his view.</summary>
    static object Turn(params EKey[] held)
    {
        // Keys go down a second before the first reading, so whatever they do to the view by
        // themselves is not counted as turning.
        foreach (var key in held) HudRig.Hold(key);
        GameWorld.Run(seconds: 1);
        var before = View.Forward;
        Input.FeedLook(new Vector2(100, 0));
        GameWorld.Run(seconds: 0.3);
        // Whole degrees keep tiny float differences from making two equal turns compare as
        // unequal.
        var turned = MathF.Round(Maths.Angle(before, View.Forward));
        foreach (var key in held) HudRig.Hold(key, isDown: false);
        GameWorld.Run(seconds: 0.5);
        return turned;
    }
}
