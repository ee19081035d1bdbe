using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>What all checkers share that decide by grid cells who sees their object.</summary>
public abstract class GridCheckerBase : NetworkVisibility
{
    /// <summary>Seconds between two looks at the neighbours.</summary>
    public float visUpdateInterval = 1;

    /// <summary>From the next rebuild on, nobody sees the object but its owner.</summary>
    public bool forceHidden;

    double m_VisUpdateTime;

    /// <summary>True once in each interval.</summary>
    protected bool IsUpdateDue()
    {
        if (Time.Now - m_VisUpdateTime <= visUpdateInterval) return false;
        m_VisUpdateTime = Time.Now;
        return true;
    }

    /// <param name="hidden">Those on hidden objects too.</param>
    protected void EnableRenderers(bool isEnabled, bool hidden)
    {
        foreach (var renderer in SceneObject.GetAllInChildren<Renderer>(hidden)) renderer.Enabled = isEnabled;
    }
}
