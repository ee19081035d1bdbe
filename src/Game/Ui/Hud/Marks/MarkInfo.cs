using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Ui;

/// <summary>A quick mark on the HUD, over its place in the world.</summary>
public sealed class MarkInfo(SceneObject go, int markId) : TimedMark(go)
{
    /// <summary>Shares of the window's width. Outside them an item's mark gives way to a plain pin.</summary>
    const float LeftZone = 0.25f, RightZone = 0.7f;

    readonly Text txtPos = go.Node<Text>("Panel/imgBg1/txtPos");
    int itemId = -1;
    bool isHasRefresh;

    /// <summary>Its row of QuickTag.</summary>
    public int markId { get; } = markId;
    public Vector3 pos { get; private set; }

    /// <param name="id">An item, or the mark's own kind.</param>
    public void Set(int id, Vector3 position)
    {
        itemId = id;
        pos = position;
        ShowPictures(isAtSide: false);
    }

    public void refreshMarkinfo(Vector3 player, Camera camera)
    {
        var pixel = ScreenMark.Of(pos, pos - player, camera).Pixel;
        rec.AnchoredPosition = HudTile.PlaceMark(pixel);
        txtPos.Value = Metres.Label(Vector3.Distance(pos, player));
        var isAtSide = itemId != markId && pixel.X / Screen.Size.X is < LeftZone or > RightZone;
        if (isAtSide != isHasRefresh) ShowPictures(isAtSide);
    }

    void ShowPictures(bool isAtSide)
    {
        isHasRefresh = isAtSide;
        var (frame, icon) = isAtSide ? (Picture("wuping"), Picture("hezi")) : getMarkSprite();
        imgBg.Show(frame);
        imgTag.Enabled = icon != null;
        if (icon != null) imgTag.Show(icon);
        if (markId == QuickTags.Item) adjustPrefabScale(isAtSide);
    }

    void adjustPrefabScale(bool isAtSide)
    {
        imgBg.Rect.SizeDelta = isAtSide ? new(62, 87) : new(80, 80);
        imgTag.Rect.SizeDelta = isAtSide ? new(41, 29) : new(80, 80);
        imgTag.Rect.AnchoredPosition = isAtSide ? new(0, 8) : Vector2.Zero;
    }

    (string Frame, string? Icon) getMarkSprite()
    {
        var kind = Configs.QuickTag[markId];
        if (itemId == markId) return (Picture(kind.Tag), Picture(kind.Icon));
        if (itemId == QuickTags.Airdrop) return (Picture(kind.Tag), HudPictures.Path("commonIcon", "drop"));
        if (itemId == QuickTags.DeathBox) return (Picture(kind.Tag), HudPictures.Path("commonIcon", "hezi"));
        return (Picture("toumingquan"), ItemIcon());
    }

    string? ItemIcon()
    {
        if (Configs.NonCombatBag.TryGetValue(itemId, out var keepsake)) return keepsake.Icon;
        if (ItemConfigUtils.GetItemBaseData(itemId) is { } item) return HudPictures.Item(item.Icon);
        if (ItemConfigUtils.GetItemAvatarBaseData(itemId) is { } clothes) return HudPictures.Path("avatarIcon", clothes.Icon);
        Log.logError("未找到当前对应的表", itemId);
        return null;
    }
}
