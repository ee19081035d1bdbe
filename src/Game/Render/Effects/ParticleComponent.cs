using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Tells the event bus what the particles beside it meet, so that it can be heard.</summary>
public sealed class ParticleComponent : Component
{
    /// <summary>The effect's name in the events.</summary>
    public string ResName = "";

    protected override void OnParticleHit(SceneObject other, Vector3 point)
    {
        if (other.Get<Collider>() is { IsTrigger: true }) EventCenter.fire(Events.MSG_PARTICLE_TRIGGER, ResName);
        else EventCenter.fire(Events.MSG_PARTICLE_COLLISION, ResName, other, point);
    }
}
