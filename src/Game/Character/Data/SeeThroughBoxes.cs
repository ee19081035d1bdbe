using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Skills;
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>Draws the treasure boxes of this client so that walls do not hide them.</summary>
static class SeeThroughBoxes
{
    const string SeeThroughSuffix = "_XRay";

    /// <summary>The names of the boxes' ordinary materials, by <see cref="BoxLevel"/>.</summary>
    static readonly string[] materials = ["Box_Jar_Base_1_Mod", "Box_Jar_Base_2_Mod", "Box_Jar_Base_3_Mod", "Box_Jar_Dragon_0_Mod"];

    public static void Show(bool throughWalls)
    {
        if (BattleHelper.GetNetManager<SkillMgr>() is not { } skills) return;
        foreach (var box in SceneBox.ClientSceneBoxCacheList)
        {
            if (box.SceneObject.GetInChildren<Renderer>() is not { } renderer) continue;
            if (throughWalls) _ChangeBoxToXRay(renderer, skills);
            else _ChangeBoxToDefault(renderer, skills);
        }
    }

    static void _ChangeBoxToXRay(Renderer renderer, SkillMgr skills)
    {
        if (LevelOf(renderer, "") is { } level && skills.getBoxChangeMaterialByType(level) is { } material) renderer.Material = material;
    }

    static void _ChangeBoxToDefault(Renderer renderer, SkillMgr skills)
    {
        if (LevelOf(renderer, SeeThroughSuffix) is { } level && skills.getBoxDefaultMaterialByType(level) is { } material) renderer.Material = material;
    }

    static BoxLevel? LevelOf(Renderer renderer, string suffix)
    {
        var name = Path.GetFileNameWithoutExtension(renderer.Material?.Name);
        var level = Array.FindIndex(materials, material => material + suffix == name);
        return level < 0 ? null : (BoxLevel)level;
    }
}
