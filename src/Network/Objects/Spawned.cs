using System.Diagnostics.CodeAnalysis;
using Tavrin.Engine;

namespace Tavrin.Network;

static class Spawned
{
    /// <summary>It exists and has a number, so that it can be named on the wire.</summary>
    public static bool IsSpawned([NotNullWhen(true)] this NetworkIdentity? o) => o.IsAlive() && o.NetId != 0;
}
