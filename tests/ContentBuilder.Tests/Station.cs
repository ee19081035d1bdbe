using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

/// <summary>A plain record in a component.</summary>
[Saved]
public sealed class Station : Place
{
    public Vector2[] Stops = [];
    public SceneObject? Bell;
    public Station? Next;
}
