using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A member's flag, on the map and on the compass, each with its distance.</summary>
sealed class MapFlag(SceneObject onMap, SceneObject onCompass)
{
    readonly Text txtDis = onMap.Node<Text>("distance"), txtCompassDis = onCompass.Node<Text>("Text");

    public UiRect recFlag { get; } = onMap.Rect!;
    public UiRect recCompassFlag { get; } = onCompass.Rect!;

    /// <summary>Its point of the map; null while it is not set.</summary>
    public Vector2? Point
    {
        get;
        set
        {
            field = value;
            recFlag.SceneObject.Active = recCompassFlag.SceneObject.Active = value != null;
            if (value is { } point) recFlag.AnchoredPosition = point;
        }
    }

    /// <summary>Another member's, not yet set.</summary>
    public MapFlag Copy() => new(CopyOf(recFlag), CopyOf(recCompassFlag)) { Point = null };

    /// <param name="index">The member's number, from 1.</param>
    public void Label(int index, bool isMyself)
    {
        foreach (var pin in new[] { recFlag, recCompassFlag })
        {
            var image = pin.Get<Image>()!;
            image.Show(TeamPictures.getLabelSprite(index, EMarkSprite.Mark));
            image.Color = TeamPictures.TintOnMap(index, isMyself);
        }
    }

    public void showMarkPosDis(Vector2 viewer, ThreeDMap world, MapCompass compass)
    {
        if (Point is not { } point) return;
        txtDis.Value = txtCompassDis.Value = Metres.Label(world.calculateTwoDotDisance(point, viewer));
        compass.setCompassFlag(recCompassFlag, point - viewer);
    }

    public void Destroy()
    {
        recFlag.SceneObject.Destroy();
        recCompassFlag.SceneObject.Destroy();
    }

    static SceneObject CopyOf(UiRect pin) => pin.SceneObject.Instantiate(pin.SceneObject.Parent);
}
