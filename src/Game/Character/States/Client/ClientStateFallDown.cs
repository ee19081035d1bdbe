namespace Tavrin.Character;

public sealed class ClientStateFallDown : ClientStateBase
{
    /// <summary>Back on his feet, he takes out again what he held when he went down.</summary>
    public override void onExitState(EStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        if (isLocalPlayer && newState == EStateType.Alive) charCore.Actor.m_WeaponsManger?.GetOnCurWeapon_Req();
    }
}
