namespace Tavrin.Ui;

/// <summary>The buttons that a tips box shows.</summary>
[Flags]
public enum ETipsButtons
{
    None = 0,
    Use = 1,
    Equip = 2,
    TakeOff = 4,
    DropSome = 8,
    DropAll = 16,
}
