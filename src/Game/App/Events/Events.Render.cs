using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.App;

public static partial class Events
{
    /// <summary>Another quality level is in force.</summary>
    public static readonly EventName CLIENT_QUALITY_CHANGE = new();
    /// <summary>string effect, SceneObject hit, Vector3 point.</summary>
    public static readonly EventName<string, SceneObject, Vector3> MSG_PARTICLE_COLLISION = new();
    /// <summary>string effect.</summary>
    public static readonly EventName<string> MSG_PARTICLE_TRIGGER = new();
}
