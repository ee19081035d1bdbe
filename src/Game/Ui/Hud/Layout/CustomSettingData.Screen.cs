using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

public sealed partial class CustomSettingData
{
    /// <summary>Behind a layout's key, the keys of the window's size when it was stored.</summary>
    const string WidthKey = "Width", HeightKey = "Height";

    /// <summary>The size of the window whose pixels the layouts in memory count.</summary>
    Vector2 screenSize = Screen.Size;

    /// <summary>Moves all places along with a window that has another size now.</summary>
    public void FitScreen()
    {
        foreach (var layout in new[] { dicCurCustomSetInfo, dicDefaultCustomSetInfo, dicCacheCustomSettingRec }) Rescale(layout, screenSize);
        screenSize = Screen.Size;
    }

    /// <summary>Places a control as the player's layout says. One that was never moved stays where the HUD has it.</summary>
    public void Place(eCustomSelectType type, UiRect rec, float depth)
    {
        Log.log(rec.Name, dicCurCustomSetInfo.Count);
        if (!dicCurCustomSetInfo.TryGetValue(type, out var info)) return;
        if (info.pos == Vector2.Zero) info = dicDefaultCustomSetInfo.GetValueOrDefault(type);
        if (info == null || info.pos == Vector2.Zero) return;

        Log.log("当前移动的位置", rec.Name, info.pos);
        rec.Position = Canvas.ScreenToWorld(info.pos) with { Z = depth };
        Log.log("获取按钮位置", rec.Name, Canvas.WorldToScreen(rec.Position));
        rec.LocalScale = new((float)info.scale, (float)info.scale, 0);
        rec.SceneObject.GetOrAdd<CanvasGroup>().Alpha = (float)info.alpha;
    }

    static void Rescale(Dictionary<eCustomSelectType, CustomSettInfo> layout, Vector2 from)
    {
        foreach (var info in layout.Values) info.pos *= Screen.Size / from;
    }

    /// <summary>A layout that was stored without one counts for the window as it is.</summary>
    static Vector2 ReadScreenSize(string key) =>
        new Vector2(DeviceStore.GetInt(key + WidthKey), DeviceStore.GetInt(key + HeightKey)) is { X: > 0, Y: > 0 } size ? size : Screen.Size;

    void StoreScreenSize(string key)
    {
        DeviceStore.SetInt(key + WidthKey, (int)screenSize.X);
        DeviceStore.SetInt(key + HeightKey, (int)screenSize.Y);
    }
}
