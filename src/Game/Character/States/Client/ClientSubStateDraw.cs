/*
 * Entry starts the draw action and sound, and for the local player the progress display and the
 * pull clip; it then finds the sword by the synced EnergySwordId, marks it as being drawn and
 * hangs an effect on its blade. Exit announces a success, or clears up the local player's display
 * after a failure, and in both cases releases the sword and the effect. EnergySwordId has to be
 * there before entry.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.Social;
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>Shows somebody who pulls an energy sword out of the ground.</summary>
public sealed class ClientSubStateDraw : ClientSubStateBase
{
    const string Pull = "Melee_Draw";
    const int DrawingText = 511;
    const int DrawSound = 85;

    EnergySwordGoodsBehaviour? behaviour;
    PooledEffect? vfx;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        Actor.BeginAction(AgentActionFactory.AgentState.Draw);
        if (isLocalPlayer)
        {
            charCore.TellPlayer(Events.HUD_TIME_TWEEN_OPEN, GameSettings.Instance.BattleSetting.PullOutSword, new ActionLabel(DrawingText));
            Weapons?.GetOffCurWeapon_Req();
            Actor.PlayAnimation(Pull, AnimHelper.OverrideLayer);
        }
        Actor.PlaySound(DrawSound);

        behaviour = BattleHelper.GetNetWorkIdentityComp<EnergySwordGoodsBehaviour>(charCore.StateComp.EnergySwordId);
        behaviour?.SetDrawState(true);
        // Without a sword, a shown object or that bone there is merely no effect; nothing else is
        // skipped.
        if (behaviour?.GetShowObj()?.Transform.Find("Bone001") is not { } blade) return;
        vfx = new PooledEffect(BATTLE_RES_PATH.ENERGY_SWORD_DRAW_VFX);
        vfx.LoadAt(blade, Maths.Euler(0, 0, -90));
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        if (SubStateIsSuccess)
        {
            EventCenter.fire(Events.MSG_ACTION_DRAW_OVER, charCore.NetId);
            if (isLocalPlayer) ReportDraw();
        }
        else if (isLocalPlayer)
        {
            // Only a draw that was broken off cuts the clip short and takes the holstered weapon
            // out again.
            Actor.PlayAnimation(AnimHelper.Empty, AnimHelper.OverrideLayer);
            charCore.TellPlayer(Events.HUD_TIME_TWEEN_CANCEL, new ActionLabel(DrawingText));
            Weapons?.GetOnCurWeapon_Req();
        }
        if (behaviour.IsAlive()) behaviour.SetDrawState(false);
        vfx?.Remove();
        // Cleared so that a later entry that finds no blade does not remove this effect twice.
        vfx = null;
    }

    /// <summary>
    /// The time is counted from the start of the battle, not of the draw: a start at 100 and an end
    /// at 130 report 30.
    /// </summary>
    void ReportDraw() =>
        MatchReport.Send(eDotEvent.PullOutEnergySword, ("drawTime", (float)Time.Real - GameStateBattle.ClientBattleStartTime), ("position", Actor.Transform.Position));
}
