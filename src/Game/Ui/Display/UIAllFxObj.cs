using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The effect of one tap on the screen.</summary>
public sealed class UIAllFxObj
{
    const float LifeSeconds = 1;

    /// <summary>The seconds that it still has.</summary>
    public float m_FxLifeTime = LifeSeconds;
    public string m_AssetsPath = "";
    public SceneObject? m_FxObj;

    public void Reset()
    {
        m_FxLifeTime = LifeSeconds;
        m_AssetsPath = "";
        m_FxObj = null;
    }
}
