using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>On the state that walks: a sound whenever a foot comes down, twice a round.</summary>
public sealed class Footsteps : StateBehaviour
{
    AudioSource? source;
    int last;

    public override void OnUpdate(Animator animator, int layer)
    {
        var step = (int)MathF.Floor(animator.NormalizedTime(layer) * 2);
        if (step == last) return;
        last = step;
        source ??= Sounds.New(animator, "Assets/Figure/Step.ogg");
        source.Volume = 0.25f + 0.1f * animator.GetFloat("Speed");
        source.Pitch = Randoms.Range(0.9f, 1.1f);
        source.Play();
    }
}
