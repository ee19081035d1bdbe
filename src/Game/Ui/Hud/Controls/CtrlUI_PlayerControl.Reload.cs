using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

public sealed partial class CtrlUI_PlayerControl
{
    /// <summary>Of a button that does nothing now.</summary>
    static readonly Color offColor = new(1, 1, 1, 128 / 255f);

    Button btnReload = null!;
    Image reload = null!, reloadSub = null!;
    Text reloadTxt = null!;

    /// <summary>Offers the reload exactly while the weapon in hand can take one.</summary>
    public void RefreshReloadBtn()
    {
        if (player?.m_WeaponsManger is { } weapons && weapons.GetActiveWeapon() != null) OfferReload(weapons.CanReload());
    }

    void BindReload()
    {
        btnReload = Find<Button>("ActionGroup/ReloadBtn");
        reload = Find<Image>("ActionGroup/ReloadBtn/Mask");
        reloadTxt = reload.SceneObject.GetInChildren<Text>(hidden: true)!;
        reloadSub = Find<Image>("ActionGroup/ReloadBtn/Image");
    }

    void ListenToReload()
    {
        btnReload.Clicked.Add(() =>
        {
            if (!Waits(EBinding.Reload)) FireAtPlayer(Events.ACTION_RELOAD);
        });
        Listen(Events.MSG_ACTION_RELOADBTN_REFRESH, RefreshReloadBtn);
        Listen(Events.MSG_ACTION_RELOAD_SHUTDOWN, ReloadShutDownHandler);
    }

    void OfferReload(bool isOffered)
    {
        btnReload.Interactable = isOffered;
        reloadSub.Color = isOffered ? Color.White : offColor;
    }

    void Reload(float time)
    {
        ReloadShutDownHandler();
        reload.SceneObject.Active = true;
        ShowReload(0);
        Tweens.Value(0, 1, time, ShowReload, reload).SetEase(EEase.Linear).OnComplete(() =>
        {
            reload.SceneObject.Active = false;
            // The magazine may have come sooner, and a shot have left it since.
            RefreshReloadBtn();
        });

        void ShowReload(float part)
        {
            reload.Fill = part;
            reloadTxt.Value = FormattableString.Invariant($"{time * (1 - part):F2}s");
        }
    }

    void ReloadShutDownHandler()
    {
        Tweens.Kill(reload);
        reload.SceneObject.Active = false;
    }
}
