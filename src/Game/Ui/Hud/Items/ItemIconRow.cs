/*
 * Draws a bag entry as a picture and a word: Init finds the two child nodes once, and Render fills
 * them for each entry that the row is given, with the word left to the subclass's Label.
 */
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A row of a short list beside a button: an item's picture and a word.</summary>
public abstract class ItemIconRow : ScrollItemBase<BagInfo, int>
{
    Image _Icon = null!;
    Text _Txt = null!;

    protected ControlMainUI Hud => (ControlMainUI)_Mono;

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        _Icon = sceneObject.Node<Image>("Icon");
        _Txt = sceneObject.Node<Text>("Text");
    }

    public override void Render(int canIndex, BagInfo canData)
    {
        // Without base data for the item, the row keeps the picture it had.
        if (ItemConfigUtils.GetItemBaseData(canData.itemID) is { } data) _Icon.ShowAsync(HudPictures.Item(data.Icon));
        _Txt.Value = Label(canData);
    }

    protected abstract string Label(BagInfo entry);
}
