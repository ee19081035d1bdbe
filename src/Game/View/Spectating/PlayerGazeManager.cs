using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Network;

namespace Tavrin.View;

/// <summary>The kill-cam: shows a dying player who killed him.</summary>
// Shell: lacks all its work.
public sealed partial class PlayerGazeManager : ManagerShell
{
    public void StartEnterGazeState(Connection? connection, uint killerId) { }

    public void StartTimer(uint playerId, CallBack callback) { }

    public void ServerPrepareOpenView(uint victimId, uint killerId, int weaponId) { }

    /// <summary>Milliseconds.</summary>
    public int GetWholeTime() => 0;

    public void ServerStopGaze(uint playerId) { }

    /// <summary>The local player's camera.</summary>
    public static CameraController? m_CamControl { get; set; }
}
