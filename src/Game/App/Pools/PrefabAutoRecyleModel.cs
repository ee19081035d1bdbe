using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>An object that goes back to its pool by itself.</summary>
public sealed class PrefabAutoRecyleModel
{
    /// <summary>The template under which it goes back.</summary>
    public string path = "";
    /// <summary>Milliseconds.</summary>
    public int remainTime;
    /// <summary>Null when it went back by other means.</summary>
    public SceneObject? obj;
}
