namespace Tavrin.Character;

/// <summary>Aboard the airship. What he picked up while waiting for the battle is gone.</summary>
public sealed class ServerSubStateAirplane : ServerSubStateBase
{
    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        charCore.Buffer.resetActiveSkillTimeRefresh();
        charCore.CharDataOwner.RemoveAllBagData();
        charCore.CharData.RemoveAllEqpData();
    }
}
