using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Simple panels for tools and tests, written anew in every frame inside <c>OnDebugGui</c>. What is placed runs
/// from the top down, in a <see cref="Row"/> from left to right. Lengths are canvas units.
/// </summary>
public static class DebugGui
{
    const float Padding = 8, Gap = 4, FontSize = 26, LineHeight = 36;

    static readonly UiMesh mesh = new();
    static readonly TextLayout layout = new();
    static readonly Stack<Flow> flows = new();
    static readonly List<Rect> areas = [], lastAreas = [];
    static Flow flow;
    static Vector2 pointer, pressed;
    static bool isDown, wasReleased;
    static int fieldCount, focusedField;
    static int vertexCount, indexCount, commandCount;
    static bool hasDrawn;

    struct Flow
    {
        public Rect Area;
        public Vector2 Pen;
        public bool IsRow;
        /// <summary>Of the highest thing in the row.</summary>
        public float Height;
    }

    static DebugGui() => Statics.OnReset(() =>
    {
        lastAreas.Clear();
        focusedField = 0;
        hasDrawn = false;
        Tint = Color.White;
        vertexCount = 0;
        indexCount = 0;
        commandCount = 0;
    });

    /// <summary>Colours everything that follows, up to the end of the frame.</summary>
    public static Color Tint { get; set; } = Color.White;

    /// <summary>A dark panel, from the window's centre as all of the UI. What follows is placed inside it, until the result is disposed.</summary>
    public static Scope Area(Rect area)
    {
        areas.Add(area);
        Draw(area, UiLook.Panel);
        return ClearArea(area);
    }

    /// <summary>The same without the panel: what lies behind it can be seen and pressed.</summary>
    public static Scope ClearArea(Rect area) => Push(new Flow { Area = area, Pen = new(area.X + Padding, area.Max.Y - Padding) });

    /// <summary>What follows is placed side by side, until the result is disposed.</summary>
    public static Scope Row() => Push(flow with { IsRow = true, Height = 0 });

    public static void Space(float length)
    {
        if (flow.IsRow) flow.Pen.X += length;
        else flow.Pen.Y -= length;
    }

    public static void Label(string text, float width = 0)
    {
        var size = Measure(text);
        Write(Take(width > 0 ? width : size.X, MathF.Max(LineHeight, size.Y)), Color.White, EAlign.Left);
    }

    /// <summary>A framed text.</summary>
    public static void Box(string text, float width = 0, float height = 0)
    {
        var area = Take(text, width, height);
        Draw(area, UiLook.Panel);
        Write(area, Color.White, EAlign.Center);
    }

    /// <summary>True in the frame in which it is clicked.</summary>
    public static bool Button(string text, float width = 0, float height = 0)
    {
        var area = Take(text, width, height);
        Draw(area, area.Contains(pointer) && isDown ? Color.Lerp(UiLook.Accent, Color.Black, 0.3f) : UiLook.Accent);
        Write(area, UiLook.Dark, EAlign.Center);
        return IsClicked(area);
    }

    /// <summary>Returns the text with what the player typed into it.</summary>
    public static string TextField(string text, float width = 300)
    {
        var number = ++fieldCount;
        var area = Take(width, LineHeight);
        if (wasReleased)
        {
            if (IsClicked(area)) focusedField = number;
            else if (focusedField == number) focusedField = 0;
        }
        var isFocused = focusedField == number;
        if (isFocused)
        {
            if (Input.Text != "") text += Input.Text;
            if (Input.WasPressed(EKey.Backspace) && text.Length > 0) text = text[..^1];
            if (Input.WasPressed(EKey.Enter) || Input.WasPressed(EKey.Escape)) focusedField = 0;
        }
        Draw(area, isFocused ? UiLook.Friend with { A = 0.5f } : UiLook.Dark);
        Measure(text);
        Write(area, Color.White, EAlign.Left);
        return text;
    }

    /// <summary>Buttons in columns, of which one is chosen. Returns the index of the chosen one.</summary>
    public static int Grid(int chosen, IReadOnlyList<string> texts, int columns, float width = 600, float height = 0)
    {
        columns = Math.Max(1, columns);
        var rows = (texts.Count + columns - 1) / columns;
        var area = Take(width, height > 0 ? height : rows * (LineHeight + Gap) - Gap);
        var size = new Vector2((width + Gap) / columns - Gap, (area.Height + Gap) / rows - Gap);
        for (var i = 0; i < texts.Count; i++)
        {
            var cell = new Rect(new(area.X + i % columns * (size.X + Gap), area.Max.Y - size.Y - i / columns * (size.Y + Gap)), size);
            if (IsClicked(cell)) chosen = i;
            Draw(cell, i == chosen ? UiLook.Accent : UiLook.Dark);
            Measure(texts[i]);
            Write(cell, i == chosen ? UiLook.Dark : Color.White, EAlign.Center);
        }
        return chosen;
    }

    /// <summary>A panel or row that is open until it is disposed.</summary>
    public readonly struct Scope : IDisposable
    {
        public void Dispose() => Pop();
    }

    /// <summary>Whether a pixel belongs to a panel, so that no widget behind it gets the pointer.</summary>
    internal static bool Covers(Vector2 screen)
    {
        if (lastAreas.Count == 0) return false;
        var at = Canvas.ScreenToWorld(screen).AsVector2();
        foreach (var area in lastAreas)
            if (area.Contains(at)) return true;
        return false;
    }

    /// <summary>Asks all components for their panels and draws them behind the end of a list.</summary>
    /// <param name="isNew">The list was written anew; otherwise the panels of the last frame still stand at its end.</param>
    internal static void Draw(UiDrawList list, bool isNew)
    {
        if (isNew) (vertexCount, indexCount, commandCount) = (list.VertexCount, list.IndexCount, list.Commands.Count);
        else if (hasDrawn)
        {
            (list.VertexCount, list.IndexCount) = (vertexCount, indexCount);
            list.Commands.RemoveRange(commandCount, list.Commands.Count - commandCount);
        }

        ReadPointer();
        mesh.Clear();
        areas.Clear();
        fieldCount = 0;
        Tint = Color.White;
        flow = new Flow { Area = new Rect(-Canvas.Size / 2, Canvas.Size), Pen = new Vector2(-1, 1) * Canvas.Size / 2 + new Vector2(Padding, -Padding) };
        Callbacks.RunDebugGuis();
        flows.Clear();
        lastAreas.Clear();
        lastAreas.AddRange(areas);

        var draws = !mesh.Indices.IsEmpty;
        if (draws)
        {
            var first = list.VertexCount;
            mesh.Vertices.CopyTo(list.TakeVertices(mesh.VertexCount));
            list.Commands.Add(new UiCommand { Texture = UiAtlas.Shared, FirstIndex = list.IndexCount });
            list.AddTriangles(mesh.Indices, first);
            list.End();
        }
        if (draws || hasDrawn) list.Version++;
        hasDrawn = draws;
    }

    static void ReadPointer()
    {
        isDown = wasReleased = false;
        if (Input.IsMouseCaptured) return;
        for (var i = 0; i < Input.Pointers.Count; i++)
        {
            var now = Input.Pointers[i];
            pointer = Canvas.ScreenToWorld(now.Position).AsVector2();
            if (now.WasPressed) pressed = pointer;
            (isDown, wasReleased) = (now.IsDown, now.WasReleased);
            if (now.IsDown || now.WasReleased) return;
        }
    }

    static bool IsClicked(Rect area) => wasReleased && area.Contains(pressed) && area.Contains(pointer);

    static Scope Push(Flow inner)
    {
        flows.Push(flow);
        flow = inner;
        return default;
    }

    static void Pop()
    {
        if (!flows.TryPop(out var outer)) return;
        var inner = flow;
        flow = outer;
        if (inner.IsRow) Advance(inner.Pen.X - outer.Pen.X - Gap, inner.Height);
    }

    /// <summary>The place for the next thing.</summary>
    static Rect Take(float width, float height)
    {
        var area = new Rect(flow.Pen.X, flow.Pen.Y - height, width, height);
        Advance(width, height);
        return area;
    }

    static Rect Take(string text, float width, float height)
    {
        var size = Measure(text);
        return Take(width > 0 ? width : size.X + 2 * Padding, height > 0 ? height : MathF.Max(LineHeight, size.Y));
    }

    static void Advance(float width, float height)
    {
        if (flow.IsRow) flow.Pen.X += width + Gap;
        else flow.Pen.Y -= height + Gap;
        flow.Height = MathF.Max(flow.Height, height);
    }

    static Vector2 Measure(string text)
    {
        layout.Build(text, new TextStyle(FontSize, false, true, 1), float.PositiveInfinity);
        return layout.Size;
    }

    static void Draw(Rect area, Color color) => mesh.AddQuad(area, UiAtlas.Shared.Blank, color * Tint);

    /// <summary>Writes what was measured last.</summary>
    static void Write(Rect area, Color color, EAlign align)
    {
        color *= Tint;
        var margin = MathF.Min(Padding, MathF.Max(0, (area.Width - layout.Size.X) / 2));
        area = new Rect(area.X + margin, area.Y, area.Width - 2 * margin, area.Height);
        TextMesh.Add(mesh, layout, area, align, color.ToRgba(), Canvas.UnitsPerPixel);
    }
}
