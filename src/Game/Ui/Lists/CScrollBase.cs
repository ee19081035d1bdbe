using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>
/// A list with rows only for what is in view. Scrolling gives them other records, so a long list costs as little as a
/// short one. Misuse is logged and changes nothing.
/// </summary>
/// <typeparam name="D">The record.</typeparam>
/// <typeparam name="P">What every row is given when it is made.</typeparam>
/// <typeparam name="T">The row.</typeparam>
public abstract class CScrollBase<D, P, T> where D : class where T : ScrollItemBase<D, P>, new()
{
    /// <summary>The rows in view: consecutive records, in their order.</summary>
    readonly List<ScrollItemMaker<D, P, T>> m_ItemList = [];
    readonly Queue<ScrollItemMaker<D, P, T>> m_RecycleItemList = [];
    readonly Component m_Mono;
    readonly P m_ItemInitParam;
    CallBack? MoveCallback;

    protected readonly ScrollView m_ScrollRect;
    protected readonly UiRect m_Content;
    /// <summary>The row that all others are copies of; null when the list was set up without one.</summary>
    protected SceneObject? m_FirstItemGo;
    protected bool m_IsVertical;
    /// <summary>The number of records for which the content has its size; −1 when it needs another in any case.</summary>
    protected int m_ItemDataLastNum;

    protected CScrollBase(Component host, ScrollView scrollView, P canItemParam)
    {
        m_Mono = host;
        m_ScrollRect = scrollView;
        m_ItemInitParam = canItemParam;
        m_Content = scrollView.Content ?? throw new ArgumentException("The scroll view has no content.", nameof(scrollView));
    }

    /// <summary>The records. After changing the list itself, or setting another, call <see cref="RefreshAll"/>.</summary>
    [AllowNull]
    public List<D> dataSource { get; set => field = value ?? []; } = [];

    /// <summary>Places every row, if it is set.</summary>
    public ScrollViewPosDelegate? GetPos { get; set; }

    public int GetDataCount => dataSource.Count;

    /// <summary>Calls back whenever the rows were placed.</summary>
    public void SetMoveCallback(CallBack canCB) => MoveCallback += canCB;

    /// <summary>Inserts a record.</summary>
    /// <param name="canIndex">−1 for the end.</param>
    public void Add(D canData, int canIndex = -1)
    {
        if (canIndex == -1) canIndex = GetDataCount;
        if (canIndex < 0)
        {
            EngineLog.Warning($"[ScrollView] Add 添加的索引小于0，后续将重置为0后执行，index={canIndex}");
            canIndex = 0;
        }
        else if (canIndex > GetDataCount)
        {
            EngineLog.Warning($"[ScrollView] Add 添加的索引大于列表数量，后续将重置为列表数量后执行，index={canIndex}");
            canIndex = GetDataCount;
        }
        dataSource.Insert(canIndex, canData);
        foreach (var item in m_ItemList)
            if (item.GetIndex() >= canIndex) Rebind(item);
        LayOut();
    }

    /// <summary>Appends records.</summary>
    public void AddArray(List<D>? canArray)
    {
        dataSource.AddRange(canArray ?? []);
        LayOut();
    }

    public void Remove(int canIndex)
    {
        if (canIndex < 0 || canIndex >= GetDataCount)
        {
            EngineLog.Warning($"[ScrollView] Remove 移除的索引超出范围 index = {canIndex}");
            return;
        }
        dataSource.RemoveAt(canIndex);
        // The row of the record and the one past the new end go; the records behind move up into the rows that are left.
        for (var i = 0; i < m_ItemList.Count;)
        {
            var index = m_ItemList[i].GetIndex();
            if (index == canIndex || index >= GetDataCount)
            {
                Recycle(i);
                continue;
            }
            if (index > canIndex) Rebind(m_ItemList[i]);
            i++;
        }
        LayOut();
    }

    /// <summary>Empties the list of records and scrolls to the start.</summary>
    public void RemoveAll()
    {
        dataSource.Clear();
        ScrollToStart();
    }

    /// <summary>Draws a record anew, if it is in view.</summary>
    public void Refresh(int canIndex)
    {
        if (IsInRange(canIndex)) GetItemByIndex(canIndex)?.CallShow();
    }

    /// <summary>Replaces a record.</summary>
    public void RefreshWithData(int canIndex, D canData)
    {
        if (!IsInRange(canIndex)) return;
        dataSource[canIndex] = canData;
        GetItemByIndex(canIndex)?.SetIndexAndData(canIndex, canData);
    }

    /// <summary>Draws all rows anew, after the records have changed.</summary>
    public void RefreshAll()
    {
        LayOut();
        RebindAll();
    }

    /// <summary>As if the player had clicked the row of a record, if it is in view.</summary>
    public void CallItemOnClick(int canIndex)
    {
        if (IsInRange(canIndex)) GetItemByIndex(canIndex)?.CallOnClick();
    }

    public void Sort(Comparison<D> comparison)
    {
        dataSource.Sort(comparison);
        RebindAll();
        LayOut();
    }

    public D GetDataByIndex(int canIndex) => dataSource[canIndex];

    /// <summary>The object of the row that shows a record; null when that is out of view.</summary>
    public SceneObject? GetItemGameObjectByIndex(int canIndex) => GetItemByIndex(canIndex)?.GetGameObject();

    /// <inheritdoc cref="GetItemGameObjectByIndex"/>
    public ScrollItemMaker<D, P, T>? GetItemByIndex(int canIndex)
    {
        var place = m_ItemList.Count > 0 ? canIndex - m_ItemList[0].GetIndex() : -1;
        return place >= 0 && place < m_ItemList.Count ? m_ItemList[place] : null;
    }

    /// <summary>The record of the row under a point of the screen, or of the row before it when the point is between two.</summary>
    public D? GetItemDataByPosition(Vector2 canPos, Camera? camera = null)
    {
        if (!m_Content.ScreenToLocal(canPos, out var point, camera)) return null;
        for (var i = m_ItemList.Count - 1; i >= 0; i--)
        {
            var corner = m_ItemList[i].GetPosition();
            if (m_IsVertical ? corner.Y > point.Y : corner.X < MathF.Abs(point.X)) return m_ItemList[i].GetData();
        }
        return null;
    }

    /// <summary>The content's place along the way that it scrolls.</summary>
    public float GetPosition() => m_IsVertical ? m_Content.LocalPosition.Y : m_Content.LocalPosition.X;

    /// <summary>Scrolls to a place, also past the ends.</summary>
    public void SetPositionForce(float canValue)
    {
        m_ScrollRect.StopMovement();
        var at = m_Content.LocalPosition;
        m_Content.LocalPosition = m_IsVertical ? at with { Y = canValue } : at with { X = canValue };
        LayOut();
    }

    /// <summary>Whether the player can scroll.</summary>
    public void SetScrollEnabled(bool canBoo) => (m_ScrollRect.Vertical, m_ScrollRect.Horizontal) = (canBoo && m_IsVertical, canBoo && !m_IsVertical);

    /// <summary>Ends the list. The objects of its rows stay.</summary>
    public void Destroy()
    {
        RemoveAll();
        foreach (var item in m_RecycleItemList) item._CallDestroy();
        m_RecycleItemList.Clear();
    }

    /// <summary>Makes and places the rows for what is in view now.</summary>
    protected void LayOut()
    {
        if (m_FirstItemGo == null) return;
        if (m_ItemDataLastNum != GetDataCount)
        {
            m_ItemDataLastNum = GetDataCount;
            SetContentLength();
        }
        var (begin, end) = GetDataCount == 0 ? (0, -1) : FindRange();
        for (var i = 0; i < m_ItemList.Count;)
        {
            if (m_ItemList[i].GetIndex() < begin || m_ItemList[i].GetIndex() > end) Recycle(i);
            else i++;
        }
        for (var index = begin; index <= end; index++)
        {
            var place = index - begin;
            if (place < m_ItemList.Count && m_ItemList[place].GetIndex() == index) continue;
            var item = GetFreeItem();
            m_ItemList.Insert(place, item);
            item.SetIndexAndData(index, dataSource[index]);
        }
        // Only now, since most rows that left came back at the other end.
        foreach (var item in m_RecycleItemList) item.SetActive(false);
        foreach (var item in m_ItemList) item.SetPosition(GetPos?.Invoke() ?? PositionOf(item.GetIndex()));
        OnMoved();
    }

    /// <summary>What lists of a drop-down give their rows.</summary>
    protected virtual CDropdownChangeShowDelegate? Choose => null;

    protected virtual void OnMoved() => MoveCallback?.Invoke();

    /// <summary>Gives the content the size for all records.</summary>
    protected abstract void SetContentLength();

    /// <summary>The first and the last record in view; there is at least one record.</summary>
    protected abstract (int Begin, int End) FindRange();

    /// <summary>The upper left corner of a record's row, from that of the content.</summary>
    protected abstract Vector2 PositionOf(int index);

    protected abstract void ScrollToStart();

    void RebindAll()
    {
        foreach (var item in m_ItemList) Rebind(item);
    }

    void Rebind(ScrollItemMaker<D, P, T> item) => item.SetIndexAndData(item.GetIndex(), dataSource[item.GetIndex()]);

    ScrollItemMaker<D, P, T> GetFreeItem()
    {
        if (!m_RecycleItemList.TryDequeue(out var item))
        {
            var row = m_FirstItemGo!.Instantiate(m_Content.SceneObject);
            row.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
            item = new(m_Mono, row, m_ItemInitParam, Choose);
        }
        return item;
    }

    void Recycle(int place)
    {
        var item = m_ItemList[place];
        item.CallRecycle();
        m_ItemList.RemoveAt(place);
        m_RecycleItemList.Enqueue(item);
    }

    bool IsInRange(int canIndex)
    {
        if (canIndex >= 0 && canIndex < GetDataCount) return true;
        EngineLog.Warning($"[ScrollView] Refresh 刷新索引超出范围 index = {canIndex}");
        return false;
    }
}
