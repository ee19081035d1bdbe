using System.Collections;
using System.Numerics;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.View;

// Players, which are either in use or idle, and the owners that they play for.
public sealed partial class AudioMgr
{
    /// <summary>Seconds between two sweeps.</summary>
    const float m_DefaultRefreshTime = 0.2f;

    // In use: by play id, by track in the order of their starts, and by volume setting.
    readonly Dictionary<int, AudioPlayObj> m_AudioPlayObjDic = [];
    readonly Dictionary<int, List<AudioPlayObj>> m_AudioPlayObjTypeDic = [];
    readonly Dictionary<AudioVolumeType, List<AudioPlayObj>> m_AudioVolumeTypeDic = [];

    /// <summary>Idle, by track. A player is given its volume with each start, so the settings need not reach these.</summary>
    readonly Dictionary<int, Queue<AudioPlayObj>> m_AudioPlayRecyclePool = [];

    readonly Dictionary<int, AudioPlayCacheCom> m_AudioPlayCacheComDic = [];
    readonly Queue<AudioPlayCacheCom> m_AudioPlayComRecyclePool = [];
    int m_AudioPlayGuid, m_AudioCacheComGuid;
    float m_CurTime;

    internal Dictionary<int, AudioPlayObj>.ValueCollection PlayersInUse => m_AudioPlayObjDic.Values;

    public AudioPlayCacheCom GetAudioPlayCacheComFromPool()
    {
        if (!m_AudioPlayComRecyclePool.TryDequeue(out var owner)) owner = new AudioPlayCacheCom(++m_AudioCacheComGuid);
        return m_AudioPlayCacheComDic[owner.m_Guid] = owner;
    }

    /// <summary>Stops an owner's sounds and takes its record back.</summary>
    public void RecycleAudioPlayCacheComFromPool(AudioPlayCacheCom owner)
    {
        if (!m_AudioPlayCacheComDic.Remove(owner.m_Guid)) return;
        foreach (var playId in owner.m_AudioGuidList) StopAudio(playId);
        owner.m_AudioGuidList.Clear();
        m_AudioPlayComRecyclePool.Enqueue(owner);
    }

    AudioPlayObj TakePlayer(Configs.AudioTrackItem track)
    {
        var inUse = EntryOf(m_AudioPlayObjTypeDic, track.Id);
        if (track.OnlyBoo == 1 && inUse is [var only, ..]) return only;
        if (!EntryOf(m_AudioPlayRecyclePool, track.Id).TryDequeue(out var player)) player = new AudioPlayObj(track);
        player.m_Guid = ++m_AudioPlayGuid;
        m_AudioPlayObjDic[player.m_Guid] = player;
        inUse.Add(player);
        EntryOf(m_AudioVolumeTypeDic, player.VolumeType).Add(player);
        return player;
    }

    /// <summary>The former owner forgets the player, so that it never stops somebody else's sound.</summary>
    void SetOwner(AudioPlayObj player, int cacheId)
    {
        m_AudioPlayCacheComDic.GetValueOrDefault(player.m_CacheGuid)?.m_AudioGuidList.Remove(player.m_Guid);
        player.m_CacheGuid = cacheId;
        m_AudioPlayCacheComDic.GetValueOrDefault(cacheId)?.m_AudioGuidList.Add(player.m_Guid);
    }

    void Recycle(AudioPlayObj player)
    {
        m_AudioPlayObjDic.Remove(player.m_Guid);
        m_AudioPlayObjTypeDic[player.m_TrackID].Remove(player);
        m_AudioVolumeTypeDic[player.VolumeType].Remove(player);
        player.m_AsyncAssetsGuid = player.m_AsyncPlayObjGuid = 0;
        SetOwner(player, cacheId: 0);
        player.m_ParentTrs = m_AudioRecycleTrs;
        player.m_TargetVector = m_DefaultVector;
        if (player.m_AudioSou.IsAlive())
        {
            player.m_AudioSou.Stop();
            player.m_AudioSou.Transform.SetParent(m_AudioRecycleTrs, keepLocal: true);
            player.m_AudioSou.Transform.LocalPosition = Vector3.Zero;
        }
        m_AudioPlayRecyclePool[player.m_TrackID].Enqueue(player);
    }

    IEnumerator SweepForEver()
    {
        while (true)
        {
            yield return null;
            m_CurTime += Time.Delta;
            if (m_CurTime < m_DefaultRefreshTime) continue;
            m_CurTime = 0;
            foreach (var player in PlayersInUse) Sweep(player);
        }
    }

    /// <summary>Frees a player that has ended or lost its source, and starts a loop that the listener has come near to.</summary>
    void Sweep(AudioPlayObj player)
    {
        var source = player.m_AudioSou;
        if (player.IsLoading || source is { IsPlaying: true }) return;
        if (!source.IsAlive() || !source.Loops) Recycle(player);
        else if (player.Point is TrackPoint.OnObject or TrackPoint.AtPlace && IsInEarshot(player, source)) source.Play();
    }

    void OnReturnToLobby()
    {
        foreach (var player in PlayersInUse)
            if (player.VolumeType != AudioVolumeType.BGM) Recycle(player);
        ForgetBattleClips();
    }
}
