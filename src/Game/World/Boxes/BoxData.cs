using System.Numerics;

namespace Tavrin.World;

/// <summary>An item thrown out of a box or a bag, and where it lands.</summary>
public readonly record struct BoxData(uint ItemNetId, Vector3 DropPosition, int ConfigId);
