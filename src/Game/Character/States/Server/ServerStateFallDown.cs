namespace Tavrin.Character;

/// <summary>Down, and waiting for a rescue.</summary>
public sealed class ServerStateFallDown : ServerStateBase
{
    public override ESubStateType GetFirstSubState() => ESubStateType.Weak;

    public override void onStateCreate()
    {
        base.onStateCreate();
        addSubSateType(ESubStateType.Weak, ESubStateType.Rescued);
    }

    /// <summary>His client puts his weapon away when he goes down, which it could not while it was gone.</summary>
    public override void onCharacterReconnect()
    {
        base.onCharacterReconnect();
        charCore.ItemNetComp.GetOffAllWeapon();
    }
}
