namespace Tavrin.Engine.Desktop;

/// <summary>How something fades where it is nearer than the figure that the camera follows.</summary>
enum EFading
{
    /// <summary>It is nowhere nearer.</summary>
    None,
    /// <summary>A wall or a tree goes only when it hides the figure. A veil and its foot stay.</summary>
    Standing,
    /// <summary>What is small or carried is always thin.</summary>
    Prop,
    /// <summary>A mate, or anybody before the battle.</summary>
    Living,
    /// <summary>Solid up to the lens.</summary>
    Threat,
    /// <summary>So small that it is in the way only at the lens.</summary>
    Spark,
}
