/*
 * Wraps the scene object of one feed line for CtrlUI_KillInfo, which calls Init once, RefreshInfo
 * for each message it shows and Reset when the line is parked. RefreshInfo writes names and
 * colours, switches on the markers that fit the message and has Arrange lay them out. The markers
 * are children of the first name's text and are picked by node name, so the strings from MarkerOf
 * must match the prefab.
 */
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A line of the kill feed: attacker, how it was done, victim.</summary>
public sealed class KillInfoSubView
{
    const float Gap = 12;

    static readonly Color _TeamWinColor = Color.Of("#8EF3FF");

    Text _KillFrontName = null!, _KillBackName = null!;
    Image _KillWeaponImg = null!;
    SceneObject markers = null!;

    public SceneObject root { get; private set; } = null!;
    public CanvasGroup canVasCroup { get; private set; } = null!;
    /// <summary>Its pending fade.</summary>
    public Tween? SaveTween { get; set; }

    public void Init(SceneObject lineObject)
    {
        // The lookups depend on nesting: the marker box hangs under the first name, and the weapon
        // and the second name hang in that box.
        root = lineObject;
        canVasCroup = root.Get<CanvasGroup>()!;
        _KillFrontName = root.Node<Text>("FrontTxt");
        markers = root.Node("FrontTxt/ImgBox");
        _KillWeaponImg = markers.Node<Image>("Weapon");
        _KillBackName = markers.Node<Text>("BackTxt");
    }

    public void RefreshInfo(EventKillMsg msg)
    {
        _KillFrontName.Value = msg.canFrontName;
        _KillBackName.Value = msg.canBackName;
        _KillFrontName.Color = ColorOf(msg.FrontSide, msg.canTeamType);
        _KillBackName.Color = ColorOf(msg.BackSide, msg.canTeamType);
        var (cause, outcome) = (MarkerOf(msg.canDamageType), MarkerOf(msg.canDieType));
        // The second name is a child of the same box, so it is kept on explicitly. Without an
        // outcome marker only the cause and that name remain.
        foreach (var marker in markers.Transform.Children)
            marker.SceneObject.Active = marker.Name == cause || marker.Name == outcome || marker == _KillBackName.Transform;
        // Weapons and melee weapons have separate tables, so the damage type decides where the id
        // is looked up. An unknown id or another cause gives null, and no picture is loaded.
        var icon = msg.canDamageType switch
        {
            KillDamageType.WEAPON => Configs.Weapon.GetValueOrDefault(msg.canWeaponId)?.ShowIcon,
            KillDamageType.MELLEE_WEAPON => Configs.MeleeWeapon.GetValueOrDefault(msg.canWeaponId)?.ShowIcon,
            _ => null,
        };
        // The picture arrives later and takes its native size, which changes the weapon's width,
        // so Arrange runs again then. The call below lays the line out in the meantime.
        if (icon != null) _KillWeaponImg.ShowAsync(HudPictures.Item(icon), atNativeSize: true, shown: Arrange);
        Arrange();
    }

    public void Reset() => _KillFrontName.Value = " ";

    public void SetActive(bool isShown) => root.Active = isShown;

    /// <summary>Strangers are enemies only in a line that has to do with his team.</summary>
    static Color ColorOf(KillSide side, KillTeamType relation) => side switch
    {
        KillSide.Own => UiLook.Accent,
        KillSide.Team => _TeamWinColor,
        _ => relation == KillTeamType.NONE ? Color.White : UiLook.Foe,
    };

    /// <summary>The server calls a grenade ZOOM and the bombing BOOM; the markers are named for what they show.</summary>
    static string MarkerOf(KillDamageType type) => type switch
    {
        KillDamageType.BLOOD => "Blood",
        KillDamageType.LIGHT => "Light",
        KillDamageType.BOOM => "Zoom",
        KillDamageType.ZOOM => "Boom",
        KillDamageType.DRIVER => "Driver",
        _ => "Weapon",
    };

    /// <summary>
    /// A type not listed here gives null, which matches no marker, so the line shows only how it
    /// was done.
    /// </summary>
    static string? MarkerOf(KillDieType type) => type switch
    {
        KillDieType.DOWN => "Down",
        KillDieType.HEAD_DOWN => "HeadDown",
        KillDieType.HEAD_DIE => "HeadKill",
        _ => null,
    };

    /// <summary>Lines everything up and fits the glass around it. A layout group would not count the weapon's scale.</summary>
    void Arrange()
    {
        // The widths are fitted to the new names first, as the sums below read them.
        _KillFrontName.Rect.Width = _KillFrontName.PreferredWidth;
        _KillBackName.Rect.Width = _KillBackName.PreferredWidth;
        var x = Gap;
        // Goes in child order and skips what is switched off. From x = 12, a weapon 100 wide at
        // scale 0.5 moves x to 12 + 50 + 12 = 74; a name 80 wide then stands at 74 and leaves x at
        // 166.
        foreach (var child in markers.Transform.Children)
        {
            if (child is not UiRect { SceneObject.Active: true } marker) continue;
            marker.AnchoredPosition = new(x, 0);
            x += marker.Width * marker.LocalScale.X + Gap;
        }
        // x already ends with a gap, so the root gets its right margin without a further term.
        root.Rect!.Width = _KillFrontName.Rect.AnchoredPosition.X + _KillFrontName.Rect.Width + x;
    }
}
