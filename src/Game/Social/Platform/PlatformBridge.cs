using Tavrin.App;

namespace Tavrin.Social;

/// <summary>
/// The game's end of a service of the platform. The in-house channel has no platform: there, each call does nothing or
/// gives its standard answer. Which it is, is decided when the bridge is made.
/// </summary>
public abstract class PlatformBridge<T>(string className) where T : class
{
    /// <summary>The platform's end; null without one.</summary>
    protected T? androidObject { get; } = ClientConst.platformChannel == eBuildChannel.InnerTest ? null : PlatformClasses.Find<T>(className);
}
