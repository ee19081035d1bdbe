using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Character;

// How the figure stands within the actor. Its hit boxes hang on it, so the server turns it just as every client does.
public sealed partial class CharacterActor
{
    const float ModelTurnSharePerStep = 0.2f;
    const float ModelArrivedDegrees = 0.1f;
    const float LeanRate = 8;
    /// <summary>Who has crawled no farther lies on the same ground.</summary>
    const float SameGroundMetres = 0.1f;
    const float GroundSearchMetres = 0.5f;

    Quaternion modelTarget = Quaternion.Identity;
    Quaternion modelLean = Quaternion.Identity;
    /// <summary>What is up for the figure.</summary>
    Vector3 modelUp = Vector3.UnitY;
    Vector3 groundUp = Vector3.UnitY;
    Vector3 groundSoughtAt = new(float.MaxValue);

    bool IsLying => Server_PoseState is eActorState.Prone or eActorState.Weak || (m_Animator.IsAlive() && m_Animator.GetBool(AnimHelper.isDeadHashId));

    /// <summary>Lets the figure turn, within the actor, over the next frames.</summary>
    public void TurnModelTo(Quaternion localRotation) => modelTarget = localRotation;

    void TurnModel()
    {
        if (modelTrans == null) return;
        var turn = TakeTurn(Quaternion.Conjugate(modelLean) * modelTrans.LocalRotation);
        modelLean = Lean(Transform.Rotation);
        var turned = modelLean * turn;
        if (modelTrans.LocalRotation != turned) modelTrans.LocalRotation = turned;
    }

    /// <summary>Input comes once a fixed step. The turn is spread over the frames between, or it would judder.</summary>
    Quaternion TakeTurn(Quaternion now)
    {
        if (now == modelTarget) return now;
        var share = 1 - MathF.Pow(1 - ModelTurnSharePerStep, Time.Delta / Time.FixedDelta);
        var turned = Maths.Lerp(now, modelTarget, share);
        return Maths.Angle(turned, modelTarget) < ModelArrivedDegrees ? modelTarget : turned;
    }

    /// <summary>Whoever lies does so along the ground: on a slope, his feet would else hover or be buried.</summary>
    Quaternion Lean(Quaternion facing)
    {
        var up = IsLying ? FindGroundUp() : Vector3.UnitY;
        if (modelUp != up)
        {
            modelUp = Maths.Normalize(Maths.Lerp(modelUp, up, FrameBlend.AtRate(LeanRate, Time.Delta)));
            if (Maths.Angle(modelUp, up) < ModelArrivedDegrees) modelUp = up;
        }
        return modelUp == Vector3.UnitY ? Quaternion.Identity : Quaternion.Conjugate(facing) * Maths.FromTo(Vector3.UnitY, modelUp) * facing;
    }

    Vector3 FindGroundUp()
    {
        var feet = Transform.Position;
        if (Vector3.DistanceSquared(feet, groundSoughtAt) < SameGroundMetres * SameGroundMetres) return groundUp;
        groundSoughtAt = feet;
        var from = feet + Vector3.UnitY * GroundSearchMetres;
        var isFound = Physics.Raycast(from, -Vector3.UnitY, out var ground, GroundSearchMetres * 2, LayerHelper.GetEnviromentLayerMask(), triggers: false);
        return groundUp = isFound && Maths.Angle(ground.Normal, Vector3.UnitY) < SlopeDegrees ? ground.Normal : Vector3.UnitY;
    }
}
