using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A row of a list: its object, and the record that it shows or showed last.</summary>
public sealed class ScrollItemMaker<D, P, T> where D : class where T : ScrollItemBase<D, P>, new()
{
    readonly SceneObject m_GameObject;
    int m_Index;
    D m_Data = null!;

    internal ScrollItemMaker(Component host, SceneObject sceneObject, P itemParam, CDropdownChangeShowDelegate? choose)
    {
        m_GameObject = sceneObject;
        if (sceneObject.Get<Button>() is { } button) Util.BtnAddlistener(button, CallOnClick, removeOther: true);
        Item.m_DropdownShowDelegate = choose;
        Item.Init(host, sceneObject, itemParam);
    }

    /// <summary>What the screen has made of the row.</summary>
    public T Item { get; } = new();

    public SceneObject GetGameObject() => m_GameObject;

    public int GetIndex() => m_Index;

    public D GetData() => m_Data;

    public float GetHieght() => Item.GetHeight();

    public float GetWidth() => Item.GetWidth();

    internal void SetIndexAndData(int canIndex, D canData)
    {
        m_Index = canIndex;
        m_Data = canData;
        // A record that is null keeps its place empty.
        SetActive(canData != null);
        CallShow();
    }

    internal void SetActive(bool canAtiveBoo) => m_GameObject.Active = canAtiveBoo;

    internal void SetPosition(Vector2 position)
    {
        var transform = m_GameObject.Transform;
        transform.LocalPosition = new(position, transform.LocalPosition.Z);
    }

    /// <summary>From the upper left corner of the content.</summary>
    internal Vector2 GetPosition() => m_GameObject.Transform.LocalPosition.AsVector2();

    internal void CallShow()
    {
        if (m_Data != null) Item.Render(m_Index, m_Data);
    }

    internal void CallRecycle() => Item.OnRecycle(m_Index, m_Data);

    internal void CallOnClick() => Item.OnClick(m_Index, m_Data);

    internal void _CallDestroy() => Item.OnDestory(m_Index, m_Data);
}
