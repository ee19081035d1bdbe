using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

// The big panel: opening, zooming and dragging. It is as it was left when it opens again.
public sealed partial class BattleMap
{
    static readonly string[] lines = ["redline", "whiteline", "airLine"];
    static readonly string[] markerParents = ["refreshArea", "recMapLang", "recSwords", "recAllArrow", "recFlag", "recShowPos", "recQuickMark"];

    /// <summary>The height of the strip along the lower edge in which the hint would hide his own marker.</summary>
    const float HintStrip = 90;

    SceneObject bigMap = null!, recLittleMap = null!, hintToLook = null!;
    /// <summary>Only for whoever can set a flag.</summary>
    SceneObject[] flagTools = [];
    UiRect recBigMapMask = null!, buttonColumn = null!, hint = null!;
    Slider slider = null!;
    BigMap bigMapConfig = BigMap.Whole;

    void _initBigMap()
    {
        bigMap = SceneObject.Node("bigMap");
        recLittleMap = SceneObject.Node("littleMap/recLittleMap");
        recBigMapMask = bigMap.Node("recBigMapMask").Rect!;
        buttonColumn = bigMap.Node("img").Rect!;
        hint = bigMap.Node("Hint").Rect!;
        hintToLook = hint.SceneObject.Node("OnlyLooks");
        flagTools = [bigMap.Node("Hint/Text"), bigMap.Node("img/btnMark"), bigMap.Node("img/btnClear")];
        slider = bigMap.Node<Slider>("img/slider");
        slider.Changed.Add(onSlider);
        OnClick("littleMap/btnLittleMap", onClickLittleMap);
        OnClick("bigMap/img/btnClose", onClickCloseBigMap);
        OnClick("bigMap/img/btnIncrease", onIncrease);
        OnClick("bigMap/img/btnDecrease", onDecrease);
        OnClick("bigMap/img/btnAddress", onAddress);
        OnClick("bigMap/img/btnMark", onClickBtnMark);
        OnClick("bigMap/img/btnClear", () => flags.setFlagMark(null));
        var surface = Picture.Get<MapSurface>()!;
        surface.Tapped.Add(onClickBigMap);
        surface.Dragged.Add(onDragMap);

        void OnClick(string button, Action handler) => SceneObject.Node<Button>(button).Clicked.Add(handler);
    }

    /// <summary>As high as the window, unless that is too narrow.</summary>
    void FitBigMap() => recBigMapMask.LocalScale = new(new Vector2(MathF.Min(Canvas.Size.Y, Canvas.Size.X - buttonColumn.Width) / Height), 1);

    void onClickLittleMap()
    {
        if (mapType != MapType.LittleMap) return;
        SwitchTo(MapType.BigMap, recBigMapMask.SceneObject);
        ShowBigMap(bigMapConfig);
    }

    void onClickCloseBigMap()
    {
        SwitchTo(MapType.LittleMap, recLittleMap);
        _updateMapChildScale(LittleMap.InitLittleMapRate);
        _updatePlayerInLittleMapTest();
    }

    void CloseForKillCam()
    {
        if (mapType == MapType.BigMap) onClickCloseBigMap();
    }

    void SwitchTo(MapType view, SceneObject holder)
    {
        mapType = view;
        var isInCorner = view == MapType.LittleMap;
        Picture.SetParent(holder, keepLocal: true);
        bigMap.Active = !isInCorner;
        // In the corner a name would cover the town in which one is fighting.
        recMapLang.Active = hasPlaceNames && !isInCorner;
        // The panel would cut the compass in two.
        littleMapRec.SceneObject.Active = soundHints.Root.SceneObject.Active = bgCompass.Active = isInCorner;
        EventCenter.fire(Events.CLIENT_SHOW_BIG_MAP, isInCorner);
    }

    /// <summary>Each time, since a spectator is moved on to others while it is open.</summary>
    void ShowFlagTools()
    {
        var canSetFlag = MapFlags.checkCanCtrlMark();
        foreach (var tool in flagTools) tool.Active = canSetFlag;
        hintToLook.Active = !canSetFlag;
    }

    /// <summary>At the map's lower edge, or at the upper one while he is down there himself.</summary>
    void PlaceHint()
    {
        var edge = bigMapArrow.recArrow.Position.Y + Canvas.Size.Y / 2 < HintStrip ? 1 : 0;
        if (hint.Pivot.Y == edge) return;
        hint.AnchorMin = hint.AnchorMax = hint.Pivot = new(1, edge);
        hint.AnchoredPosition *= new Vector2(1, -1);
    }

    void onIncrease() => slider.Value++;

    void onDecrease() => slider.Value--;

    void onClickBtnMark()
    {
        if (flags.OwnMarkers() is { } own) flags.setFlagMark(own.Arrow.Point);
    }

    void onAddress() => ShowBigMap(bigMapConfig.CentredOn(bigMapArrow.Point));

    void onSlider(float scale) => ShowBigMap(bigMapConfig.ZoomedTo(scale, flags.OwnMarkers()?.Flag.Point));

    void onDragMap(Vector2 pixels) => ShowBigMap(bigMapConfig.DraggedBy(pixels * Canvas.UnitsPerPixel / recBigMapMask.LocalScale.X));

    void onClickBigMap(Vector2 pixel)
    {
        if (mapType != MapType.BigMap || !recBigMapMask.ScreenToLocal(pixel, out var local)) return;
        flags.setFlagMark(Vector2.Clamp(bigMapConfig.ToMap(local - recBigMapMask.Area.Min), Vector2.Zero, new(Height)));
    }

    void ShowBigMap(BigMap view)
    {
        if (mapType != MapType.BigMap) return;
        bigMapConfig = view;
        slider.SetQuietly(view.Scale);
        Picture.Rect!.AnchoredPosition = view.Corner;
        _updateMapChildScale(view.Scale);
    }

    /// <summary>Enlarges the picture. Markers keep their size on the screen, and lines their width.</summary>
    void _updateMapChildScale(float scale)
    {
        Picture.Transform.LocalScale = new(scale, scale, 1);
        foreach (var name in lines)
        {
            var line = Picture.Node(name).Transform;
            line.LocalScale = new(1, 1 / scale, 1);
            foreach (var end in line.Children) end.LocalScale = new(1 / scale, 1, 1);
        }
        foreach (var circle in Picture.GetAllInChildren<MapCircle>(hidden: true)) circle.Zoom = scale;
        KeepSize(soundHints.Root);
        foreach (var markers in markerParents)
            foreach (var marker in Picture.Node(markers).Transform.Children) KeepSize(marker);
    }

    internal void KeepSize(Transform marker) => marker.LocalScale = new(new Vector2(1 / Picture.Transform.LocalScale.X), 1);
}
