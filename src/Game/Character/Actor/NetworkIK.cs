using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>Carries the aim of the upper body from the client that owns a character to the server, and on to the other clients.</summary>
public sealed partial class NetworkIK : NetworkComponent
{
    /// <summary>Observers glide to each new aim at this rate a second, since it comes far less often than they draw.</summary>
    const float FollowRate = 20;

    /// <summary>The owner's client may say where the body aims.</summary>
    public bool clientAuthority;
    public AimIk? aimIK;
    public float PositionSensitivity = 0.01f;
    public float WeightSeneitivity = 0.01f;

    IkPayload last;
    double lastClientSendTime;

    public bool IsClientWithAuthority => HasAuthority && clientAuthority;

    [Synced] public partial IkPayload Aim { get; set; }

    protected override void OnFrame()
    {
        if (!aimIK.IsAlive()) return;
        var isObserver = IsClient && !HasAuthority;
        if (isObserver) Follow(aimIK);
        else if (IsServer)
        {
            if (NoticeChange(aimIK)) Aim = last;
        }
        else if (HasAuthority && Time.Now - lastClientSendTime >= SyncInterval)
        {
            lastClientSendTime = Time.Now;
            if (NoticeChange(aimIK)) CmdClientToServerSync(last);
        }
    }

    void Follow(AimIk solver)
    {
        // A body that did not aim has no old target to come from.
        var share = FrameBlend.AtRate(FollowRate, Time.Delta);
        solver.Target = solver.Weight < WeightSeneitivity ? Aim.Position : Maths.Lerp(solver.Target, Aim.Position, share);
        solver.Weight = Maths.Lerp(solver.Weight, Aim.Weight, share);
    }

    bool NoticeChange(AimIk solver)
    {
        var hasMoved = Vector3.Distance(solver.Target, last.Position) > PositionSensitivity;
        if (!hasMoved && MathF.Abs(solver.Weight - last.Weight) <= WeightSeneitivity) return false;
        last = new IkPayload(solver.Target, solver.Weight);
        return true;
    }

    [Command]
    void OnCmdClientToServerSync(IkPayload payload)
    {
        // The hit boxes bend with the aim: a value that is no number would take them out of the world.
        if (!clientAuthority || !float.IsFinite(payload.Position.LengthSquared() + payload.Weight)) return;
        Aim = payload with { Weight = Maths.Clamp01(payload.Weight) };
        if (IsClient || !aimIK.IsAlive()) return;
        aimIK.Target = Aim.Position;
        aimIK.Weight = Aim.Weight;
    }
}
