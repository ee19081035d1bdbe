/*
 * Lets the player choose a count from 0 to the whole stack by typing, sliding or stepping, and
 * fires the drop event on confirmation. _ShopAbandonBox must come first, as it sets the stack that
 * all limits are taken from. The three inputs meet in SetCount, which clamps the count and writes
 * it back to the field and the slider, so that they agree.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>Asks how much of a stack is to be dropped.</summary>
sealed class SplitBox
{
    const int StepsPerStack = 10;

    readonly SceneObject _PartsAbandonBox;
    readonly Text _PartItemNameTxt, _PartNumTxt;
    readonly InputField _PartInputField;
    readonly Slider _PartSlider;
    readonly Button _PartDicBtn, _PartAddBtn, _PartConfirmBtn, _PartCancelBtn;
    BagInfo _PartAbandonInfo = new();
    int _PartDragNum;

    public SplitBox(SceneObject box)
    {
        _PartsAbandonBox = box;
        _PartItemNameTxt = box.Node<Text>("Panel/Name");
        _PartNumTxt = box.Node<Text>("Panel/Stack");
        _PartInputField = box.Node<InputField>("Panel/Count");
        _PartSlider = box.Node<Slider>("Panel/Slider");
        _PartDicBtn = box.Node<Button>("Panel/Less");
        _PartAddBtn = box.Node<Button>("Panel/More");
        _PartConfirmBtn = box.Node<Button>("Panel/Confirm");
        _PartCancelBtn = box.Node<Button>("Panel/Cancel");

        // Text that is no number brings back the last count, and SetCount puts it into the field
        // again.
        _PartInputField.Ended.Add(text => SetCount(int.TryParse(text, out var count) ? count : _PartDragNum));
        _PartSlider.Changed.Add(share => SetCount((int)(Stack * share)));
        _PartDicBtn.Clicked.Add(() => SetCount(_PartDragNum - Step));
        _PartAddBtn.Clicked.Add(() => SetCount(_PartDragNum + Step));
        _PartConfirmBtn.Clicked.Add(Confirm);
        _PartCancelBtn.Clicked.Add(Hide);
    }

    int Stack => _PartAbandonInfo.itemNum;
    /// <summary>
    /// A tenth of the stack, rounded up so that it is at least 1 for any stack: 23 gives 3 and 5
    /// gives 1.
    /// </summary>
    int Step => (Stack + StepsPerStack - 1) / StepsPerStack;

    public void Hide() => _PartsAbandonBox.Active = false;

    public void _ShopAbandonBox(BagInfo item)
    {
        _PartAbandonInfo = item.Copy();
        _PartsAbandonBox.Active = true;
        _PartItemNameTxt.Value = item.BaseData()?.Name ?? "";
        _PartNumTxt.Value = $"/{Stack}";
        // Starts at half, rounded down: 11 of 23.
        SetCount(Stack / 2);
    }

    /// <summary>
    /// The stack must not be 0, as the slider's share is divided by it; the tips enable splitting
    /// only above 1.
    /// </summary>
    void SetCount(int count)
    {
        _PartDragNum = Math.Clamp(count, 0, Stack);
        _PartInputField.Text = $"{_PartDragNum}";
        // The slider's answer, rounded down, would lose one: 7 of 23 comes back as 6.
        _PartSlider.SetQuietly((float)_PartDragNum / Stack);
    }

    void Confirm()
    {
        Hide();
        // Confirming 0 just closes the box.
        if (_PartDragNum != 0) EventCenter.fire(Events.BAG_ABANDON_ITEM, _PartAbandonInfo.netID, _PartDragNum);
    }
}
