using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

// Dragging, nudging and scaling. Mocks have their anchors and their pivot in the middle.
public sealed partial class CustomBaseSetting
{
    /// <summary>The step of an arrow, in canvas units.</summary>
    const float offset = 1;
    /// <summary>The sprint zone is higher than this, in canvas units.</summary>
    const float LeastSprintHeight = 236;

    /// <summary>The sprint zone while its marker is not selected, and while it is.</summary>
    UiRect recSprint1 = null!, recSprint2 = null!;
    /// <summary>The anchored position of the selected mock when the pointer went down on it.</summary>
    Vector2 pressedAt;

    /// <summary>The height of the sprint zone above the stick, in canvas units.</summary>
    float sprintLeftY { get; set; }

    /// <summary>Canvas units to a pixel.</summary>
    static float adaptRate => Canvas.UnitsPerPixel;

    /// <summary>The way counts from the press, so the mock is under the pointer again after a step that was dropped.</summary>
    public void OnDrag(PointerEvent pointer)
    {
        if (recSelect is not { } mock) return;
        var way = (pointer.Position - pointer.PressPosition) * adaptRate / mock.Parent!.LocalScale.X;
        var goal = pressedAt + (mock.Name == SprintName ? way with { X = 0 } : way);
        if (!checkIsOutScreen(mock, goal.X, goal.Y)) Move(mock, goal);
    }

    public void OnEndDrag(PointerEvent pointer) => OnDrag(pointer);

    /// <summary>At this anchored position, the mock would touch an edge of the screen.</summary>
    bool checkIsOutScreen(UiRect rect, float x, float y)
    {
        var centre = rect.Parent!.TransformPoint(new(x, y, 0));
        return !LayoutRules.IsInside(FromCorner(centre), HalfSize(rect), Canvas.Size);
    }

    /// <summary>Moves the selected mock by one step, also across an edge.</summary>
    public void adjustPos(eDir dir)
    {
        if (recSelect is not { } mock) return;
        Log.log("调整位置");
        var step = dir switch
        {
            eDir.Right => Vector2.UnitX,
            eDir.Left => -Vector2.UnitX,
            eDir.Up => Vector2.UnitY,
            _ => -Vector2.UnitY,
        };
        Move(mock, mock.AnchoredPosition + step * offset);
        Data.SetRecTransPos(TypeOf(mock), mock.Position.X, mock.Position.Y, mock.Position.Z);
    }

    /// <summary>A mock that grows across an edge is pulled back.</summary>
    void adjustScale(float value, Text label)
    {
        if (recSelect is not { } mock) return;
        mock.LocalScale = new(value, value, mock.LocalScale.Z);
        label.Value = Percent(value);
        Data.SetRecScale(TypeOf(mock), value);
        Move(mock, mock.AnchoredPosition + LayoutRules.WayInside(FromCorner(mock.Position), HalfSize(mock), Canvas.Size));
    }

    static Vector2 FromCorner(Vector3 world) => world.AsVector2() + Canvas.Size / 2;

    static Vector2 HalfSize(UiRect mock) => mock.Size / 2 * mock.LocalScale.X;

    static void RecordPlace(UiRect mock)
    {
        var pixel = Canvas.WorldToScreen(mock.Position);
        Data.SetRecScreenPos(TypeOf(mock), pixel.X, pixel.Y);
        // The corner map would prefer the place of an earlier nudge.
        Data.SetRecTransPos(TypeOf(mock), 0, 0, 0);
    }

    void Move(UiRect mock, Vector2 anchoredPosition)
    {
        if (mock.Name != SprintName) mock.AnchoredPosition = anchoredPosition;
        else if (anchoredPosition.Y > LeastSprintHeight) SetSprintHeight(anchoredPosition.Y);
        RecordPlace(mock);
        if (mock.Name == JoystickName) RecordPlace(dicRec[SprintName].rec);
    }

    void Place(UiRect mock, Vector2 pixel)
    {
        mock.Position = Canvas.ScreenToWorld(pixel) with { Z = recUpMid.Position.Z };
        if (mock.Name == SprintName) SetSprintHeight(mock.AnchoredPosition.Y);
    }

    void SetSprintHeight(float height)
    {
        dicRec[SprintName].rec.AnchoredPosition = new(0, height);
        sprintLeftY = recSprint1.Height = recSprint2.Height = height;
    }
}
