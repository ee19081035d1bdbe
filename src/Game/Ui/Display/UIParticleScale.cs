using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Enlarges an effect once, on a screen that is wider than the design.</summary>
public sealed class UIParticleScale : Component
{
    List<Renderer> childs = [];

    protected override void OnCreated() => childs = SceneObject.GetAllInChildren<Renderer>();

    protected override void OnStart()
    {
        var growth = Screen.Size.X * Canvas.DesignSize.Y / (Screen.Size.Y * Canvas.DesignSize.X);
        if (growth <= 1) return;
        foreach (var renderer in childs) renderer.Transform.LocalScale *= growth;
    }
}
