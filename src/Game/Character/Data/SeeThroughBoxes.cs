using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Skills;
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>Draws the treasure boxes of this client so that walls do not hide them.</summary>
static class SeeThroughBoxes
{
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
        var level = Array.FindIndex(SkillMgr.BoxMaterials, material => name == material || name == material + SkillMgr.SeeThroughSuffix);
        return level < 0 ? null : (BoxLevel)level;
    }
}
