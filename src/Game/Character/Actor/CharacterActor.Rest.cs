using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Character;

// A body that nobody moves any more comes to rest: that of the dead on his own client, and on the server that of somebody
// whose line is lost.
public sealed partial class CharacterActor
{
    const float KneeMetres = 0.5f;
    const float LeastFallMetres = 0.1f;

    /// <summary>The dead body lies on something.</summary>
    bool hasSettled;

    /// <summary>He stands there for as long as he is away: what he was just doing, only his client would have ended.</summary>
    public override void onServerPlayerDisconnect()
    {
        m_Animator?.EndMoves();
        if (Core.StateComp.CurStateType is EStateType.Alive or EStateType.FallDown && Server_PoseState != eActorState.Swimming && !Core.CharDataOwner.isMounting) ComeDown();
    }

    public override void onServerPlayerReconnect() => Tweens.Kill(Transform);

    /// <summary>The server has no capsule that could fall. A ride that goes on without him does not carry him either.</summary>
    void ComeDown()
    {
        var floors = LayerHelper.GetEnviromentLayerMask() | LayerHelper.GetLayerMask(ELayer.RollerCoaster);
        var knees = Transform.Position + Vector3.UnitY * KneeMetres;
        if (!Physics.Raycast(knees, -Vector3.UnitY, out var floor, layers: floors, triggers: false) || floor.Distance < KneeMetres + LeastFallMetres) return;
        var seconds = MathF.Sqrt(2 * (floor.Distance - KneeMetres) / -jumps.FallGravity);
        Tweens.Move(Transform, floor.Point, seconds).SetEase(EEase.InQuad);
    }

    /// <summary>Who dies in the air falls. A blast that has thrown him brings him down itself.</summary>
    void FallDead()
    {
        if (hasSettled || m_Controller is not { Enabled: true } body || IsSwimming || Get<MotionBlast>() != null) return;
        var way = MovementRules.Fall(ref m_VelocityY, jumps.FallGravity, jumps.FastestFall, Time.Delta);
        // The capsule of one who crouched or was down ends above his feet, and would let him sink into the ground.
        hasSettled = Physics.Raycast(Transform.Position + Vector3.UnitY * KneeMetres, -Vector3.UnitY, out var ground, KneeMetres + LeastFallMetres - way, LayerHelper.GetEnviromentLayerMask(), triggers: false);
        if (hasSettled) Transform.Position = ground.Point;
        else hasSettled = (body.Move(Vector3.UnitY * way) & ECollisionSides.Below) != 0;
    }
}
