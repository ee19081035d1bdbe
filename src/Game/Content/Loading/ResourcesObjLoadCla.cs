using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>A load that is under way, and who waits for it. The audio manager keeps these in a pool.</summary>
public sealed class ResourcesObjLoadCla
{
    public string m_Path = "";
    public readonly List<CallBack<SceneObject?>> m_CallBackList = [];

    public void Reset()
    {
        m_Path = "";
        m_CallBackList.Clear();
    }
}
