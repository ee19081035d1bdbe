using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>A player's flight from the jump to the ground. The server moves him; his client sends its stick and its view.</summary>
public sealed partial class AirshipInteraction : CharacterNetCompoentBase
{
    /// <summary>Whom he follows, or who follows him, is the team's record of him (<see cref="TeamParachutingData"/>).</summary>
    [Synced(nameof(OnStageChanged))] public partial EFlightStage Stage { get; internal set; }

    public bool IsToGround => Stage == EFlightStage.Landed;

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
        if (Stage == EFlightStage.MayOpenWings) OpenParachute();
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
