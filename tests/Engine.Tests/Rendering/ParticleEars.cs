/*
 * Collects in Heard the object each reported particle hit struck, in order, before Act may change
 * the scene.
 */
using System.Numerics;

namespace Tavrin.Engine.Tests;

public sealed class ParticleEars : Component
{
    public List<SceneObject> Heard = [];

    public Action? Act;

    protected override void OnParticleHit(SceneObject other, Vector3 point)
    {
        Heard.Add(other);
        Act?.Invoke();
    }
}
