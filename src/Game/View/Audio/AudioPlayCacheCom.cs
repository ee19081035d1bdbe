using Tavrin.Engine;

namespace Tavrin.View;

// Shell: plays nothing.
/// <summary>The sounds of one owner, which end with it.</summary>
public sealed class AudioPlayCacheCom
{
    public int PlayAudio(int id, StateTrackType trackType = StateTrackType.SELF, string? url = "", Transform? parent = null,
        int x = AudioMgr.Nowhere, int y = AudioMgr.Nowhere, int z = AudioMgr.Nowhere, float rate = 1) => 0;

    public void Recycle() { }
}
