using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>The sounds of one owner, which end with it. <see cref="AudioMgr.GetAudioPlayCacheComFromPool"/> hands one out.</summary>
public sealed class AudioPlayCacheCom
{
    internal AudioPlayCacheCom(int cacheId) => m_Guid = cacheId;

    public int m_Guid { get; private set; }

    /// <summary>The play ids of its sounds that have not ended. The manager keeps it.</summary>
    internal List<int> m_AudioGuidList { get; } = [];

    /// <inheritdoc cref="AudioMgr.PlayAudio"/>
    public int PlayAudio(int id, StateTrackType trackType = StateTrackType.SELF, string? url = "", Transform? parent = null,
        int x = AudioMgr.Nowhere, int y = AudioMgr.Nowhere, int z = AudioMgr.Nowhere, float rate = 1) =>
        AudioMgr.instance?.PlayAudio(id, trackType, url, m_Guid, parent, x, y, z, rate) ?? 0;

    /// <summary>Stops its sounds and gives it back.</summary>
    public void Recycle() => AudioMgr.instance?.RecycleAudioPlayCacheComFromPool(this);

    public void Reset()
    {
        m_Guid = 0;
        m_AudioGuidList.Clear();
    }
}
