/*
 * Fills the tips box, stacks its buttons under the description and places it beside the clicked
 * item. Show has to run before _CalculateTipsPosition, because the height it works out is part of
 * the size used for placing. The buttons are only exposed here; their clicks are wired by BagUI.
 * What is shown comes from a TipsContent, while canSplit and canEquip only enable or disable
 * buttons.
 */
using System.Numerics;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The box beside a clicked item: what it is, and what can be done with it.</summary>
sealed class TipsBox(SceneObject box)
{
    const int EquipText = 86, FitsNoGunText = 87;
    const float HeadHeight = 108, DescriptionMargin = 20, ButtonPitch = 62, BottomMargin = 8;
    /// <summary>Between the box and its anchor.</summary>
    const float Gap = 8;
    const float OffAlpha = 0.3f;

    readonly Text _TipsName = box.Node<Text>("Name"), _TipsType = box.Node<Text>("Type"), _TipsWeight = box.Node<Text>("Weight"), _DescTxt = box.Node<Text>("Desc");
    readonly Text _TipsAllTxt = box.Node<Text>("DropAll/Label"), _TipsTakeTxt = box.Node<Text>("Equip/Label"), splitCaption = box.Node<Text>("DropSome/Label");
    readonly SceneObject _TipsLvBox = box.Node("Quality");

    public Button _TipsUseBtn { get; } = box.Node<Button>("Use");
    public Button _TipsTakeBtn { get; } = box.Node<Button>("Equip");
    public Button _TipsDisTakeBtn { get; } = box.Node<Button>("TakeOff");
    public Button _TipsPartBtn { get; } = box.Node<Button>("DropSome");
    public Button _TipsAllBtn { get; } = box.Node<Button>("DropAll");

    public void Hide() => box.Active = false;

    public void Show(TipsContent content, bool canSplit, bool canEquip)
    {
        box.Active = true;
        _TipsName.Value = content.Name;
        _TipsType.Value = content.Type;
        _TipsWeight.Value = content.Weight;
        _DescTxt.Value = content.Description;
        _ShowLvImage(content.Quality);
        _TipsAllTxt.Value = LanguageUtil.GetDescTextByKey(content.DropCaption);
        // A part that cannot be equipped keeps its button, but the caption gives the reason.
        _TipsTakeTxt.Value = LanguageUtil.GetDescTextByKey(canEquip ? EquipText : FitsNoGunText);
        _TipsPartBtn.Interactable = canSplit;
        splitCaption.SetAlpha(canSplit ? 1 : OffAlpha);
        _TipsTakeBtn.Interactable = canEquip;
        // Comes last, since the preferred height depends on the description set above.
        _CalculateTipsContent(content);
    }

    /// <summary>
    /// The anchor is widened by the gap only along the axis on which the box stands off: for LEFT
    /// or RIGHT, an anchor from x 100 to 180 counts as 92 to 188, with its y unchanged.
    /// </summary>
    public void _CalculateTipsPosition(UiRect anchor, TipsShowType side, UiRect screen)
    {
        var gap = side is TipsShowType.LEFT or TipsShowType.RIGHT ? new Vector2(Gap, 0) : new Vector2(0, Gap);
        var min = OnScreen(anchor.Area.Min) - gap;
        var max = OnScreen(anchor.Area.Max) + gap;
        box.Rect!.AnchoredPosition = TipsRules.Place(box.Rect.Size, new Rect(min, max - min), side, screen.Area);

        // Goes from the anchor's own space through world space into the screen's, as the anchor
        // may lie under any parent.
        Vector2 OnScreen(Vector2 point) => screen.InverseTransformPoint(anchor.TransformPoint(new(point, 0))).AsVector2();
    }

    void _ShowLvImage(int quality) => _TipsLvBox.ShowOnlyChild(quality);

    /// <summary>
    /// Runs down the box with height as the cursor. A description 60 high gives 108 + 60 + 20 =
    /// 188; with Use and DropAll shown they sit at -188 and -250, and the box ends at 312 + 8 =
    /// 320.
    /// </summary>
    void _CalculateTipsContent(TipsContent content)
    {
        var height = HeadHeight + (content.Description == "" ? 0 : _DescTxt.PreferredHeight) + DescriptionMargin;
        Stack(_TipsUseBtn, ETipsButtons.Use);
        Stack(_TipsTakeBtn, ETipsButtons.Equip);
        Stack(_TipsDisTakeBtn, ETipsButtons.TakeOff);
        Stack(_TipsPartBtn, ETipsButtons.DropSome);
        Stack(_TipsAllBtn, ETipsButtons.DropAll);
        box.Rect!.Height = height + BottomMargin;

        void Stack(Button button, ETipsButtons name)
        {
            button.SceneObject.Active = content.Buttons.HasFlag(name);
            button.SceneObject.Rect!.AnchoredPosition = new(0, -height);
            // A hidden button takes no room, so the next one moves up into its place.
            if (button.SceneObject.Active) height += ButtonPitch;
        }
    }
}
