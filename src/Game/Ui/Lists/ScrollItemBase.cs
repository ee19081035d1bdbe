using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>
/// What a row of a list shows. A list makes as many as fit its view and gives them other records as it scrolls.
/// </summary>
/// <typeparam name="D">The record.</typeparam>
/// <typeparam name="P">What every row of a list is given when it is made.</typeparam>
public abstract class ScrollItemBase<D, P> where D : class
{
    protected SceneObject _Obj { get; private set; } = null!;
    protected Component _Mono { get; private set; } = null!;

    /// <summary>In the list of a drop-down: a row calls it to be chosen.</summary>
    protected internal CDropdownChangeShowDelegate? m_DropdownShowDelegate { get; internal set; }

    /// <summary>0 unless the row sets them. Lists place their rows by the grid, not by these.</summary>
    protected float m_Height, m_Width;

    public float GetHeight() => m_Height;

    public float GetWidth() => m_Width;

    /// <summary>Once, while the row is still hidden: finds its widgets.</summary>
    /// <param name="host">The screen that owns the list.</param>
    public virtual void Init(Component host, SceneObject sceneObject, P itemParam) => (_Mono, _Obj) = (host, sceneObject);

    /// <summary>Shows a record.</summary>
    public virtual void Render(int canIndex, D canData) { }

    /// <summary>The row left the view. It may come back with another record.</summary>
    public virtual void OnRecycle(int canIndex, D canData) { }

    /// <summary>The row was clicked. For that, its object needs a button.</summary>
    public virtual void OnClick(int canIndex, D canData) { }

    /// <summary>The list has ended.</summary>
    public virtual void OnDestory(int canIndex, D canData) { }
}
