using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Character;

// A body that nobody moves any more comes to rest: that of the dead on his own client, and on the server that of somebody
// whose line is lost.
public sealed partial class CharacterActor
{
    const float KneeMetres = 0.5f;
    const float LeastFallMetres = 0.1f;

    /// <summary>The dead body lies on something.</summary>
    bool hasSettled;

    /// <summary>On the server: he rests because the client that moves him has fallen silent.</summary>
    bool restsUnheard;

    /// <summary>He comes down for the others' eyes. His own client is still in the air, or has landed long since.</summary>
    Tween? unheardFall;

    public override void onServerPlayerDisconnect()
    {
        m_Animator?.EndMoves();
        ComeDown();
    }

    public override void onServerPlayerReconnect() => Tweens.Kill(Transform);

    /// <summary>On the server: his flight has ended a little above the ground. The rest of the way his client falls, unless it is gone.</summary>
    public void FallAfterFlight()
    {
        // Below the level of the sea he floats.
        if (Core.SimulatedBy == null && Transform.Position.Y >= 0) ComeDown();
    }

    /// <summary>Whose line is cut without a word rests long before it counts as lost. After a mere gap he goes on as if nothing had been.</summary>
    void WatchLine()
    {
        if (unheardFall is { IsKilled: true }) FallUnheard(null);
        var isSilent = Core.SimulatedBy is { IsSilent: true };
        if (restsUnheard == isSilent || (isSilent && !IsOnHisOwn)) return;
        restsUnheard = isSilent;
        if (isSilent) RestUnheard();
        else unheardFall?.Kill();
    }

    void RestUnheard()
    {
        if (m_Animator is not { } body) return;
        var isInAir = body.GetBool(AnimHelper.isJumpAnimHashId) || body.GetBool(AnimHelper.superJumpHashId) || body.GetBool(AnimHelper.isFallAnimHashId);
        body.EndMoves();
        if (isInAir) FallUnheard(ComeDown());
    }

    void FallUnheard(Tween? fall)
    {
        unheardFall = fall;
        Core.Get<NetworkTransform>()?.HidesMovesFromOwner = fall != null;
    }

    bool IsOnHisOwn => Core.StateComp.CurStateType is EStateType.Alive or EStateType.FallDown;

    /// <summary>The server has no capsule that could fall. A ride that goes on without him does not carry him either.</summary>
    Tween? ComeDown()
    {
        if (!IsOnHisOwn || Server_PoseState == eActorState.Swimming || Core.CharDataOwner.isMounting) return null;
        var floors = LayerHelper.GetEnviromentLayerMask() | LayerHelper.GetLayerMask(ELayer.RollerCoaster);
        var knees = Transform.Position + Vector3.UnitY * KneeMetres;
        if (!Physics.Raycast(knees, -Vector3.UnitY, out var floor, layers: floors, triggers: false) || floor.Distance < KneeMetres + LeastFallMetres) return null;
        var seconds = MathF.Sqrt(2 * (floor.Distance - KneeMetres) / -jumps.FallGravity);
        return Tweens.Move(Transform, floor.Point, seconds).SetEase(EEase.InQuad);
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
