using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>How the game hangs a thing on a hand: the place of its root there, and how its model is turned below the root.</summary>
/// <param name="Shown">The template that stands for it in pictures of a clip.</param>
public sealed record Hold(Vector3 Position, Quaternion Rotation, float Scale, Quaternion Model, string? Shown)
{
    /// <summary>The hand's turn, in the space of the model.</summary>
    public Quaternion HandRotation => Quaternion.Inverse(Rotation * Model);

    /// <summary>Where a point of the hand is, in the space of the model.</summary>
    public Vector3 PointOf(Vector3 inHand) => Vector3.Transform(inHand - Position, HandRotation);

    internal static Hold Read(TextNode text)
    {
        text.AllowOnly("position", "rotation", "scale", "model", "shown");
        return new Hold(
            text.Need("position").Vector3(),
            Maths.Euler(text.Need("rotation").Vector3()),
            text["scale"]?.Float() ?? 1,
            Maths.Euler(text["model"]?.Vector3() ?? Vector3.Zero),
            text["shown"]?.Text);
    }
}
