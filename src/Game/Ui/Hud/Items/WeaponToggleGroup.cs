using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>On the parent of the weapon slots: at most one of them is on.</summary>
public sealed class WeaponToggleGroup : Component
{
    readonly List<WeaponUI> weaponToggleList = [];

    public void Add(WeaponUI slot) => weaponToggleList.Add(slot);

    public void OnClick(int index)
    {
        foreach (var slot in weaponToggleList)
            if (slot.WeaponIndex != index) slot.DeActivate();
    }
}
