/*
 * Turns presses on the skill button into use and aim events. An aimed skill is used when the
 * finger goes down and answered on release with CLIENT_CONTROL_AIM_RESULT_EVENT; any other is used
 * on the click. Both ways pass through _UseSkill, which checks for a refusal before it fires
 * CLIENT_CONTROL_USE_ACTIVE. m_IsStartAimBoo spans the time between start and end of an aim, and
 * m_SkillParabolic exists only within it, for thrown skills.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Skills;

namespace Tavrin.Ui;

// Pressing the button, and aiming.
public sealed partial class CtrlUI_SkillSys
{
    const int OnlyInSurvivalText = 7610;

    bool m_IsStartAimBoo;
    SkillParabolic? m_SkillParabolic;

    /// <summary>The player's skill is pressed, aimed and released, not just clicked.</summary>
    public bool IsHeldToAim => m_CurSkillCfg?.IsAimed() == true;

    void ListenToButton()
    {
        var pointer = UIEventListener.Get(m_SkillBtn);
        pointer.onDown = _OnDownSkillBtn;
        pointer.onUp = _OnUpSkillBtn;
        pointer.onClick = _OnClickSkillBtn;
        pointer.onDrag = _OnDragSkillBtn;
        Listen(Events.CLIENT_AIM_STAR_EVENT, _StartAimState);
    }

    void _OnDownSkillBtn(SceneObject button)
    {
        if (IsHeldToAim && _UseSkill()) _StartAimState();
    }

    void _OnClickSkillBtn(SceneObject button)
    {
        if (!IsHeldToAim && !Waits(EBinding.Skill)) _UseSkill();
    }

    void _OnDragSkillBtn(PointerEvent drag)
    {
        if (IsHeldToAim && player != null) EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, drag.Delta);
    }

    void _OnUpSkillBtn(SceneObject button)
    {
        // An aim that was already ended, by a cooldown for instance, sends no result when the
        // finger lifts.
        if (!m_IsStartAimBoo) return;
        // Read before StopAiming, which clears the arc and drops it. A skill without an arc sends
        // the default value.
        var aim = m_SkillParabolic is { } arc
            ? new SkillConjureAimData((int)SkillConjureAimType.Parabolic, Maths.Normalize(arc.getSendDir()), arc.getSendPosition(), arc.getSpeed())
            : default;
        StopAiming();
        EventCenter.fire(Events.CLIENT_CONTROL_AIM_RESULT_EVENT, aim);
    }

    /// <summary>Puts away what he aims, and throws nothing.</summary>
    public void DropAim()
    {
        if (!m_IsStartAimBoo) return;
        StopAiming();
        skill?.ClientBreakOff();
    }

    bool _UseSkill()
    {
        if (player is not { IsLocalPlayer: true } actor || !_CheckSkillCanUse(actor)) return false;
        if (actor.playerController is { AimState: true } rig) rig.PauseAim();
        EventCenter.fire(Events.CLIENT_CONTROL_USE_ACTIVE);
        return true;
    }

    bool _CheckSkillCanUse(CharacterActor actor)
    {
        var refusal = SkillExpressionComp.RefusalOf(m_CurUseStateType);
        // While drawing, the press is refused without a text. A refusal by the skill's own state
        // comes first and is still shown.
        if (refusal == null && actor.AgentState == AgentActionFactory.AgentState.Draw) return false;
        refusal ??= RefusalOf(actor);
        if (refusal is { } text) actor.ShowRefusal(text);
        return refusal == null;
    }

    int? RefusalOf(CharacterActor actor)
    {
        var state = actor.Core.StateComp.CurStateType;
        // A portal without a goal gets its own text, ahead of the general check.
        if (m_CurSkillCfg!.IsPortal() && !SkillTransferHandler.HasGoal) return OnlyInSurvivalText;
        return m_CurSkillCfg!.ButtonAllows(actor) && state != EStateType.Died ? null : SkillExpressionComp.NotNowText;
    }

    void _StartAimState()
    {
        // Aiming can be started by the press and by CLIENT_AIM_STAR_EVENT; the flag lets the
        // second call pass without a second arc.
        if (m_IsStartAimBoo || m_CurSkillCfg == null || player is not { } actor) return;
        m_IsStartAimBoo = true;
        if (!m_CurSkillCfg.IsThrown()) return;
        m_SkillParabolic = new();
        m_SkillParabolic.init(actor);
        m_SkillParabolic.initSpeed(m_CurSkillCfg.SkillConjureParam.ElementAtOrDefault(0));
        m_SkillParabolic.startTrack();
        m_SkillParabolic.showTrack();
    }

    void StopAiming()
    {
        m_IsStartAimBoo = false;
        m_SkillParabolic?.clear();
        m_SkillParabolic = null;
    }
}
