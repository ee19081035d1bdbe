using System.Numerics;
using Tavrin.ContentBuilder.Text;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>One value of a node or goal through a clip. <paramref name="Place"/> is the text that errors point at.</summary>
sealed record Movement(KeyList Keys, TextNode Place)
{
    /// <summary>Seconds by which it is ahead of its keys.</summary>
    public float Ahead { get; init; }

    public Vector3 Factor { get; init; } = Vector3.One;
}
