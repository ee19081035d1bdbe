using System.Globalization;
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.View;

// The start of a sound: its clip, track and player, then template, clip and place. It can be stopped at every step.
public sealed partial class AudioMgr
{
    const float AudibleMetres = 180;
    const int m_BgmTrackID = 3;

    uint loadCount;

    /// <summary>Starts a sound, and gives its play id: 0 when nothing was started.</summary>
    /// <param name="id">A row of <c>AudioSetting</c>.</param>
    /// <param name="url">The clip, where the row lists none: a path, or a name in the row's folder.</param>
    /// <param name="parent">What it follows, on a track that is on an object; x, y and z are for a track that is at a place.</param>
    /// <param name="rate">A factor on its volume.</param>
    public int PlayAudio(int id, StateTrackType trackType = StateTrackType.SELF, string? url = "", int cacheId = 0, Transform? parent = null,
        float x = Nowhere, float y = Nowhere, float z = Nowhere, float rate = 1)
    {
        if (!Configs.AudioSetting.TryGetValue(id, out var setting))
        {
            Log.logError($"音效系统：获取不到{id}音效配置。");
            return 0;
        }
        var path = ClipPathOf(setting, url);
        if (path == "" || !Configs.AudioTrack.TryGetValue(TrackOf(setting, trackType), out var track)) return 0;
        var isOwnerGone = cacheId != 0 && !m_AudioPlayCacheComDic.ContainsKey(cacheId);
        if (isOwnerGone) return 0;

        var player = TakePlayer(track);
        SetOwner(player, cacheId);
        player.m_ParentTrs = parent;
        player.m_TargetVector = new Vector3(x, y, z);
        player.m_AssestPath = path;
        player.m_AudioSetting = setting;
        player.m_ChangeRate = rate;
        if (player.m_AudioSou.IsAlive()) StartClip(player);
        else MakeSource(player);
        return player.m_Guid;
    }

    /// <summary>Starts a sound at a place in the world.</summary>
    public int PlayAudioByVesk(int id, Vector3 position) => PlayAudio(id, x: position.X, y: position.Y, z: position.Z);

    /// <summary>Also while it loads. An unknown id does nothing.</summary>
    public void StopAudio(int playId)
    {
        if (m_AudioPlayObjDic.TryGetValue(playId, out var player)) Recycle(player);
    }

    /// <summary>Whether an owner plays a row of <c>AudioSetting</c>, or is about to.</summary>
    internal bool IsPlaying(AudioPlayCacheCom owner, int id) => owner.m_AudioGuidList.Exists(playId =>
        m_AudioPlayObjDic.GetValueOrDefault(playId) is { } player && player.m_AudioSetting.Id == id && (player.IsLoading || CheckAudioPlay(playId)));

    public bool CheckAudioPlay(int playId) => m_AudioPlayObjDic.GetValueOrDefault(playId)?.m_AudioSou is { IsPlaying: true };

    public void StopBgAudio()
    {
        if (Music is not { } music) return;
        // Music that is still loading must not begin afterwards.
        if (music.IsLoading)
        {
            Recycle(music);
            return;
        }
        if (!music.m_AudioSou.IsAlive()) return;
        music.m_AudioSou.Stop();
        music.m_AudioSou.Clip = null;
        Uncache(music.m_AssestPath);
    }

    public void PauseBgAudio() => Music?.m_AudioSou?.Pause();

    public void ResumeBgAudio() => Music?.m_AudioSou?.Play();

    AudioPlayObj? Music => m_AudioPlayObjTypeDic.GetValueOrDefault(m_BgmTrackID) is [var first, ..] ? first : null;

    static string ClipPathOf(Configs.AudioSettingItem setting, string? url)
    {
        if (setting.SoundUrl is { Length: > 0 } clips) return setting.SoundPre + clips[Randoms.Range(0, clips.Length)];
        if (string.IsNullOrEmpty(url)) return "";
        return url.Contains('/') ? url : setting.SoundPre + url;
    }

    static int TrackOf(Configs.AudioSettingItem setting, StateTrackType type) => type switch
    {
        StateTrackType.SELF => setting.TrackID,
        StateTrackType.OTHER => setting.OTrackID,
        StateTrackType.OUT_OTHER => setting.OOTrackID,
        _ => 0,
    };

    void MakeSource(AudioPlayObj player)
    {
        if (player.m_AudioSou != null) Log.log($"音效预制回收有问题，请仔细检查挂载回收那块，音效唯一ID = {player.m_Guid}");
        var load = player.m_AsyncPlayObjGuid = ++loadCount;
        InstantiateTemplate(player.m_AudioTrackData.Path, made =>
        {
            if (player.m_AsyncPlayObjGuid == load) OnSourceMade(player, made?.Get<AudioSource>());
            else made?.Destroy();
        });
    }

    void OnSourceMade(AudioPlayObj player, AudioSource? source)
    {
        player.m_AsyncPlayObjGuid = 0;
        player.m_AudioSou = source;
        if (source == null)
        {
            Recycle(player);
            return;
        }
        player.m_AudioDefaultVolume = source.Volume;
        player.m_AudioDefaultPitch = source.Pitch;
        StartClip(player);
    }

    void StartClip(AudioPlayObj player)
    {
        if (m_AudioAssetDic.TryGetValue(player.m_AssestPath, out var cached)) Play(player, cached.m_AudioClip);
        else PlayWhenLoaded(player);
    }

    void PlayWhenLoaded(AudioPlayObj player)
    {
        var load = player.m_AsyncAssetsGuid = ++loadCount;
        LoadClip(player.m_AssestPath, clip =>
        {
            if (player.m_AsyncAssetsGuid == load) Play(player, clip);
        });
    }

    void Play(AudioPlayObj player, AudioClip? clip)
    {
        player.m_AsyncAssetsGuid = 0;
        var source = player.m_AudioSou;
        if (clip == null || !source.IsAlive() || !Place(player, source.Transform))
        {
            Recycle(player);
            return;
        }
        if (player.m_AudioSetting.ClearBoo == 1) battleClips.Add(player.m_AssestPath);
        if (player.m_TrackID == m_BgmTrackID && source.Clip == clip) ResumeBgAudio();
        source.Clip = clip;
        source.Loops = player.m_AudioSetting.LoopBoo == 1;
        source.Pitch = PitchOf(player);
        if (player.m_AudioSetting.PitchChange is > 0 and var percent) source.Pitch *= 1 + Randoms.Range(0, percent / 100f);
        ApplyVolume(player);
        if (IsInEarshot(player, source)) source.Play();
        else source.Stop();
    }

    /// <summary>The template's own, where the row does not hold a pitch and its spread.</summary>
    static float PitchOf(AudioPlayObj player) =>
        player.m_AudioSetting.PitchRandom is [var pitchText, var spreadText]
        && float.TryParse(pitchText, CultureInfo.InvariantCulture, out var pitch)
        && float.TryParse(spreadText, CultureInfo.InvariantCulture, out var spread)
            ? pitch + Randoms.Range(-spread, spread)
            : player.m_AudioDefaultPitch;

    /// <summary>False when the object that was to carry the sound has gone meanwhile.</summary>
    bool Place(AudioPlayObj player, Transform source)
    {
        switch (player.Point)
        {
            case TrackPoint.Root:
                source.SetParent(m_AudioMainTrs, keepLocal: true);
                break;
            case TrackPoint.Music:
                source.SetParent(m_BgmTrs, keepLocal: true);
                break;
            case TrackPoint.Interface:
                source.SetParent(m_UITrs, keepLocal: true);
                break;
            case TrackPoint.OnObject when player.m_ParentTrs != null:
                if (!player.m_ParentTrs.IsAlive()) return false;
                source.SetParent(player.m_ParentTrs, keepLocal: true);
                break;
            case TrackPoint.OnObject when player.HasPosition:
                Log.logError($"音效系统：音轨配置ID={player.m_TrackID}，挂点配置为类型为4，却没有传入Transform。出现此问题，先找策划看看配表");
                source.LocalPosition = player.m_TargetVector;
                break;
            case TrackPoint.AtPlace:
                if (!player.HasPosition) Log.logError($"音效系统：音轨配置ID={player.m_TrackID}，挂点配置为类型为5，却没有传入位置信息。出现此问题，先找策划看看配表");
                source.LocalPosition = player.m_TargetVector;
                break;
        }
        return true;
    }

    bool IsInEarshot(AudioPlayObj player, AudioSource source) =>
        player.Point is not (TrackPoint.OnObject or TrackPoint.AtPlace)
        || (m_AudioListenerObj.IsAlive() && Vector3.Distance(m_AudioListenerObj.Transform.Position, source.Transform.Position) < AudibleMetres);
}
