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
        foreach (var box in SceneBox.ClientSceneBoxCacheList) Dress(box.ModelRenderer, throughWalls);
    }

    /// <summary>For a box that appears while the buff lasts, or whose pooled model still has the look of its last use.</summary>
    public static void Dress(Renderer? renderer) =>
        Dress(renderer, throughWalls: CharacterManager.GetLocalCharacter()?.CharDataOwner.perspectiveTypeDic.Count > 0);

    static void Dress(Renderer? renderer, bool throughWalls)
    {
        if (renderer == null || LevelOf(renderer) is not { } level || BattleHelper.GetNetManager<SkillMgr>() is not { } skills) return;
        var material = throughWalls ? skills.getBoxChangeMaterialByType(level) : skills.getBoxDefaultMaterialByType(level);
        if (material != null) renderer.SharedMaterial = material;
    }

    static BoxLevel? LevelOf(Renderer renderer)
    {
        var name = Path.GetFileNameWithoutExtension(renderer.SharedMaterial?.Name);
        var level = Array.FindIndex(materials, material => name == material || name == material + SeeThroughSuffix);
        return level < 0 ? null : (BoxLevel)level;
    }
}
