using System.Numerics;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>A pooled player of one track.</summary>
sealed class AudioPlayObj(Configs.AudioTrackItem track)
{
    /// <summary>Its play id, a new one whenever it comes from the pool, so that who stops a sound late never stops another's.</summary>
    public int m_Guid;

    public readonly int m_TrackID = track.Id;
    public readonly Configs.AudioTrackItem m_AudioTrackData = track;

    /// <summary>The number of the clip's load that it waits for, 0 for none. A load with another number comes too late.</summary>
    public uint m_AsyncAssetsGuid;
    public string m_AssestPath = "";
    public Configs.AudioSettingItem m_AudioSetting = null!;

    /// <summary>Like <see cref="m_AsyncAssetsGuid"/>, for its template.</summary>
    public uint m_AsyncPlayObjGuid;

    /// <summary>Its owner, 0 for none.</summary>
    public int m_CacheGuid;
    public Transform? m_ParentTrs;
    public Vector3 m_TargetVector = new(AudioMgr.Nowhere);

    /// <summary>It dies with whatever it hangs on.</summary>
    public AudioSource? m_AudioSou;
    public float m_AudioDefaultVolume;
    public float m_ChangeRate = 1;
    public float m_AudioDefaultPitch;

    public AudioVolumeType VolumeType => (AudioVolumeType)m_AudioTrackData.VolumePoint;

    public TrackPoint Point => (TrackPoint)m_AudioTrackData.Point;

    public bool IsLoading => m_AsyncAssetsGuid != 0 || m_AsyncPlayObjGuid != 0;

    public bool HasPosition => m_TargetVector is not { X: AudioMgr.Nowhere, Y: AudioMgr.Nowhere };
}
