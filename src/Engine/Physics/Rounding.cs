using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A runner's last way round something; all zero when he has left that place or changed his course.</summary>
struct Rounding
{
    public Vector3 Course, Start;
    /// <summary>Zero: there is none.</summary>
    public Vector3 Way;
    /// <summary>Since then he has gone on ahead.</summary>
    public bool IsOver;
}
