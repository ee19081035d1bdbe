using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Home;

// What the camera shows move: the door and the fireworks.
public sealed partial class HomeDesign
{
    const string fireEffectPath = SuiteModeData.EffectFolder + "fx_jy_08.prefab";
    const int FireworksSound = 162, DoorSound = 501;
    const string AnimatedDoor = "jianzhu/Door_Open";
    const string LeftLeaf = "door/damen_left", RightLeaf = "door/damen_right";
    const float OpenDegrees = 90, OpeningSeconds = 1;

    /// <summary>Older houses have their leaves at the last two paths.</summary>
    static readonly string[] leaves = [LeftLeaf, RightLeaf, "jiayuan_jianzhu/damen_left", "jiayuan_jianzhu/doorRight"];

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
        else if (house.Find(LeftLeaf) is { } left && house.Find(RightLeaf) is { } right)
        {
            Tweens.LocalRotate(left.Transform, new(0, -OpenDegrees, 0), OpeningSeconds);
            Tweens.LocalRotate(right.Transform, new(0, OpenDegrees, 0), OpeningSeconds);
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
        foreach (var path in leaves)
        {
            if (house.Transform.Find(path) is not { } leaf) continue;
            Tweens.Kill(leaf);
            leaf.LocalRotation = Quaternion.Identity;
        }
    }
}
