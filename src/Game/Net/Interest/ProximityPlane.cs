namespace Tavrin.Net;

/// <summary>The plane in which a proximity checker measures.</summary>
public enum ProximityPlane
{
    /// <summary>Along x and z.</summary>
    Ground = 0,

    /// <summary>Along x and y.</summary>
    Upright = 1,
}
