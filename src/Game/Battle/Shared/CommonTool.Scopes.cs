using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle;

public static partial class CommonTool
{
    /// <summary>The field of view of the camera that draws the scope itself, in degrees.</summary>
    public static float GetScopeCameraFOV(ScopeType type) => type switch
    {
        ScopeType.Scope2x => 18,
        ScopeType.Scope4x => 8.5f,
        ScopeType.Scope8x => 7,
        ScopeType.ScopeRed => 25,
        _ => 14.5f,
    };

    /// <summary>Whether a scope magnifies.</summary>
    public static bool IsMultipyScope(ScopeType type) => type is ScopeType.Scope2x or ScopeType.Scope4x or ScopeType.Scope8x;

    /// <inheritdoc cref="IsMultipyScope(ScopeType)"/>
    public static bool IsMultipyScope(int itemId) => IsMultipyScope(ItemConfigUtils.GetScopeType(itemId));

    /// <summary>Moves what is shown of an object to a layer.</summary>
    public static void SetScopeLayer(SceneObject obj, int layer) => LayerHelper.SetObjRenderLayer(obj, (ELayer)layer);
}
