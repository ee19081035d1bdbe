using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Config;

public static partial class LanguageUtil
{
    const string Sprites = "Assets/GameAssets/UI/Texture/GUI/languageImg/";
    const string Pictures = "Assets/GameAssets/UI/Texture/languageImges/BIG_";

    /// <summary>Puts the language's picture of that name into an image, or the English one.</summary>
    public static void SetSpriteByKey(string canKey, Image image, bool canSetNativeSizeBoo) => Load<Sprite>(Sprites, $"{canKey}.png", image, sprite =>
    {
        image.Sprite = sprite;
        if (canSetNativeSizeBoo) image.SetNativeSize();
    });

    /// <summary>Puts the language's large picture of that name, with its extension, into an image, or the English one.</summary>
    public static void SetRawImageByKey(string canKey, RawImage rawImage) => Load<Texture>(Pictures, canKey, rawImage, texture => rawImage.Picture = texture);

    static void Load<T>(string folder, string name, Component owner, Action<T?> show) where T : class
    {
        if (!TryGetLanguage(out var language)) return;

        ResHelper.LoadAsync<T>($"{folder}{language.Abbreviation}/{name}", own =>
        {
            if (!owner.IsAlive()) return;
            if (own != null) show(own);
            else ResHelper.LoadAsync<T>($"{folder}EN/{name}", english => { if (owner.IsAlive()) show(english); });
        });
    }
}
