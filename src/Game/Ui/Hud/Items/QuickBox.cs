using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A button that shows one chosen item, with a list of the others that folds out for a moment.</summary>
sealed class QuickBox<TRow> where TRow : ItemIconRow, new()
{
    const int MostRows = 4;
    const float OpenSeconds = 2.5f;

    readonly CtrlUI_Base panel;
    readonly SceneObject selectButton, listNode;
    readonly Image icon;
    readonly Text count;
    readonly CScrollView<BagInfo, int, TRow> list;
    float positionWhenOpened;

    public QuickBox(CtrlUI_Base panel, SceneObject box, string listName)
    {
        this.panel = panel;
        Box = box;
        UseButton = box.Node("UseBtn");
        selectButton = box.Node("SelectBtn");
        icon = box.Node<Image>("UseBtn/UseIcon");
        count = box.Node<Text>("UseBtn/UseIcon/UseText");
        listNode = box.Node(listName);
        list = new(panel.mainUI, box.Node<ScrollView>(listName), 0);
        // Only the player's own scrolling keeps it open: a list that is shown places its rows, too.
        list.SetMoveCallback(() =>
        {
            if (list.GetPosition() != positionWhenOpened) panel.StopWaiting(Fold);
        });
        UIEventListener.Get(selectButton).onDown = _ => Unfold(!listNode.Active);
    }

    public SceneObject Box { get; }
    public SceneObject UseButton { get; }
    public BagInfo? Selected { get; private set; }

    /// <summary>The entry that is still the chosen one in a new list; null when it is used up.</summary>
    public BagInfo? FindSelected(List<BagInfo> entries) => entries.Find(entry => entry.netID == Selected?.netID && entry.itemNum > 0);

    /// <summary>The first entry of another kind after the chosen one, round the end; null when there is none, or the player could not choose now.</summary>
    public BagInfo? FindNext(List<BagInfo> entries)
    {
        if (!KeyPointer.CanPress(selectButton)) return null;
        var place = entries.FindIndex(entry => entry.netID == Selected?.netID) + 1;
        return entries.Skip(place).Concat(entries.Take(place)).FirstOrDefault(entry => entry.itemID != Selected?.itemID);
    }

    public void Select(BagInfo? entry, string countText, List<BagInfo> entries)
    {
        Selected = entry;
        icon.SceneObject.Active = entry is { itemID: not 0 };
        Unfold(false);
        if (entry == null) return;
        if (ItemConfigUtils.GetItemBaseData(entry.itemID) is { } data) icon.Show(HudPictures.Item(data.Icon));
        count.Value = countText;

        list.dataSource = entries.FindAll(other => other.netID != entry.netID);
        listNode.Rect!.Height = Math.Min(MostRows, list.GetDataCount) * ControlConst.CONSUME_HEIGHT;
        list.RefreshSize();
        list.RefreshAll();
        selectButton.Active = list.GetDataCount > 0;
    }

    void Fold() => Unfold(false);

    void Unfold(bool isOpen)
    {
        panel.StopWaiting(Fold);
        listNode.Active = isOpen;
        selectButton.Transform.LocalScale = new(1, isOpen ? -1 : 1, 1);
        positionWhenOpened = list.GetPosition();
        if (isOpen) panel.After(OpenSeconds, Fold);
    }
}
