/*
 * Turns the marked children of a template into a list of refresh points with world poses.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The refresh points of an arena, which are its children.</summary>
public sealed class AgainstGoodsRefreshPointSettingBehavior : Component
{
    public int MapId;

    /// <summary>
    /// Children without the marker are left out: if the second of three lacks it, the third gets
    /// index 1.
    /// </summary>
    public List<(AgainstRefreshPointType Type, Vector3 Position, Vector3 EulerAngles)> GetRefreshPoint() =>
    [
        .. Transform.Children.Select(static child => child.SceneObject.Get<AgainstGoodsRefreshPointBehavior>()).OfType<AgainstGoodsRefreshPointBehavior>()
            .Select(static point => (point.AgainstRefreshPointType, point.Transform.Position, point.Transform.Euler)),
    ];
}
