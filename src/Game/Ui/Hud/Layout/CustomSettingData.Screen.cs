using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Ui;

public sealed partial class CustomSettingData
{
    /// <summary>Behind a layout's key, the keys of the window's size when it was stored.</summary>
    const string WidthKey = "Width", HeightKey = "Height";

    /// <summary>The size of the window whose pixels the layouts in memory count.</summary>
    Vector2 screenSize = Screen.Size;

    /// <summary>Whether the layouts in memory have the places for touch controls.</summary>
    bool isForTouch;

    /// <summary>Moves all places along with a window that has another size now.</summary>
    public void FitScreen()
    {
        foreach (var layout in new[] { dicCurCustomSetInfo, dicDefaultCustomSetInfo, dicCacheCustomSettingRec, LastKept }) Rescale(layout, screenSize);
        screenSize = Screen.Size;
    }

    /// <summary>Places a control as the player's layout says. One that was never moved stays where the HUD has it.</summary>
    public void Place(eCustomSelectType type, UiRect rec, float depth)
    {
        Log.log(rec.Name, dicCurCustomSetInfo.Count);
        if (FindPlaced(type) is not { } info)
        {
            if (HudDesign.IsLootList(rec.Name)) rec.Position = Canvas.ScreenToWorld(HudDesign.BoxOf(rec.Name, Canvas.Size).Center / Canvas.UnitsPerPixel) with { Z = depth };
            return;
        }

        Log.log("当前移动的位置", rec.Name, info.pos);
        rec.Position = Canvas.ScreenToWorld(info.pos) with { Z = depth };
        Log.log("获取按钮位置", rec.Name, Canvas.WorldToScreen(rec.Position));
        rec.LocalScale = new((float)info.scale, (float)info.scale, 0);
        rec.SceneObject.GetOrAdd<CanvasGroup>().Alpha = (float)info.alpha;
    }

    /// <summary>The sprint zone's height above the stick, in canvas units; null while the layout does not say.</summary>
    public float? FindSprintHeight() =>
        FindPlaced(eCustomSelectType.SprintLeft) is { } marker && FindPlaced(eCustomSelectType.Joystick) is { } stick
            ? (marker.pos.Y - stick.pos.Y) * Canvas.UnitsPerPixel / (float)stick.scale
            : null;

    CustomSettInfo? FindPlaced(eCustomSelectType type)
    {
        // The editor empties the layouts when it closes, also in the middle of a battle.
        if (dicCurCustomSetInfo.Count == 0 || isForTouch != GameSettings.Instance.SwitchSetting.HasTouchControls) LoadCurSolution();
        if (!dicCurCustomSetInfo.TryGetValue(type, out var info)) return null;
        if (info.pos == Vector2.Zero) info = dicDefaultCustomSetInfo.GetValueOrDefault(type);
        return info?.pos == Vector2.Zero ? null : info;
    }

    /// <summary>
    /// Stores the default layout for all schemes. Their own layouts are renewed along with it: what was never moved is known
    /// by the default of its time.
    /// </summary>
    public void StoreDefaults()
    {
        for (var scheme = 1; scheme <= Schemes; scheme++)
        {
            if (DeviceStore.Has(CurCustomSetting + scheme))
            {
                GetSetData(CurCustomSetting, scheme);
                SaveSetData(CurCustomSetting, scheme);
            }
            SaveSetData(DefaultCustomSetting, scheme);
        }
        GetSetData(CurCustomSetting, curSolution);
    }

    /// <summary>Another version of the game may have had a control elsewhere. Who has not moved it finds it where this one has it.</summary>
    static void RenewUnmoved(Dictionary<eCustomSelectType, CustomSettInfo> layout, string stored, int n)
    {
        var defaults = Parse(DeviceStore.GetString(DefaultCustomSetting + n)).ToLookup(static record => record.Id, static record => (record.PosX, record.PosY));
        foreach (var record in Parse(stored))
        {
            if ((record.PosX, record.PosY) is var place && place != default && defaults[record.Id].Contains(place)
                && HudDesign.Nodes.TryGetValue((eCustomSelectType)record.Id, out var node))
                layout[(eCustomSelectType)record.Id].pos = HudDesign.BoxOf(node, Canvas.Size).Center / Canvas.UnitsPerPixel;
        }
    }

    /// <summary>Plain proportions would pull the HUD's rows apart in a window of another shape.</summary>
    static void Rescale(Dictionary<eCustomSelectType, CustomSettInfo> layout, Vector2 oldScreen)
    {
        if (oldScreen == Screen.Size) return;
        var oldUnitsPerPixel = Canvas.UnitsPerPixelOf(oldScreen);
        var oldCanvas = oldScreen * oldUnitsPerPixel;
        foreach (var (type, info) in layout)
        {
            if (info.pos == Vector2.Zero || !HudDesign.Nodes.TryGetValue(type, out var node)) continue;
            var oldBox = HudDesign.BoxOf(node, oldCanvas);
            var newBox = HudDesign.BoxOf(node, Canvas.Size);
            var centre = info.pos * oldUnitsPerPixel;
            var half = newBox.Size / 2 * (float)info.scale;
            info.pos = new Vector2(Refit(0), Refit(1)) / Canvas.UnitsPerPixel;
            info.transPos = Vector3.Zero;

            float Refit(int axis) => LayoutRules.Refit(centre[axis], half[axis], (oldBox.Center[axis], newBox.Center[axis]), (oldCanvas[axis], Canvas.Size[axis]));
        }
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
