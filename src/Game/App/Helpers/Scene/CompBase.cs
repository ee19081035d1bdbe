using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Base of the components that many others reach into.</summary>
public abstract class CompBase : Component
{
    public Transform m_SelfTrans => Transform;

    public SceneObject m_SelfGo => SceneObject;
}
