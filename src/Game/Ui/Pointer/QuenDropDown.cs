using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A drop-down in which some options can be seen but not chosen.</summary>
public sealed class QuenDropDown : Dropdown
{
    static readonly Color canSelectColor = Color.White, cannotSelectColor = new(0.5f, 0.5f, 0.5f);

    Func<int, bool>? checkCanSelectFunc;

    /// <param name="func">Says of each option, by its index, whether it can be chosen.</param>
    public void SetCheckSelectFunc(Func<int, bool>? func) => checkCanSelectFunc = func;

    protected override void ForgetListeners()
    {
        base.ForgetListeners();
        checkCanSelectFunc = null;
    }

    protected override DropdownRow CreateRow(DropdownRow model, int index)
    {
        var row = base.CreateRow(model, index);
        if (checkCanSelectFunc == null) return row;
        var canSelect = checkCanSelectFunc(index);
        if (row.Toggle.IsAlive()) row.Toggle.Interactable = canSelect;
        if (row.Label.IsAlive()) row.Label.Color = canSelect ? canSelectColor : cannotSelectColor;
        return row;
    }
}
