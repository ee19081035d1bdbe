using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>An animal on its way to a random point of the circle that it roams.</summary>
public abstract class AnimalWalkState(Animal animal, string name) : AnimalState(animal, name)
{
    const int TargetTries = 5;
    const float TargetSearchMetres = 10;
    const float StuckMetres = 0.001f;

    readonly List<Vector3> corners = [];
    int nextIndex;

    protected void PickTarget()
    {
        var target = Vector3.Zero;
        for (var i = 0; i < TargetTries; i++)
        {
            var candidate = Animal.SpawnPosition + AnimalRules.RandomHeading() * Animal.PatrolRadius;
            if (Navigation.SamplePosition(candidate, out target, TargetSearchMetres, NavMeshAreaHelper.AnimalWalkingArea)) break;
        }
        var start = Animal.Transform.Position;
        if (!Navigation.CalculatePath(start, target, NavMeshAreaHelper.AnimalWalkingArea, corners))
            Log.log("寻路失败(", start.X, start.Y, start.Z, ") --> (", target.X, target.Y, target.Z, ")");
        nextIndex = 1;
        Finished = false;
    }

    /// <summary>One frame's way. A corner that it cannot get nearer to is left out.</summary>
    protected void Walk(float speed)
    {
        if (nextIndex >= corners.Count)
        {
            Finished = true;
            return;
        }
        var start = Animal.Transform.Position;
        // Over the ground: its feet are never at the very height of a corner, and it would circle it.
        var way = (corners[nextIndex] - start) with { Y = 0 };
        var step = Maths.ClampLength(way, speed * Time.Delta);
        if (way.Length() > StuckMetres) Animal.Transform.Rotation = Maths.LookRotation(way);
        Move(step);
        var hasArrived = way.Length() <= speed * Time.Delta;
        if (hasArrived || Vector3.Distance(start, Animal.Transform.Position) < StuckMetres) nextIndex++;
    }
}
