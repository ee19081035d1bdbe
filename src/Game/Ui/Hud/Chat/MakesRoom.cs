using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Stands on a panel that opens over others. While it is shown those are hidden, and what must still be read stands beside it.</summary>
public sealed class MakesRoom : Component
{
    public Transform[] Hidden = [];
    public UiRect Moved = null!;
    /// <summary>Where the one that moves stands next: beside the panel, and then in its usual place.</summary>
    public Vector2 Place;

    protected override void OnEnabled() => Change(Vector3.Zero);

    protected override void OnDisabled() => Change(Vector3.One);

    void Change(Vector3 scaleOfHidden)
    {
        foreach (var panel in Hidden) panel.LocalScale = scaleOfHidden;
        (Moved.AnchoredPosition, Place) = (Place, Moved.AnchoredPosition);
    }
}
