using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.World;

/// <summary>A host stocks no whole map: each building gets its goods once, when the local player comes near.</summary>
public sealed class HostSurvivalGoodsCreateHelper : Component
{
    /// <summary>The cells in which goods are sent, so that a building has its own when it comes into sight.</summary>
    const int resolution = NetworkServerGridChecker.goodsResolution;
    const int FramesBetweenChecks = 3;

    /// <summary>The buildings that still wait.</summary>
    readonly Grid2D<BuildingSetting> grid = new();
    readonly HashSet<BuildingSetting> neighbours = [];

    /// <summary>A building is to be stocked.</summary>
    public event CallBack<BuildingSetting>? CreateHandle;

    protected override void OnCreated()
    {
        foreach (var building in SurvivalGoodsConfigCache.Instace.BuildingSettingDict.Values.SelectMany(kind => kind))
            grid.Add(grid.ProjectToGrid(building.Position, resolution), building);
    }

    protected override void OnFrame()
    {
        if (Time.Frame % FramesBetweenChecks != 0 || CharacterManager.GetLocalCharacter() is not { } player) return;
        var cell = grid.ProjectToGrid(player.Transform.Position, resolution);
        neighbours.Clear();
        grid.GetWithNeighbours(cell, neighbours);
        // First: a handler that fails must not get its buildings again every third frame.
        grid.RemoveNeighbours(cell);
        foreach (var building in neighbours) CreateHandle?.Invoke(building);
    }
}
