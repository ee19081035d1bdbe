using System.Numerics;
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
