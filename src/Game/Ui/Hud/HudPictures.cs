using System.Runtime.CompilerServices;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Where the HUD's pictures lie, and how they get into a widget. A picture that cannot be loaded leaves the last one.</summary>
static class HudPictures
{
    const string Folder = "Assets/GameAssets/UI/Texture/GUI/";

    /// <summary>What each widget is waiting for: rows are reused, and a slow picture must not replace a later one.</summary>
    static readonly ConditionalWeakTable<Image, string> wanted = [];

    public static string Path(string folder, string name) => $"{Folder}{folder}/{name}.png";

    public static string Battle(string name) => Path(Const.BattleAtlas, name);

    public static string Item(string name) => Path("weaponIcon", name);

    public static void Show(this Image image, string path, bool atNativeSize = false)
    {
        wanted.Remove(image);
        Set(image, ResHelper.LoadSprite(path), atNativeSize);
    }

    /// <summary>The last picture is gone until the new one is loaded: in a row that is reused it belongs to another thing.</summary>
    public static void ShowAsync(this Image image, string path, bool atNativeSize = false, Action? shown = null)
    {
        wanted.AddOrUpdate(image, path);
        var isLoaded = false;
        ResHelper.LoadSpriteAsync(path, sprite =>
        {
            if (!image.IsAlive() || !wanted.TryGetValue(image, out var latest) || latest != path) return;
            Set(image, sprite, atNativeSize);
            image.Enabled = isLoaded = true;
            shown?.Invoke();
        });
        if (!isLoaded) image.Enabled = false;
    }

    static void Set(Image image, Sprite? sprite, bool atNativeSize)
    {
        if (sprite == null || !image.IsAlive()) return;
        image.Sprite = sprite;
        if (atNativeSize) image.SetNativeSize();
    }
}
