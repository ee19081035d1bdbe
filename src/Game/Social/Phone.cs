using Tavrin.App;

namespace Tavrin.Social;

/// <summary>The bridge to the phone. Without one, every answer is the standard one.</summary>
public sealed class Phone
{
    public eBuildChannel GetPlatformChannel() => eBuildChannel.InnerTest;

    /// <summary>Tells the game from now on when the screen goes on, off, or is unlocked.</summary>
    public void SetScreenCallback() { }
}
