using Tavrin.App;

namespace Tavrin.Social;

/// <summary>What the scripts ask about limits on the time of play. There are none.</summary>
public sealed class AntiAddictionMgr : Singleton<AntiAddictionMgr>
{
    public void Init() { }

    public void Clear() { }

    public void Destroy() { }

    public bool getTouristsBoo() => true;

    public string getResidueTime() => "1616411617";
}
