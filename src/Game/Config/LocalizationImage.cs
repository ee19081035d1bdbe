using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Config;

/// <summary>A picture that follows the language: it shows the picture of the same name in the current language's folder.</summary>
public sealed class LocalizationImage : Image
{
    /// <summary>The file name of the picture, without extension. Whatever is shown names it.</summary>
    public string KeyString = "";

    public override void MarkLayout()
    {
        base.MarkLayout();
        if (Sprite != null) KeyString = Sprite.Name;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Localize();
        EventCenter.register(Events.LANGUAGE_CHANGE, Localize);
    }

    protected override void OnDisabled()
    {
        EventCenter.unRegister(Events.LANGUAGE_CHANGE, Localize);
        base.OnDisabled();
    }

    protected override void OnDestroyed() => Sprite = null;

    void Localize()
    {
        if (KeyString.Length > 0) LanguageUtil.SetSpriteByKey(KeyString, this, canSetNativeSizeBoo: true);
    }
}
