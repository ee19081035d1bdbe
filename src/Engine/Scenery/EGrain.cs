namespace Tavrin.Engine;

/// <summary>A pattern that scenery shows from nearby, at no cost in triangles. The shader's table has the same order.</summary>
public enum EGrain
{
    None,
    Boards,
    /// <summary>Of a roof, whose eaves are gone together with the wall under them.</summary>
    Shingles,
    Masonry,
    Paving,
    /// <summary>Uneven flecks without joints, for grass, earth and sand.</summary>
    Flecks,
    /// <summary>Smooth, and gone where they come near the lens: no collider keeps the camera out of leaves.</summary>
    Leaves,
    /// <summary>Leaves that go all at once, as the camera comes under their tree, or to their reed.</summary>
    Crown,
    /// <summary>Smooth, and gone together with the wall that it hangs on, also where it reaches beyond whoever stands below it.</summary>
    Awning,
}
