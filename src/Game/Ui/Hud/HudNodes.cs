using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Finds the nodes that a panel cannot do without. A missing one is a fault of the template, and says which it is.</summary>
static class HudNodes
{
    public static SceneObject Node(this SceneObject root, string path) =>
        root.Find(path) ?? throw new InvalidOperationException($"{root} has no '{path}'.");

    public static T Node<T>(this SceneObject root, string path) where T : class =>
        root.Node(path).Get<T>() ?? throw new InvalidOperationException($"{root}/{path} has no {typeof(T).Name}.");

    public static SceneObject Child(this SceneObject parent, int index) => parent.Transform.Children[index].SceneObject;

    public static void ShowOnlyChild(this SceneObject parent, int index)
    {
        for (var i = 0; i < parent.Transform.Children.Count; i++) parent.Child(i).Active = i == index;
    }

    public static void SetAlpha(this Graphic graphic, float alpha) => graphic.Color = graphic.Color with { A = alpha };

    /// <summary>Anticlockwise.</summary>
    public static void TurnTo(this Transform widget, float degrees) => widget.LocalRotation = Maths.Euler(0, 0, degrees);

    /// <summary>Turns a widget that is drawn pointing to the right.</summary>
    public static void PointAlong(this Transform widget, Vector2 direction) => widget.TurnTo(MathF.Atan2(direction.Y, direction.X) * Maths.ToDegrees);
}
