using System.Numerics;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle;

public static partial class CommonExtension
{
    /// <summary>A held bow and its arrow have this size, whatever their rows say.</summary>
    public const float HeldBowScale = 1.26f;

    /// <summary>Places the model of a weapon in the hand that it hangs on.</summary>
    public static void SetTransform(this Transform model, int weaponId)
    {
        switch (ItemConfigUtils.GetWeaponType(weaponId))
        {
            case WeaponType.Assault or WeaponType.DMR or WeaponType.LMG or WeaponType.SMG:
            case WeaponType.Special when BattleHelper.IsMGLSpecialType(weaponId):
                model.SetLocalPose(new(-0.2f, 0, 0.1f), new(95, -56, -50));
                break;
            case WeaponType.Sniper:
                model.SetLocalPose(new(-0.15f, 0.1f, 0), new(5, -20, 7));
                break;
            case WeaponType.ShotGun:
                model.SetLocalPose(new(-0.25f, -0.03f, 0.1f), new(90, 0, 9));
                break;
            case WeaponType.Special when BattleHelper.IsBowSpecialType(weaponId):
                model.SetLocalPose(new(-0.125f, 0, 0.01f), new(20.47f, -27.84f, 6.41f));
                model.LocalScale = new Vector3(HeldBowScale);
                break;
            case WeaponType.Pistol:
                model.SetLocalPose(new(-0.12f, -0.08f, 0), new(100, -100, -80));
                break;
            case WeaponType.Melee:
                model.SetLocalPose(new(-0.05f, -0.03f, 0), new(12.5f, 90, 14));
                break;
            case WeaponType.None:
                model.SetLocalPose(Vector3.Zero, new(90, 0, 0));
                break;
        }
    }

    /// <summary>The same for the left hand, which holds a sniper rifle or a shotgun while it is loaded.</summary>
    public static void SetTransformReverse(this Transform model, int weaponId)
    {
        var type = ItemConfigUtils.GetWeaponType(weaponId);
        if (type == WeaponType.Sniper) model.SetLocalPose(new(0.012f, 0.08f, -0.127f), new(53, 183, 162));
        else if (type == WeaponType.ShotGun) model.SetLocalPose(new(-0.024f, 0.065f, -0.05f), new(46, 176, 144));
    }

    /// <summary>Shows a model below a parent, at a local place with local Euler angles.</summary>
    public static void ShowBelow(this SceneObject model, Transform? parent, Vector3 position = default, Vector3 euler = default, float scale = 1)
    {
        model.Transform.SetParent(parent, keepLocal: true);
        model.Transform.SetLocal(position, Maths.Euler(euler), new Vector3(scale));
        model.Active = true;
    }

    static void SetLocalPose(this Transform model, Vector3 position, Vector3 euler) => model.SetLocal(position, Maths.Euler(euler), model.LocalScale);
}
