namespace Tavrin.Ui;

/// <summary>What has become of a press of the fire button.</summary>
enum EPress
{
    /// <summary>The button is up, or what was pressed does not count any more.</summary>
    None,
    /// <summary>It waits until it can begin something.</summary>
    New,
    /// <summary>It is for what he reaches for, and waits until he has taken that.</summary>
    ForWanted,
    /// <summary>It holds a trigger, or strikes.</summary>
    Fires,
    DrawsBow,
    /// <summary>It is one of the energy sword, which charges when it lasts.</summary>
    ChargesSword,
    HoldsGrenade,
    /// <summary>What it began is over.</summary>
    Spent,
    /// <summary>What it began was broken off. It goes on as soon as it can, but with guns only: no pin is pulled by a finger that was firing.</summary>
    GoesOn,
}
