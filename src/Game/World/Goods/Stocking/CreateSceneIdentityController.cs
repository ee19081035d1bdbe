using System.Collections;
using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>A host makes props only around the local player: one at each of their points, one a frame.</summary>
public sealed class CreateSceneIdentityController : Component
{
    /// <summary>The size of a cell in metres. Set it before <see cref="Create"/>.</summary>
    public float resolution = 20;

    /// <summary>The points that still wait.</summary>
    readonly Grid2D<Transform> grid = new();
    readonly HashSet<Transform> neighbours = [];
    string _url = "";

    /// <param name="url">The template of the props.</param>
    public void Create(List<Transform> points, string url)
    {
        _url = url;
        foreach (var point in points) grid.Add(ProjectToGrid(point.Position), point);
        StartRoutine(HostCreate());
    }

    public GridCell ProjectToGrid(Vector3 position) => grid.ProjectToGrid(position, resolution);

    public void Spawn(Vector3 position, Quaternion rotation)
    {
        if (BattleHelper.LoadResourcesPrefab(_url) is { } template) NetworkServer.Spawn(template.Instantiate(position, rotation));
    }

    IEnumerator HostCreate()
    {
        while (CharacterManager.GetLocalCharacter() == null) yield return null;
        while (CharacterManager.GetLocalCharacter() is { } player)
        {
            TakePointsAround(player.Transform.Position);
            foreach (var point in neighbours)
            {
                Spawn(point.Position, point.Rotation);
                yield return null;
            }
            yield return null;
        }
    }

    void TakePointsAround(Vector3 position)
    {
        var cell = ProjectToGrid(position);
        neighbours.Clear();
        grid.GetWithNeighbours(cell, neighbours);
        grid.RemoveNeighbours(cell);
    }
}
