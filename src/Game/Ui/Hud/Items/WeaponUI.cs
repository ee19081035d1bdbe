using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>One of the three slots for firearms.</summary>
public sealed class WeaponUI
{
    const float IconScale = 0.35f, IdleAlpha = 0.4f;

    readonly WeaponToggleGroup toggleGroup;
    readonly Image weaponIcon, active;
    readonly CanvasGroup weaponCanvas;
    readonly Text weaponAmmo, weaponRemainAmmo, weaponName;
    readonly SceneObject weaponBanImg;
    int m_WeanponID, curAmmo, maxAmmo;
    /// <summary>His finger went down on a gun that was not in hand yet. If it comes before he lifts it, it is not to be put away.</summary>
    bool isTapForIt;

    public WeaponUI(SceneObject slot)
    {
        transform = slot.Rect!;
        toggleGroup = slot.Parent!.Get<WeaponToggleGroup>()!;
        weaponIcon = slot.Node<Image>("Image");
        weaponCanvas = slot.Node<CanvasGroup>("Image");
        weaponAmmo = slot.Node<Text>("Text");
        weaponRemainAmmo = slot.Node<Text>("Text/Text");
        weaponName = slot.Node<Text>("Name");
        weaponBanImg = slot.Node("Ban");
        inActive = slot.Node("UnSelected");
        active = slot.Node<Image>("UnSelected/Selected");
        weaponIcon.TakesHits = false;
        UIEventListener.Get(inActive).onDown = _ => isTapForIt = !isOn;
        UIEventListener.Get(inActive).onClick = OnActivateWeapon;
        Close();
        toggleGroup.Add(this);
    }

    public UiRect transform { get; }
    /// <summary>What takes the taps.</summary>
    public SceneObject inActive { get; }
    /// <summary>The weapon manager's slot that it shows; −1 while it is empty.</summary>
    public int WeaponIndex { get; set; }
    /// <summary>No card of an attachment is showing on it.</summary>
    public bool Idle { get; set; } = true;
    public Action<int>? onClickWeapon { get; set; }

    public bool isOn
    {
        get;
        set => field = active.Enabled = value;
    }

    public void Select(bool isSelected) => isOn = isSelected;

    public void InitData(int weaponId, int curAmmo, int maxAmmo, bool curWeapon)
    {
        ShowContents(true);
        isOn = curWeapon;
        m_WeanponID = weaponId;
        WriteName();
        if (Configs.Weapon.TryGetValue(weaponId, out var row))
        {
            weaponIcon.Show(HudPictures.Item(row.ShowIcon), atNativeSize: true);
            weaponIcon.Transform.LocalScale = new(IconScale);
        }
        RefreshAmmo(curAmmo, maxAmmo);
        if (CharacterManager.GetLocalCharacter() is { } character)
            weaponBanImg.Active = character.CharDataOwner.checkWeaponUnuseType(ItemConfigUtils.GetWeaponType(weaponId));
    }

    public void WriteName()
    {
        if (Configs.Weapon.TryGetValue(m_WeanponID, out var row)) weaponName.Value = row.NameKey != 0 ? LanguageUtil.GetLanguageByKey(row.NameKey) : row.Name;
    }

    /// <param name="maxammo">The reserve; negative for no limit.</param>
    public void RefreshAmmo(int curammo, int maxammo)
    {
        curAmmo = Math.Max(curammo, 0);
        maxAmmo = maxammo;
        Shadow(isOn);
        weaponAmmo.Value = AmmoTexts.Loaded(curAmmo);
        weaponRemainAmmo.Value = AmmoTexts.Reserve(maxAmmo);
    }

    /// <summary>A weapon without any round is red; another is pale unless it is in hand.</summary>
    public void Shadow(bool selected)
    {
        var isDry = curAmmo == 0 && maxAmmo == 0;
        weaponIcon.Color = isDry ? new Color(1, 0, 0) : Color.White;
        if (!isDry) weaponCanvas.Alpha = selected ? 1 : IdleAlpha;
    }

    public void refreshBanShow(WeaponType type, bool banned)
    {
        if (m_WeanponID != 0 && ItemConfigUtils.GetWeaponType(m_WeanponID) == type) weaponBanImg.Active = banned;
    }

    /// <summary>Switches it over, and the others off.</summary>
    public void OnClick()
    {
        isOn = !isOn;
        Shadow(isOn);
        toggleGroup.OnClick(WeaponIndex);
    }

    public void DeActivate()
    {
        isOn = false;
        Shadow(selected: false);
    }

    public void Close()
    {
        isOn = false;
        ShowContents(false);
        weaponBanImg.Active = false;
        WeaponIndex = -1;
        m_WeanponID = 0;
    }

    void OnActivateWeapon(SceneObject tapped)
    {
        if (WeaponIndex >= 0 && !(isOn && isTapForIt)) onClickWeapon?.Invoke(WeaponIndex);
    }

    void ShowContents(bool show) => weaponName.SceneObject.Active = weaponIcon.SceneObject.Active = weaponAmmo.SceneObject.Active = show;
}
