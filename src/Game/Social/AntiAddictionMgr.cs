using Tavrin.App;

namespace Tavrin.Social;

/// <summary>Limits the time of play; there is no limit here.</summary>
public sealed class AntiAddictionMgr : Singleton<AntiAddictionMgr>
{
    public void Init() { }
}
