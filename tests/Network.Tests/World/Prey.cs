/*
 * Takes commands with arguments of many types and keeps one result of each in Sum, where a test
 * can see what was carried out.
 */
using System.Numerics;
using Tavrin.Net;

namespace Tavrin.Network.Tests;

/// <summary>Commands with arguments of every kind, for those who send nonsense.</summary>
public partial class Prey : NetworkComponent
{
    [Synced] public partial int Sum { get; set; }

    [Command]
    void OnCmd_Numbers(byte a, bool b, ushort c, int d, uint e, ulong f, float g, Vector2 h, Vector3 i, Quaternion j) => Sum = d;

    /// <summary>
    /// A null text counts as 0, just like an empty one; "abc" gives 3.
    /// </summary>
    [Command]
    void OnCmd_Texts(string? a, string?[]? b, List<string?>? c) => Sum = a?.Length ?? 0;

    [Command]
    void OnCmd_Records(AvatartProjectData?[]? a, List<Gift?>? b, NetworkIdentity?[]? c, Vector3[]? d, bool[]? e, byte[]? f, ServerErrorCode g) => Sum = (int)g;
}
