using Tavrin.App;

namespace Tavrin.Social;

/// <summary>Voice chat with the team and the round.</summary>
public sealed class TalkRealTimeMgr : MonoSingleton<TalkRealTimeMgr>
{
    public void Init() { }
}
