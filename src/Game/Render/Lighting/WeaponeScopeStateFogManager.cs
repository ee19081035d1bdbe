/*
 * Passes scope events on to SurvivalFogManager from the time its client listener is added until it
 * is removed.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Net;

namespace Tavrin.Render;

/// <summary>Pushes the fog out while the local player looks through a scope.</summary>
public sealed class WeaponeScopeStateFogManager : NetBehaviourSingleBase
{
    public override void onClientAddListener() => EventCenter.register(Events.WEAPON_SCOPE_STATE, OnScopeState);

    public override void onClientRemoveListener() => EventCenter.unRegister(Events.WEAPON_SCOPE_STATE, OnScopeState);

    void OnScopeState(ScopeType scope, bool isRaised)
    {
        // Lowering brings back 200 to 400 metres, whichever scope was up.
        if (isRaised) SurvivalFogManager.SetScopetex(scope);
        else SurvivalFogManager.ChangeStateFogArg(FogState.OnGround);
    }
}
