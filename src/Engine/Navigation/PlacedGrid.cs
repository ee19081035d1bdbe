using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A grid at its place in the world: what <see cref="Navigation.Add"/> gives and <see cref="Navigation.Remove"/> takes.</summary>
public sealed class PlacedGrid(NavigationGrid grid, Vector3 position, Quaternion rotation)
{
    internal NavigationGrid Grid { get; } = grid;

    internal PathSearch Search => field ??= new PathSearch(Grid);

    internal Vector3 ToGrid(Vector3 world) => Vector3.Transform(world - position, Quaternion.Conjugate(rotation));

    internal Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, rotation) + position;
}
