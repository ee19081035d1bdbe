using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Battle;

public static partial class CommonExtension
{
    /// <summary>
    /// Pushes a character away from an exploding oil drum: most strongly at its centre, a quarter as much from the
    /// radius on. A second push joins the first.
    /// </summary>
    public static void AddExplosionForce(this CharacterActor actor, Vector3 position, float radius)
    {
        float force = GameSettings.Instance.BattleSetting.OilDrumForce;
        var way = actor.Transform.Position - position;
        var part = Maths.Clamp01(way.Length() / radius);
        var push = Maths.Normalize(way) * Maths.Lerp(force / 150, force / 600, part * part);
        if (actor.Get<MotionBlast>() is { } running)
        {
            running.AddForce(push);
            return;
        }

        actor.BeginPush();
        var motion = actor.Add<MotionBlast>();
        motion.ActorController = actor.m_Controller;
        motion.onFinishHandler = () =>
        {
            if (actor.IsAlive()) actor.EndPush();
        };
        motion.onGroundHandler = () => actor.IsRepelledGround = true;
        motion.AddForce(push);
        motion.Initilize();
        actor.Core.TellPlayer(Events.MSG_SELF_REPELLED);
    }

    /// <summary>Shakes an object. One that is shaking begins anew.</summary>
    public static void Shake(this SceneObject obj, ShakeType type)
    {
        var motion = obj.GetOrAdd<MotionShake>();
        motion.ShakeType = type;
        (motion.ShakeRange, motion.ShakeTime) = type switch
        {
            ShakeType.CameraBoom => (new Vector3(0.3f), 1),
            ShakeType.CameraSlip => (new Vector3(0, -0.1f, 0), 0.15f),
            ShakeType.BananaPeel => (new Vector3(3), 0.25f),
            _ => (motion.ShakeRange, motion.ShakeTime),
        };
        motion.Initilize();
    }

    /// <summary>Lets an object slide along a direction.</summary>
    public static void Slip(this SceneObject obj, Vector3 forward)
    {
        var motion = obj.Add<MotionSlip>();
        motion.Forward = forward;
        motion.Initilize();
    }
}
