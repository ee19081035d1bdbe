using System.Collections;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

public sealed partial class CtrlUI_PlayerControl
{
    static readonly Color reloadGray = new(1, 1, 1, 128 / 255f);

    Button btnReload = null!;
    Image reload = null!, reloadSub = null!;
    Text reloadTxt = null!;
    Routine? reloadCoroutine;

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
        btnReload.Clicked.Add(() => FireAtPlayer(Events.ACTION_RELOAD));
        Listen(Events.MSG_ACTION_RELOADBTN_REFRESH, RefreshReloadBtn);
        Listen(Events.MSG_ACTION_RELOAD_SHUTDOWN, ReloadShutDownHandler);
    }

    void OfferReload(bool isOffered)
    {
        btnReload.Interactable = isOffered;
        reloadSub.Color = isOffered ? Color.White : reloadGray;
    }

    void Reload(float time)
    {
        reloadCoroutine?.Stop();
        reloadCoroutine = mainUI.StartRoutine(ShowReload(time));
    }

    IEnumerator ShowReload(float time)
    {
        if (player == null) yield break;
        reload.SceneObject.Active = true;
        for (var elapsed = 0f; elapsed <= time; elapsed += Time.Delta)
        {
            reload.Fill = elapsed / time;
            reloadTxt.Value = FormattableString.Invariant($"{time - elapsed:F2}s");
            yield return null;
        }
        reload.SceneObject.Active = false;
        OfferReload(false);
    }

    void ReloadShutDownHandler()
    {
        reloadCoroutine?.Stop();
        reloadCoroutine = null;
        reload.SceneObject.Active = false;
    }
}
