using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>
/// A button that shows a choice and opens the list of all choices. The list "ScrollView" is open at full size and
/// closed at none. "Text", "Image" and "ArrowsImg" below the button may be missing.
/// </summary>
public sealed class CDropdown<D, P, T> where D : class where T : ScrollItemBase<D, P>, new()
{
    readonly CDropScroll<D, P, T>? m_ScrollView;
    readonly SceneObject? m_ScrollViewObj;
    readonly Text? m_Text;
    readonly Image? m_Img, m_ArrowsImg;
    CDropdownChangeDelegate? m_ChangeDelegate;
    CallBack? onBtnDropDownClick;
    int m_SelectIndex;

    public CDropdown(Component host, SceneObject dropDown, P canItemParam)
    {
        m_ScrollViewObj = dropDown.Find("ScrollView");
        if (m_ScrollViewObj?.Get<ScrollView>() is { } scrollView) m_ScrollView = new(host, scrollView, canItemParam, this);
        else EngineLog.Error("[Dropdown] Init 中，没有找到ScrollView", host);
        if (dropDown.Get<Button>() is { } button) button.Clicked.Add(_OnClickDropdown);
        else EngineLog.Error("[Dropdown] Init 中，DropDown没有找到挂Button组件", host);
        m_Text = Find<Text>("Text");
        m_Img = Find<Image>("Image");
        m_ArrowsImg = Find<Image>("ArrowsImg");

        TPart? Find<TPart>(string name) where TPart : class
        {
            var part = dropDown.Find(name)?.Get<TPart>();
            if (part == null) EngineLog.Info($"[Dropdown] Init 中，没有找到{name}", host);
            return part;
        }
    }

    /// <summary>Off, clicks do nothing, and the list stays open when a row is chosen.</summary>
    public bool interactable { get; set; }

    /// <summary>Setting it is a click on that row, which may refuse.</summary>
    public int selectIndex
    {
        get => m_SelectIndex;
        set
        {
            m_SelectIndex = value;
            m_ScrollView?.ShowIndex(value);
            m_ScrollView?.CallItemOnClick(value);
        }
    }

    bool IsOpen => m_ScrollViewObj.IsAlive() && m_ScrollViewObj.Transform.LocalScale.Y != 0;

    /// <summary>Sets the choices. The list is shared.</summary>
    public void AddDataSource(List<D> canDataList)
    {
        if (m_ScrollView == null) return;
        m_ScrollView.dataSource = canDataList;
        m_ScrollView.RefreshAll();
    }

    public void RefreshAll() => m_ScrollView?.RefreshAll();

    /// <summary>Sets who is told of a choice.</summary>
    public void AddChangeDelegate(CDropdownChangeDelegate canDelegate) => m_ChangeDelegate = canDelegate;

    /// <summary>Sets who is told before the list opens or closes.</summary>
    public void AddDropDownClick(CallBack callBack) => onBtnDropDownClick = callBack;

    /// <summary>A row was chosen.</summary>
    public void ShowChangeDelegate(int canIndex, string canTxt, Sprite? canSprite)
    {
        m_SelectIndex = canIndex;
        if (m_Text.IsAlive()) m_Text.Value = canTxt;
        if (m_Img.IsAlive()) m_Img.Sprite = canSprite;
        m_ChangeDelegate?.Invoke(m_SelectIndex);
        if (IsOpen) _OnClickDropdown();
    }

    public void _OnClickDropdown()
    {
        if (!interactable) return;
        onBtnDropDownClick?.Invoke();
        var opens = !IsOpen;
        if (m_ArrowsImg.IsAlive()) m_ArrowsImg.Transform.LocalEuler = new(0, 0, opens ? 0 : 180);
        if (m_ScrollViewObj.IsAlive()) m_ScrollViewObj.Transform.LocalScale = opens ? Vector3.One : Vector3.Zero;
    }
}
