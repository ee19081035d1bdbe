/*
 * Turns the player's state or the raised scope into a start and end distance and writes both to
 * the global Atmosphere, so the latest call wins. A player state also switches the fog on, while a
 * scope only moves it.
 */
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Keeps the fog far off in the air and behind a scope, and near on foot.</summary>
public static class SurvivalFogManager
{
    static readonly (float Start, float End) inAir = (600, 1000);
    static readonly (float Start, float End) onGround = (200, 400);

    /// <param name="state">The local player's <see cref="Character.EStateType"/>.</param>
    public static void PlayerStateChange(int state)
    {
        OpenFog();
        ChangeStateFogArg(LODManager.IsInAir(state) ? FogState.Parachute : FogState.OnGround);
    }

    public static void ChangeStateFogArg(FogState state)
    {
        // Scopetex and None leave the distances as they are; scopes go through SetScopetex.
        if (state is not (FogState.Parachute or FogState.OnGround)) return;
        EngineLog.Info($"FogState.{state}");
        SetMetres(state == FogState.Parachute ? inAir : onGround);
    }

    /// <summary>
    /// Without magnification the range on foot applies. A scope that is not listed writes the
    /// current distances back, which changes nothing.
    /// </summary>
    public static void SetScopetex(ScopeType scope) => SetMetres(scope switch
    {
        ScopeType.Scope2x => (400, 600),
        ScopeType.Scope4x => (500, 700),
        ScopeType.Scope8x => (600, 800),
        ScopeType.None or ScopeType.ScopeRed or ScopeType.ScopeHolo => onGround,
        _ => (Atmosphere.FogStart, Atmosphere.FogEnd),
    });

    public static void OpenFog() => Atmosphere.HasFog = true;

    public static void CloseFog() => Atmosphere.HasFog = false;

    static void SetMetres((float Start, float End) fog)
    {
        Atmosphere.FogStart = fog.Start;
        Atmosphere.FogEnd = fog.End;
    }
}
