using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

// In a battle the loose parts are drawn as one mesh: fifty figures of nine parts would use up a frame's draw calls.
// The parts show themselves while one of them loads, and while the body fades, which the hair does ahead of the rest.
public sealed partial class AvatarChar
{
    /// <summary>The parts in the combined mesh. The face has a texture of its own, and is not seen from afar.</summary>
    readonly List<SkinnedMeshRenderer> checkCombineCache = [];
    SkinnedMeshRenderer? looseRootSkinRender;
    Mesh? combinedMesh;
    Transform[] combinedBones = [];

    bool combineMesh => UnderBattle;

    /// <summary>Call it when all parts are there.</summary>
    void CombineParts()
    {
        if (!combineMesh || looseRootSkinRender == null) return;
        var parts = partDict.Values
            .Where(static part => part.partType != AvatarPartType.face)
            .Select(static part => part.skinRender)
            .OfType<SkinnedMeshRenderer>().ToList();
        if (parts.Count == 0) return;
        checkCombineCache.AddRange(parts);
        SkinnedMeshCombiner.Combine(parts, looseRootSkinRender);
        combinedMesh = looseRootSkinRender.Mesh;
        combinedBones = looseRootSkinRender.Bones;
        ShowCombinedOrParts();
    }

    /// <summary>Call it before a part comes or goes.</summary>
    void SeparateParts()
    {
        combinedMesh = null;
        ShowCombinedOrParts();
        checkCombineCache.Clear();
    }

    void ShowCombinedOrParts()
    {
        if (!looseRootSkinRender.IsAlive()) return;
        var isCombined = combinedMesh != null && curAlpha >= 1;
        foreach (var part in checkCombineCache)
        {
            if (part.IsAlive()) part.SceneObject.Active = !isCombined;
        }
        // Without its mesh it stays unseen also when somebody switches on every renderer of the character.
        looseRootSkinRender.Mesh = isCombined ? combinedMesh : null;
        looseRootSkinRender.Bones = isCombined ? combinedBones : [];
        looseRootSkinRender.Enabled = isCombined && renderable;
        looseRootSkinRender.Material.SetKeyword(RendererFade.RimKeyword, hasRim);
    }
}
