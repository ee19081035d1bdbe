using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Battle;

/// <summary>The born points of an arena: each child is a team's group, and its children are the points.</summary>
public sealed class AgainstBornPointSettingBehavior : Component
{
    public int MapId;

    /// <summary>The points of each group, by its index.</summary>
    public Dictionary<int, List<(Vector3 Position, Vector3 EulerAngles)>> GetTeamPoint() => Transform.Children.Index().ToDictionary(
        static group => group.Index,
        static group => group.Item.Children.Select(static point => (point.Position, point.Euler)).ToList());
}
