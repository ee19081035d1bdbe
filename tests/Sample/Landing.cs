using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>On the state that lands: a thud and a little dust.</summary>
public sealed class Landing : StateBehaviour
{
    AudioSource? source;
    ParticleSystem? dust;

    public override void OnEnter(Animator animator, int layer)
    {
        source ??= Sounds.New(animator, "Assets/Figure/Land.ogg");
        source.Play();
        dust ??= animator.SceneObject.Find("dust")!.Get<ParticleSystem>()!;
        dust.Play();
    }
}
