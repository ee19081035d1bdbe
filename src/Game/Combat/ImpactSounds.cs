using System.Numerics;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Combat;

/// <summary>What a client hears where a bullet strikes.</summary>
static class ImpactSounds
{
    /// <summary>The surface is looked for from this far in front of it.</summary>
    const float ProbeMetres = 0.05f;

    static (long Frame, int Sound) last;

    static ImpactSounds() => Statics.OnReset(() => last = default);

    /// <summary>The sound of whatever lies at a point, by its tag.</summary>
    public static void PlayOnSurface(Vector3 point, Vector3 normal)
    {
        var isFound = Physics.Raycast(point + normal * ProbeMetres, -normal, out var hit, 2 * ProbeMetres, triggers: false);
        Play(isFound ? SoundOf(hit.SceneObject.Tag) : AudioConst.HitTheLand, point);
    }

    /// <summary>The pellets of one shot strike together, and are heard as one.</summary>
    public static void Play(int soundId, Vector3 point)
    {
        if (last == (Time.Frame, soundId)) return;
        last = (Time.Frame, soundId);
        CombatSounds.PlayAt(soundId, point);
    }

    static int SoundOf(string tag) => tag switch
    {
        ETag.Wood or ETag.Planks => AudioConst.HitTheWood,
        ETag.Metal => AudioConst.HitTheMetal,
        ETag.Stone or ETag.Wall or ETag.Paving => AudioConst.HitTheCement,
        _ => AudioConst.HitTheLand,
    };
}
