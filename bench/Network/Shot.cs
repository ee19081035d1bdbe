using System.Numerics;
using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>The arguments of a shot, as the client sends them for each pellet.</summary>
public readonly record struct Shot(Vector3 origin, Vector3 dir, float fireRange, int weaponId) : INetworkMessage;
