using System.Numerics;
using Tavrin.Engine;
using Tavrin.Scripting;
using Tavrin.Ui;

namespace Tavrin.App;

public static partial class Util
{
    /// <summary>The size of the window in pixels.</summary>
    public static Vector2 GetResolution() => Screen.Size;

    public static void EnableGrayComp(SceneObject? obj)
    {
        if (obj.IsAlive()) obj.GetOrAdd<Gray>().Enabled = true;
    }

    public static void DisableGrayComp(SceneObject? obj)
    {
        if (obj.IsAlive() && obj.Get<Gray>() is { } effect) effect.Enabled = false;
    }

    public static void SetGray(Graphic graphic, bool gray)
    {
        if (gray) EnableGrayComp(graphic.SceneObject);
        else DisableGrayComp(graphic.SceneObject);
    }

    /// <summary>Calls back on a click, and lets the button swell for a moment.</summary>
    public static void BtnAddlistener(Button button, Action f, bool removeOther)
    {
        if (removeOther) button.Clicked.Clear();
        button.Clicked.Add(() =>
        {
            f();
            var rect = button.Transform;
            Tweens.Scale(rect, new(1.1f, 1.1f, 0), 0.1f).OnComplete(() => Tweens.Scale(rect, new(1, 1, 0), 0.1f));
        });
    }

    public static void ToggleAddlistener(Toggle toggle, Action<bool> f, bool removeOther)
    {
        if (removeOther) toggle.Changed.Clear();
        toggle.Changed.Add(f);
    }

    public static void SliderAddlistener(Slider slider, Action<float> f) => slider.Changed.Add(f);

    /// <summary>Tells the place of the content, from (0, 0) at the lower left end to (1, 1).</summary>
    public static void ScrollRectAddlistener(ScrollView view, Action<Vector2> f) => view.Changed.Add(f);

    /// <inheritdoc cref="ScrollRectAddlistener"/>
    public static void AddScrollViewOnValueChangeListener(ScrollView view, ScriptFunction f) => view.Changed.Add(f.Call);

    public static void DropDownAddListener(Dropdown dropdown, Action<int> f) => dropdown.Changed.Add(f);

    public static void InputFeildAddListener(InputField field, Action<string> f) => field.Changed.Add(f);

    /// <summary>Tells each movement of a drag on an object, in pixels. The last listener replaces those before.</summary>
    public static void AddDrapEevent(SceneObject obj, ScriptFunction f) => UIEventListener.Get(obj).onDrag = e => f.Call(e.Delta);

    public static void AddOptions(Dropdown dropdown, string text) => dropdown.AddOptions([text]);

    public static void ClearOptions(Dropdown dropdown) => dropdown.ClearOptions();

    /// <summary>Works out the layout of a rectangle and everything below it at once.</summary>
    public static void RebuildLayout(UiRect rect) => Layouts.RebuildNow(rect);

    /// <inheritdoc cref="RebuildLayout"/>
    public static void RefreshLayout(UiRect? rect)
    {
        if (rect.IsAlive()) Layouts.RebuildNow(rect);
    }

    /// <summary>Works out the layout of a rectangle that is a row.</summary>
    public static void GetHorizontalCompAndRePaint(UiRect rect)
    {
        if (rect.Get<HorizontalLayout>() != null) Layouts.RebuildNow(rect);
    }

    public static Vector2 GetGridLayoutGroupCellSize(GridLayout grid) => grid.CellSize;

    /// <summary>Left, right, top, bottom.</summary>
    public static Vector4 GetGridLayoutGroupPadding(GridLayout grid) => new(grid.PaddingLeft, grid.PaddingRight, grid.PaddingTop, grid.PaddingBottom);

    public static void SetTextColor(Text? text, string hex)
    {
        if (text.IsAlive()) text.Color = ChangeHexToColor(hex);
    }

    /// <summary>Hides a button that only those who make the game see.</summary>
    public static void SetLoginViewBtnTest(SceneObject obj) => obj.Active = false;
}
