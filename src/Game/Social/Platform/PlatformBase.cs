using Tavrin.App;

namespace Tavrin.Social;

/// <summary>The base of adapters to social platforms. None has anything to do so far.</summary>
public class PlatformBase : Singleton<PlatformBase>;
