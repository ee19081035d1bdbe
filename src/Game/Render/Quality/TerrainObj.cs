/*
 * Enters its scene object in the TerrainManager when created and takes it out when destroyed, with
 * low and high ground kept apart.
 */
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Marks a piece of ground that the <see cref="TerrainManager"/> switches.</summary>
public sealed class TerrainObj : Component
{
    public TerrainLv terrainLv;

    protected override void OnCreated()
    {
        if (terrainLv == TerrainLv.Low) TerrainManager.RegisterLowTerrainObj(SceneObject);
        else if (terrainLv == TerrainLv.High) TerrainManager.RegisterHighTerrainObj(SceneObject);
    }

    protected override void OnDestroyed()
    {
        // Relies on terrainLv being unchanged since creation, or the entry stays in the other
        // table.
        if (terrainLv == TerrainLv.Low) TerrainManager.UnRegisterLowTerrainObj(SceneObject);
        else if (terrainLv == TerrainLv.High) TerrainManager.UnRegisterHighTerrainObj(SceneObject);
    }
}
