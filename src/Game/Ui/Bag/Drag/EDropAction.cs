namespace Tavrin.Ui;

/// <summary>What the end of a drag asks for.</summary>
public enum EDropAction
{
    None,
    PickUp,
    Abandon,
    WearSpecial,
    TakeOff,
    TakeGun,
    TakeMelee,
    FitPart,
}
