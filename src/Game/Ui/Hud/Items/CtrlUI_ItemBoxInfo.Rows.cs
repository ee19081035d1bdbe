/*
 * Builds the grouped rows of the box list and moves its cursor. A refresh goes through the
 * airdrop, the death boxes and the ground in that order, and fills the groups and rows that are
 * there before it takes new ones. Row i shows entry i, counted over all groups, and the cursor's
 * index rests on that. Rows left over are parked in a hidden box for the next refresh, and groups
 * left over go back to the shared pool.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

public sealed partial class CtrlUI_ItemBoxInfo
{
    const string GroupTemplate = "Assets/GameAssets/UI/Prefab/viewItems/ControlItemList.prefab";
    const string RowTemplate = "Assets/GameAssets/UI/Prefab/viewItems/Controlitem.prefab";
    const int GroundText = 99, OwnersBoxText = 344, AirdropText = 345;
    const float RowWidth = 311, LineHeight = 111, TitleHeight = 50;

    /// <summary>
    /// During a refresh the first shownGroups of them are filled; the rest are surplus.
    /// </summary>
    readonly List<SceneObject> _ControlItemListList = [];
    /// <summary>The rows in use, over all groups.</summary>
    readonly List<ItemShowCla> _ControlItemClaList = [];
    /// <summary>
    /// Parked rows keep their scene object and their click handler, and are taken before a new one
    /// is made.
    /// </summary>
    readonly Queue<ItemShowCla> _ControlItemClaPool = [];
    readonly List<BagInfo> shownEntries = [];
    UiRect _BoxConten = null!;
    SceneObject _BoxRecycleBox = null!;
    int shownGroups;

    /// <summary>
    /// Goes by the cursor's index, which is also the row's, and not by the entry passed in.
    /// </summary>
    protected override void Pick(BagInfo entry) => _ControlItemClaList[Cursor.Index].Pick();

    void _RefreshBoxList()
    {
        shownGroups = 0;
        shownEntries.Clear();
        if (Bag._AirBagInfoList.Count > 0) ShowGroup(LanguageUtil.GetDescTextByKey(AirdropText), Bag._AirBagInfoList);
        // An owner without a name gets no group. One with a name but no list gets a group with
        // just its title.
        foreach (var (owner, name) in Bag._PlayerBoxNameDic)
        {
            if (name == null) Log.log("名字盒子为空2");
            else ShowGroup(name + LanguageUtil.GetDescTextByKey(OwnersBoxText), Bag._PlayerBoxBagDic.GetValueOrDefault(owner) ?? []);
        }
        if (Bag._NearInfoList.Count > 0) ShowGroup(LanguageUtil.GetDescTextByKey(GroundText), Bag._NearInfoList);
        // Has to come before the cursor is shown, which counts on rows and entries being equally
        // many.
        ParkSurplus();
        Cursor.Follow(shownEntries);
        ShowCursor();
    }

    void ShowGroup(string title, List<BagInfo> entries)
    {
        if (shownGroups == _ControlItemListList.Count) _ControlItemListList.Add(FromPool(GroupTemplate, _BoxConten));
        var group = _ControlItemListList[shownGroups++];
        group.Node<Text>("DescTxt").Value = title;
        var box = group.Node("ItemBox").Rect!;
        var width = _BoxScroBox.Rect!.Width;
        // A width of 700 holds 2 rows in a line; 5 entries then need (5 + 1) / 2 = 3 lines, so the
        // box is 333 high and the group 383. The list must be at least RowWidth wide, as the next
        // line divides by this number.
        var rowsInLine = (int)(width / RowWidth);
        var lines = (entries.Count + rowsInLine - 1) / rowsInLine;
        box.SceneObject.Get<GridLayout>()!.Columns = rowsInLine;
        box.Size = new(width, lines * LineHeight);
        group.Rect!.Size = new(width, box.Height + TitleHeight);
        foreach (var entry in entries)
        {
            if (shownEntries.Count == _ControlItemClaList.Count)
                _ControlItemClaList.Add(_ControlItemClaPool.TryDequeue(out var parked) ? parked : new(FromPool(RowTemplate, box)));
            var row = _ControlItemClaList[shownEntries.Count];
            // Needed even for a row that is already in this box: it moves to the end, so the grid
            // keeps the order of the entries.
            row.SetParent(box.SceneObject);
            row.Render(entry);
            shownEntries.Add(entry);
        }
    }

    static SceneObject FromPool(string template, Transform parent)
    {
        var made = PoolHelper.LoadPrefabFromPool(template, parent) ?? throw new InvalidOperationException($"{template} is missing.");
        // A pooled object may still have the place and scale of its last use.
        made.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        return made;
    }

    /// <summary>
    /// Rows go first, since one that still lay in a surplus group would be recycled with it. Both
    /// loops run backwards so that a removal does not shift what is still to be visited.
    /// </summary>
    void ParkSurplus()
    {
        for (var i = _ControlItemClaList.Count - 1; i >= shownEntries.Count; i--)
        {
            _ControlItemClaList[i].SetParent(_BoxRecycleBox);
            _ControlItemClaPool.Enqueue(_ControlItemClaList[i]);
            _ControlItemClaList.RemoveAt(i);
        }
        for (var i = _ControlItemListList.Count - 1; i >= shownGroups; i--)
        {
            PoolHelper.RecylePrefabToPool(GroupTemplate, _ControlItemListList[i]);
            _ControlItemListList.RemoveAt(i);
        }
    }

    protected override void ShowCursor()
    {
        wheelHint.Active = Cursor.HasChoice && !IsKeyTaken;
        for (var i = 0; i < _ControlItemClaList.Count; i++) _ControlItemClaList[i].HasCursor = i == ShownCursor;
        if (Cursor.Entry == null || !_BoxScroBox.ActiveInScene) return;
        // Rows may just have been added or moved, and ScrollTo needs their final places.
        Layouts.RebuildNow(_BoxConten);
        ScrollTo(_ControlItemClaList[Cursor.Index]._Obj.Rect!);
    }

    /// <summary>Just as far as it takes to see the row, and its group's title if it is in the first line.</summary>
    void ScrollTo(UiRect row)
    {
        // How far the row's upper edge lies below the content's origin; Y points up, hence the
        // minus.
        var top = -_BoxConten.InverseTransformPoint(row.TransformPoint(new(row.Area.Max, 0))).Y;
        var viewHeight = ((UiRect)_BoxConten.Parent!).Height;
        var at = _BoxConten.AnchoredPosition;
        // The inner bound scrolls back to a row above the view, the outer one forward to a row
        // below it. In a view 400 high, a row at 500 with height 111 moves the content from 0 to
        // 211; a row at 50 moves it from 300 to 0. If both bounds cannot be kept, the row's lower
        // edge wins.
        _BoxConten.AnchoredPosition = at with { Y = MathF.Max(MathF.Min(at.Y, top - TitleHeight), top + row.Height - viewHeight) };
    }

    /// <summary>
    /// One row with the entry it shows now. The click handler is set once and reads that entry when
    /// clicked, so a reused row picks its present item.
    /// </summary>
    sealed class ItemShowCla
    {
        readonly LootRow row;
        BagInfo _BagInfo = null!;

        public ItemShowCla(SceneObject rowObject)
        {
            _Obj = rowObject;
            row = new(rowObject);
            rowObject.Get<Button>()!.Clicked.Set(Pick);
        }

        public SceneObject _Obj { get; }

        public bool HasCursor
        {
            set => row.HasCursor = value;
        }

        /// <summary>Puts it behind the rows that are there.</summary>
        public void SetParent(SceneObject parent)
        {
            _Obj.SetParent(parent, keepLocal: true);
            _Obj.Transform.MoveToLast();
        }

        public void Render(BagInfo info)
        {
            _BagInfo = info;
            row.Render(info, countsFood: false);
        }

        /// <summary>
        /// Asks for the entry's whole number.
        /// </summary>
        public void Pick()
        {
            Log.log("拾取空投物品netId：" + _BagInfo.netID);
            EventCenter.fire(Events.BAG_PICK_UP_ITEM, _BagInfo.netID, _BagInfo.itemNum);
        }
    }
}
