using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.View;

// Shell: plays nothing.
/// <summary>Plays the game's sounds and music.</summary>
public sealed class AudioMgr : Component
{
    static AudioMgr() => Statics.OnReset(() => instance = null);

    public static AudioMgr? instance { get; private set; }

    /// <summary>Each coordinate of a sound that has no place.</summary>
    public const int Nowhere = -100;

    public void Init() { }

    /// <summary>Starts a sound, and gives its play id: 0 when nothing was started.</summary>
    public int PlayAudio(int id, StateTrackType trackType = StateTrackType.SELF, string? url = "", int cacheId = 0, Transform? parent = null,
        float x = Nowhere, float y = Nowhere, float z = Nowhere, float rate = 1) => 0;

    public int PlayAudioByVesk(int id, Vector3 position) => 0;

    public void StopAudio(int playId) { }

    public bool CheckAudioPlay(int playId) => false;

    public AudioPlayCacheCom GetAudioPlayCacheComFromPool() => new();

    public void RecycleAudioPlayCacheComFromPool(AudioPlayCacheCom owner) { }

    public void PreLoadAudioAssets(string path, AudioPathType type, bool keep = false) { }

    public void ClearAudioAssets() { }

    public void ChangeSnapshoot(bool isIndoors) { }

    public void RefreshListener(Transform? parent) { }

    public void RefreshLobbyListener() { }

    public void startAudioEffect(AudioEffectType type, int milliseconds) { }

    public void stopAudioEffect(AudioEffectType type) { }

    /// <summary>Routes the sound by the phone's Bluetooth state.</summary>
    public void GetBlueToothState() { }

    public static void SetMainVolue(float volume) { }

    public static void SetBgVolume(float volume) { }

    public static void SetInterfaceVolume(float volume) { }

    public static void SetEffectVolume(float volume) { }

    protected override void OnCreated() => instance = this;
}
