using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Tests;

/// <summary>A body of a player's size, for finding out whether a way can be walked.</summary>
static class WalkingFigure
{
    public static CharacterController At(Vector3 place)
    {
        var body = new SceneObject("figure").Add<CharacterController>();
        body.Radius = 0.5f;
        body.Height = 1.8f;
        body.Center = new Vector3(0, 0.9f, 0);
        body.StepOffset = 0.5f;
        body.SlopeLimit = 55;
        body.Transform.Position = place;
        return body;
    }
}
