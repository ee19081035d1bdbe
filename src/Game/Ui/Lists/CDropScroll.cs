using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The list inside a drop-down. Its rows can choose themselves.</summary>
public sealed class CDropScroll<D, P, T>(Component host, ScrollView scrollView, P canItemParam, CDropdown<D, P, T> canDropDown) : CScrollView<D, P, T>(host, scrollView, canItemParam)
    where D : class where T : ScrollItemBase<D, P>, new()
{
    protected override CDropdownChangeShowDelegate Choose => canDropDown.ShowChangeDelegate;
}
