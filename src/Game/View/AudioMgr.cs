using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>Plays the game's sounds and music.</summary>
public sealed class AudioMgr : Component
{
    static AudioMgr() => Statics.OnReset(() => instance = null);

    public static AudioMgr? instance { get; private set; }

    public void Init() { }

    /// <summary>Routes the sound by the phone's Bluetooth state.</summary>
    public void GetBlueToothState() { }

    public static void SetMainVolue(float volume) { }

    public static void SetBgVolume(float volume) { }

    public static void SetInterfaceVolume(float volume) { }

    public static void SetEffectVolume(float volume) { }

    protected override void OnCreated() => instance = this;
}
