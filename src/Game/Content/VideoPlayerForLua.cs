using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Plays films of the built-in content for the scripts, with the <see cref="VideoPlayer"/> beside it.</summary>
public sealed class VideoPlayerForLua : Component
{
    /// <param name="videoPath">Below the content's folder, whatever scene is shown.</param>
    public void PlayByUrl(string videoPath)
    {
        if (Get<VideoPlayer>() is not { } player) return;
        player.Url = $"{ResConfig.StreamAssetPathForWWW}/{videoPath}";
        player.Play();
    }
}
