using System.Numerics;

namespace Tavrin.Battle;

/// <summary>A player's mark on the team's map.</summary>
public sealed class MarkPosData
{
    /// <summary>The player has taken the mark away.</summary>
    public bool IsHide;

    /// <summary>The place on the big map panel, in the panel's own units.</summary>
    public Vector2 MarkPos;
}
