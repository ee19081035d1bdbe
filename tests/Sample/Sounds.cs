using Tavrin.Engine;

namespace Tavrin.Sample;

static class Sounds
{
    /// <summary>A source beside an animator that plays one clip.</summary>
    public static AudioSource New(Animator animator, string clip)
    {
        var source = animator.Add<AudioSource>();
        (source.Clip, source.SpatialBlend, source.MinDistance) = (Assets.Load<AudioClip>(clip), 1, 4);
        return source;
    }
}
