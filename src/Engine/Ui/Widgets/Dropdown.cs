/*
 * Opening clones the hidden list, fills the clone with one row per option and lays a transparent
 * curtain under it. A click on a row's toggle or on the curtain leads back to Close, which removes
 * what Open made. The caption is refreshed by ShowValue whenever the options, the index or the
 * caption itself is set.
 */
namespace Tavrin.Engine;

/// <summary>Shows one of several options, and all of them in a list that opens on a click.</summary>
public class Dropdown : Control, IPointerClick
{
    const int ListOrder = 30000;

    readonly List<DropdownRow> rows = [];
    SceneObject? openList, curtain;

    /// <summary>
    /// A new list neither clamps Value nor raises Changed; only the caption follows.
    /// </summary>
    [Saved] public List<string> Options { get; set { field = value ?? []; ShowValue(); } } = [];

    /// <summary>The index of the chosen option.</summary>
    [Saved]
    public int Value
    {
        get;
        set
        {
            // Until the component is created the index is stored as given, since clamping against
            // options not yet loaded would turn it into 0. Afterwards, with 3 options, 7 becomes
            // 2; the inner Max keeps the upper bound at 0 for an empty list, where Clamp would
            // otherwise throw.
            if (State.HasFlag(EComponentState.Created)) value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
            if (field == value) return;
            field = value;
            ShowValue();
            Changed.Invoke(value);
        }
    }

    /// <summary>Shows the chosen option.</summary>
    [Saved] public Text? Caption { get; set { field = value; ShowValue(); } }

    /// <summary>The list, hidden, with one <see cref="DropdownRow"/> in it as the model of all rows.</summary>
    [Saved] public SceneObject? List { get; set; }

    public Signal<int> Changed { get; } = new();

    public bool IsOpen => openList.IsAlive();

    public void AddOptions(IEnumerable<string> options)
    {
        Options.AddRange(options);
        ShowValue();
    }

    public void ClearOptions()
    {
        Options.Clear();
        Value = 0;
        // Needed when Value was already 0, because its setter then returns before it touches the
        // caption.
        ShowValue();
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (IsOpen) Close();
        else Open();
    }

    public void Open()
    {
        if (IsOpen || !IsUsable || !List.IsAlive() || SceneObject.Rect == null) return;
        var list = openList = List.Instantiate(List.Parent);
        list.Name = "open list";
        SortOnTop(list, ListOrder);
        list.Active = true;
        if (list.GetInChildren<DropdownRow>(hidden: true) is { } model)
        {
            for (var i = 0; i < Options.Count; i++) rows.Add(CreateRow(model, i));
            // The model goes only after the loop, as each row is cloned from it; left in, it would
            // remain as an extra entry.
            model.SceneObject.DestroyNow();
        }
        ShowCurtain();
    }

    public void Close()
    {
        foreach (var row in rows)
            if (row.IsAlive()) DestroyRow(row);
        rows.Clear();
        openList?.Destroy();
        curtain?.Destroy();
        // With these null, IsOpen is false at once and another Close does nothing.
        openList = curtain = null;
    }

    /// <summary>Makes the row of an option, beside the model.</summary>
    protected virtual DropdownRow CreateRow(DropdownRow model, int index)
    {
        var row = model.SceneObject.Instantiate(model.SceneObject.Parent).Get<DropdownRow>()!;
        row.Index = index;
        row.SceneObject.Name = $"{index}: {Options[index]}";
        row.SceneObject.Active = true;
        if (row.Label.IsAlive()) row.Label.Value = Options[index];
        if (row.Toggle.IsAlive())
        {
            row.Toggle.IsOn = index == Value;
            // Added after IsOn is set, so marking the current row can't choose it. The new state
            // is ignored: switching the chosen row off also closes the list.
            row.Toggle.Changed.Add(_ => Choose(row.Index));
        }
        return row;
    }

    /// <summary>Called for each row when the list closes.</summary>
    protected virtual void DestroyRow(DropdownRow row) => row.SceneObject.Destroy();

    protected internal override void ForgetListeners() => Changed.Clear();

    protected internal override void OnCreated()
    {
        base.OnCreated();
        if (List.IsAlive()) List.Active = false;
        ShowValue();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        // The curtain hangs under the outermost canvas, not under this object, so it must be
        // removed here.
        Close();
    }

    void Choose(int index)
    {
        // Closed first, so that listeners to Changed find IsOpen false and may open the list
        // again.
        Close();
        Value = index;
    }

    void ShowValue()
    {
        if (Caption.IsAlive()) Caption.Value = Value >= 0 && Value < Options.Count ? Options[Value] : "";
    }

    /// <summary>Covers the window behind the list, so that a click beside it only closes it.</summary>
    void ShowCurtain()
    {
        var root = SceneObject.GetInParents<Canvas>();
        while (root?.SceneObject.Parent?.GetInParents<Canvas>() is { } above) root = above;
        if (root == null) return;
        curtain = new SceneObject("curtain", root.SceneObject);
        curtain.Rect!.Fill();
        curtain.Add<Image>().Color = Color.Clear;
        // One below the list, 29999 against 30000, so the rows stay above the curtain.
        SortOnTop(curtain, ListOrder - 1);
        curtain.Add<Button>().Clicked.Add(Close);
    }

    static void SortOnTop(SceneObject o, int order)
    {
        var canvas = o.GetOrAdd<Canvas>();
        canvas.OverridesSorting = true;
        canvas.SortingLayer = ESortingLayer.top;
        canvas.Order = order;
    }
}
