using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>An effect over the whole screen.</summary>
public sealed class CharScreenEffect(string effectPath)
{
    readonly PooledEffect effect = new(effectPath);

    public SceneObject? effectObj => effect.Shown;

    /// <summary>One that shows already is not started anew.</summary>
    public void OnPlay()
    {
        if (GameMain.instance?.UIRootCanvas is { } canvas && canvas.IsAlive()) effect.LoadAt(canvas.Transform);
    }

    public void OnRemove() => effect.Remove();
}
