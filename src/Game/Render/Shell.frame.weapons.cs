using Tavrin.Engine;

namespace Tavrin.Render;

// Shell: delete this file when the real class comes.
public static class BattleResManager
{
    public static SceneObject? PlayEffectBloodFx() => null;
    public static Func<List<Content.PreloadResData>>? CollectPreloadAssetsFunc { get; set; }
    public static void PreLoadBattleAssets() { }
}
