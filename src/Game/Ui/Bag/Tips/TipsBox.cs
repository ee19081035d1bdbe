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

    /// <summary>From the top down. Each is named after what it does.</summary>
    readonly OrderedDictionary<ETipsButtons, Button> buttons = new(
        Enum.GetValues<ETipsButtons>().Skip(1).Select(name => KeyValuePair.Create(name, box.Node<Button>(name.ToString()))));

    public Button this[ETipsButtons name] => buttons[name];

    public void Hide() => box.Active = false;

    public void Show(TipsContent content, bool canSplit, bool canEquip)
    {
        box.Active = true;
        _TipsName.Value = content.Name;
        _TipsType.Value = content.Type;
        _TipsWeight.Value = content.Weight;
        _DescTxt.Value = content.Description;
        _TipsLvBox.ShowOnlyChild(content.Quality);
        _TipsAllTxt.Value = LanguageUtil.GetDescTextByKey(content.DropCaption);
        _TipsTakeTxt.Value = LanguageUtil.GetDescTextByKey(canEquip ? EquipText : FitsNoGunText);
        buttons[ETipsButtons.DropSome].Interactable = canSplit;
        splitCaption.SetAlpha(canSplit ? 1 : OffAlpha);
        buttons[ETipsButtons.Equip].Interactable = canEquip;
        _CalculateTipsContent(content);
    }

    public void _CalculateTipsPosition(UiRect anchor, TipsShowType side, UiRect screen)
    {
        var gap = side is TipsShowType.LEFT or TipsShowType.RIGHT ? new Vector2(Gap, 0) : new Vector2(0, Gap);
        var min = OnScreen(anchor.Area.Min) - gap;
        var max = OnScreen(anchor.Area.Max) + gap;
        box.Rect!.AnchoredPosition = TipsRules.Place(box.Rect.Size, new Rect(min, max - min), side, screen.Area);

        Vector2 OnScreen(Vector2 point) => screen.InverseTransformPoint(anchor.TransformPoint(new(point, 0))).AsVector2();
    }

    void _CalculateTipsContent(TipsContent content)
    {
        var height = HeadHeight + (content.Description == "" ? 0 : _DescTxt.PreferredHeight) + DescriptionMargin;
        foreach (var (name, button) in buttons)
        {
            button.SceneObject.Active = content.Buttons.HasFlag(name);
            if (!button.SceneObject.Active) continue;
            button.SceneObject.Rect!.AnchoredPosition = new(0, -height);
            height += ButtonPitch;
        }
        box.Rect!.Height = height + BottomMargin;
    }
}
