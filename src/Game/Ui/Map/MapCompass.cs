using System.Globalization;
using System.Numerics;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Ui;

/// <summary>The bar of headings. Two copies of a strip, each a whole turn long, slide behind its window.</summary>
sealed class MapCompass
{
    const float Rate = Data.EulerAndLenthConvertRate, StripLength = 360 * Rate;
    const int DirectionDegrees = 45, TickDegrees = 15, HeadingStep = 5, SouthDegrees = 180;
    const float NamedTickWidth = 1.5f;
    const int NameSize = 28;

    /// <summary>A strip begins with south, so north lies right of its middle.</summary>
    const float NorthOffset = DirectionDegrees * Rate / 2;

    /// <summary>A marker of what lies behind waits this far from the bar's end.</summary>
    const float MarkerMargin = 16;

    /// <summary>Toward the bar's ends the strips fade over so many units, and are gone where the ends would cut a number.</summary>
    const float FadeUnits = 40;

    readonly UiRect recCompass, compass1, compass2;
    readonly Text text;
    readonly List<(Text Label, Data.Dir Direction)> names = [];
    readonly List<(UiRect Strip, float Place, Graphic Mark)> marks = [];
    readonly string?[] headings = new string?[360 / HeadingStep];
    float yaw;

    float Reach => recCompass.Width / 2 - MarkerMargin;

    public MapCompass(SceneObject bar)
    {
        recCompass = bar.Node("Compass").Rect!;
        compass1 = bar.Node("Compass/Window/Compass1").Rect!;
        compass2 = bar.Node("Compass/Window/Compass2").Rect!;
        text = bar.Node<Text>("PointTxt/Text");
        _instanceScale(compass1.SceneObject);
        _instanceScale(compass2.SceneObject);
        WriteNames();
    }

    /// <summary>In the present language.</summary>
    public void WriteNames()
    {
        foreach (var (label, direction) in names) label.Value = Data.getDescTxt(direction);
        Array.Clear(headings);
        updateCompass(yaw);
    }

    public void updateCompass(float degrees)
    {
        yaw = Maths.WrapAngle(degrees);
        compass1.AnchoredPosition = new(-NorthOffset - yaw * Rate, 0);
        compass2.AnchoredPosition = compass1.AnchoredPosition + new Vector2(StripLength, 0);
        var fadedAt = Reach - MarkerMargin;
        foreach (var (strip, place, mark) in marks)
            mark.Tint = Color.White.WithAlpha(Maths.Clamp01((fadedAt - MathF.Abs(strip.AnchoredPosition.X + place)) / FadeUnits));
        var step = (int)yaw / HeadingStep;
        text.Value = headings[step] ??= Data.DirChac.TryGetValue(step * HeadingStep, out var direction) ? Data.getDescTxt(direction) : Number(step * HeadingStep);
    }

    /// <summary>Puts a marker at the heading of a direction on the map.</summary>
    public void setCompassFlag(UiRect marker, Vector2 direction)
    {
        var bearing = MathF.Atan2(direction.X, direction.Y) * Maths.ToDegrees;
        marker.AnchoredPosition = marker.AnchoredPosition with { X = Math.Clamp(Maths.DeltaAngle(yaw, bearing) * Rate, -Reach, Reach) };
    }

    static string Number(int degrees) => (degrees % 360).ToString(CultureInfo.InvariantCulture);

    void _instanceScale(SceneObject strip)
    {
        foreach (var direction in Data.dirs)
        {
            var middle = ((int)direction + 0.5f) * DirectionDegrees * Rate - StripLength / 2;
            foreach (var offset in Data.ScaleOffset)
            {
                var tick = Copy("img", middle + offset);
                var label = Copy("txt", middle + offset).Get<Text>()!;
                label.Value = Number(SouthDegrees + (int)direction * DirectionDegrees + Math.Sign(offset) * TickDegrees);
                if (offset != 0) continue;
                tick.Width *= NamedTickWidth;
                label.FontSize = NameSize;
                label.IsBold = true;
                label.Color = Color.White;
                names.Add((label, direction));
            }
        }

        UiRect Copy(string template, float x)
        {
            var copy = recCompass.SceneObject.Node(template).Instantiate(strip);
            copy.Active = true;
            copy.Rect!.AnchoredPosition = copy.Rect.AnchoredPosition with { X = x };
            marks.Add((strip.Rect!, x, copy.Get<Graphic>()!));
            return copy.Rect;
        }
    }
}
