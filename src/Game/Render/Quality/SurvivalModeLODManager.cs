using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Keeps detailed models a little longer while the player is in the air.</summary>
public sealed class SurvivalModeLODManager : LODManager
{
    const float BiasInAir = 1.2f;
    const float BiasOnGround = 1;

    /// <param name="state">The local player's <see cref="Character.EStateType"/>.</param>
    public static void PlayerStateChange(int state) => ChangeLodStateArg(IsInAir(state) ? LodState.Parachute : LodState.OnGround);

    public static void ChangeLodStateArg(LodState state)
    {
        if (state == currentState) return;
        currentState = state;
        if (state != LodState.None) Quality.LodBias = state == LodState.Parachute ? BiasInAir : BiasOnGround;
    }
}
