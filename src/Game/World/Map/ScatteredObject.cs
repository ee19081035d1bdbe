using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>What a <see cref="ScatterRoot"/> places, and how its copies differ.</summary>
[Saved]
public sealed class ScatteredObject
{
    public SceneObject? Template;
    public bool HasRandomScale;
    public bool IsScaleUniform = true;
    public bool ScalesParticles;
    public bool ScalesLights;
    public Vector3 MinScale = Vector3.One;
    public Vector3 MaxScale = Vector3.One;
    public bool HasRandomPitch;
    public bool HasRandomYaw;
    public bool HasRandomRoll;
    public Vector3 MinRotation;
    public Vector3 MaxRotation;
    public Vector3 Offset;
    public bool IsShown = true;
}
