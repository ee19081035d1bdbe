namespace Tavrin.View;

public enum ViewType
{
    /// <summary>From the eyes, for aiming.</summary>
    Fpp = 0,
    /// <summary>From behind.</summary>
    Tpp = 1,
    Inspect = 2,
}
