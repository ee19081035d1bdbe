using Tavrin.Engine;

namespace Tavrin.Render;

// Shell: delete this file when the real class comes.
public static class BattleResManager
{
    public static SceneObject? PlayEffectBloodFx() => null;
}
