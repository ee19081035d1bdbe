using System.Numerics;
using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>Each frame of a walk the client tells the server how it is turned, and the server tells everybody.</summary>
public partial class Walker : NetworkComponent
{
    [Command]
    void OnCmd_IsMove(bool isMoving, Quaternion turn) => Rpc_ChangePlayerRotation(turn);

    [ClientCall]
    void OnRpc_ChangePlayerRotation(Quaternion turn) { }
}
