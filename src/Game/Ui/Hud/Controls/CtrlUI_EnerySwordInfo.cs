using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Ui;

/// <summary>The button that draws an energy sword from the ground.</summary>
public sealed class CtrlUI_EnerySwordInfo : CtrlUI_Base
{
    SceneObject btnDraw = null!;

    public override void onCreate()
    {
        base.onCreate();
        btnDraw = Find("DrawBtn");
    }

    public override void hideViewCompOnPlayerDied() => btnDraw.Active = false;

    public override void onAddListener()
    {
        base.onAddListener();
        btnDraw.Get<Button>()!.Clicked.Add(OnDrawClick);
        Listen(Events.FOUND_ENERGY_SWORD, OnFoundSpecialGoods);
    }

    /// <summary>His next step would break it off. So he keeps the shot that he has clicked for, and the reload that lets him crawl on only after it.</summary>
    void OnDrawClick()
    {
        if (Panel<CtrlUI_PlayerControl>().m_MoveJoystick.IsSteered) player?.ShowRefusal(ActionCenter.NotNowText);
        else if (!Waits(EBinding.Use)) EventCenter.fire(Events.MSG_ACTION_DRAW);
    }

    void OnFoundSpecialGoods(NetworkIdentity? identity, bool inReach)
    {
        if (player?.ActionCenter is not { } actions || (inReach && !checkLocalPlayerState(EStateType.Alive))) return;
        if (identity == null) EngineLog.Error("Found Energy Sword Error!");
        else if (inReach)
        {
            btnDraw.Active = true;
            actions.SetCurrentNetId(identity.NetId);
        }
        else if (identity.NetId == actions.CurrentItemNetId) btnDraw.Active = false;
    }
}
