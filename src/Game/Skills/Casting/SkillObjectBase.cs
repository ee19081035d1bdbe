using Tavrin.Net;
using Tavrin.View;

namespace Tavrin.Skills;

/// <summary>A networked object of a skill. Its effects and sounds end with it.</summary>
public abstract class SkillObjectBase : NetWorkBehaviourBase
{
    AudioPlayCacheCom? m_AudioPlayCacheCom;

    /// <summary>Every effect hangs on the object itself.</summary>
    public void ClientPlayEffect(string path, int milliseconds) => SkillEffects.Play(path, Transform, milliseconds);

    /// <returns>The play id.</returns>
    public int playAudio(string path, int settingId) =>
        ClientOff() ? 0 : m_AudioPlayCacheCom?.PlayAudio(settingId, StateTrackType.SELF, path, Transform) ?? 0;

    public override void onClientInit() => m_AudioPlayCacheCom = AudioMgr.instance?.GetAudioPlayCacheComFromPool();

    public override void onClientClear()
    {
        SkillEffects.RecycleAll(Transform);
        m_AudioPlayCacheCom?.Recycle();
        m_AudioPlayCacheCom = null;
    }
}
