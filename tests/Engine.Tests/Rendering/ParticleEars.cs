namespace Tavrin.Engine.Tests;

public sealed class ParticleEars : Component
{
    public List<SceneObject> Heard = [];

    public Action? Act;

    protected override void OnParticleHit(SceneObject other)
    {
        Heard.Add(other);
        Act?.Invoke();
    }
}
