using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Home;

// What the camera shows move: the door and the fireworks.
public sealed partial class HomeDesign
{
    public const string fireEffectPath = SuiteModeData.EffectFolder + "fx_jy_08.prefab";
    public const int FireworksSound = 162;
    const int DoorSound = 501;
    const string AnimatedDoor = "jianzhu/Door_Open";
    const float OpenDegrees = 90, OpeningSeconds = 1;

    /// <summary>Older houses have their leaves at the second pair of paths.</summary>
    static readonly (string Left, string Right)[] leafPaths =
        [("door/damen_left", "door/damen_right"), ("jiayuan_jianzhu/damen_left", "jiayuan_jianzhu/doorRight")];

    readonly HomeEffect fireEffect = new(fireEffectPath, offset: Vector3.One);

    SceneObject? House => baseSuiteData?.suiteMode;

    public void playFireEffect()
    {
        if (House is { } house) fireEffect.Show(house.Transform, static () => AudioMgr.instance?.PlayAudio(FireworksSound));
    }

    public void stopFireEffect() => fireEffect.Remove();

    public void OpenDoor()
    {
        if (House is not { } house) return;
        AudioMgr.instance?.PlayAudio(DoorSound);
        if (house.Find(AnimatedDoor) is { } door)
        {
            door.Get<Animator>()?.Play("Take 001");
        }
        else if (FindLeaves(house) is [var left, var right])
        {
            Tweens.LocalRotate(left, new(0, -OpenDegrees, 0), OpeningSeconds);
            Tweens.LocalRotate(right, new(0, OpenDegrees, 0), OpeningSeconds);
        }
    }

    /// <summary>At once: it happens between two cameras.</summary>
    public void CloseDoor()
    {
        if (House is not { } house) return;
        if (house.Find(AnimatedDoor) is { } door)
        {
            door.Get<Animator>()?.Play("empty");
            return;
        }
        Log.log("closeDoor");
        foreach (var leaf in FindLeaves(house))
        {
            Tweens.Kill(leaf);
            leaf.LocalRotation = Quaternion.Identity;
        }
    }

    /// <summary>The left and the right one, or none.</summary>
    static Transform[] FindLeaves(SceneObject house)
    {
        foreach (var paths in leafPaths)
            if (house.Transform.Find(paths.Left) is { } left && house.Transform.Find(paths.Right) is { } right) return [left, right];
        return [];
    }
}
