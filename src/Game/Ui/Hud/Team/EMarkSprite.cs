namespace Tavrin.Ui;

/// <summary>The pictures that there are in each team member's colour.</summary>
public enum EMarkSprite
{
    /// <summary>The ground of his card.</summary>
    Rec = 1,
    /// <summary>The pointer at the edge of the corner map.</summary>
    Tri = 2,
    /// <summary>The badge under his number.</summary>
    Squ = 3,
    /// <summary>His flag.</summary>
    Mark = 4,
}
