using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>A player's flight from the jump to the ground. The server moves him; his client sends its stick and its view.</summary>
public sealed partial class AirshipInteraction : CharacterNetCompoentBase
{
    [Synced(nameof(OnAllowOpenPara))] public partial bool IsAllowOpenPara { get; set; }

    /// <summary>He has left his formation in the air.</summary>
    [Synced(nameof(OnAirshipLeaveTeam))] public partial bool IsLeaveTeam { get; set; }

    [Synced(nameof(OnNearGround))] public partial bool IsNearGround { get; set; }

    [Synced(nameof(OnClientToGround))] public partial bool IsToGround { get; set; }

    [Command]
    void OnCmdRequestUpdateCameraEulerAngle(Vector3 angle)
    {
        if (float.IsFinite(angle.LengthSquared())) serverAirshipManager?.UpdateCameraEulerAngle(angle);
    }

    /// <summary>Only the heading counts: tilted, his stick would carry him upward.</summary>
    [Command] void OnCmdUpdateAirshipRotation(Quaternion rotation) => TurnTo(Maths.ToEuler(rotation).Y);

    [Command]
    void OnCmdOpenParachute()
    {
        if (IsAllowOpenPara) OpenParachute();
    }

    [Command] void OnCmdRequestUpdateJoystick(float h, float v) => serverAirshipManager?.UpdateJoystick(h, v);

    [Command] void OnCmdRequestUpdateRotate(float angle) => TurnTo(angle);

    [Command]
    void OnCmdOnArishipDoKill(bool b)
    {
        DoKill(b);
        LeaderDoKillToFollowers(b);
    }

    [Command]
    void OnCmdOnDoLocalRotate(Vector3 a, Vector3 b)
    {
        if (!IsFlying || !float.IsFinite(a.LengthSquared() + b.LengthSquared())) return;
        RpcOnDoLocalRotate(a, b);
        LeaderDoLocalRotateToFollowers(a, b);
    }

    [Command]
    void OnCmdFireStateChanged(ParachutingAerocraft.FireState fireState)
    {
        if (!IsFlying) return;
        RpcOnFireStateChanged(fireState);
        LeaderFireStateChangedToFollowers(fireState);
    }

    [ClientCall] void OnRpcOnDoLocalRotate(Vector3 euler, Vector3 add) => aerocraftEffect?.OnDoLocalRotate(euler, add);

    [ClientCall] void OnRpcOnFireStateChanged(ParachutingAerocraft.FireState fireState) => aerocraftEffect?.SetState(fireState);
}
