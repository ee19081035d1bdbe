using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Remembers what the levels of detail are fitted to.</summary>
public abstract class LODManager
{
    static LODManager() => Statics.OnReset(() => currentState = LodState.None);

    public static LodState currentState { get; protected set; } = LodState.None;

    /// <summary>The player sees the map from above: from the deck, the airship or the glider.</summary>
    internal static bool IsInAir(int state) => (EStateType)state is EStateType.Ready or EStateType.ParachutingState;
}
