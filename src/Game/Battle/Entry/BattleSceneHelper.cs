using Tavrin.Engine;

namespace Tavrin.Battle;

// Shell: enters no battle.
/// <summary>The client's way into a battle and out of it.</summary>
public static class BattleSceneHelper
{
    static BattleSceneHelper() => Statics.OnReset(() => IsInBattleScene = false);

    public static bool IsInBattleScene { get; set; }
}
