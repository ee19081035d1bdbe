using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Shows one of two pictures on a button.</summary>
public sealed class BtnActiveComp : Component
{
    public Sprite? activeSprite, inActiveSprite;

    public void Set(bool isActive)
    {
        if (Get<Image>() is not { } image) return;
        SceneObject.Active = true;
        image.Sprite = isActive ? activeSprite : inActiveSprite;
    }
}
