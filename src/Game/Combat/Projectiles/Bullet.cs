using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Combat;

/// <summary>Carries the whizz of a bullet along its way, on a client. The hit itself was decided at once.</summary>
public sealed class Bullet : Component
{
    const int FlightSound = 94;

    Vector3 hitpoint;
    float speed;
    int m_EffectAudioGuid;

    public void Init(Vector3 start, Vector3 end, float metresPerSecond)
    {
        hitpoint = end;
        speed = metresPerSecond;
        Transform.Position = start;
        m_EffectAudioGuid = CombatSounds.Play(FlightSound, Transform);
    }

    protected override void OnFixedStep()
    {
        Transform.Position = Maths.MoveTowards(Transform.Position, hitpoint, speed * Time.FixedDelta);
        if (!Maths.Approximately(Transform.Position, hitpoint)) return;
        AudioMgr.instance?.StopAudio(m_EffectAudioGuid);
        PoolHelper.RecylePrefabToPool(BATTLE_RES_PATH.BULLET_PREFAB, SceneObject);
    }
}
