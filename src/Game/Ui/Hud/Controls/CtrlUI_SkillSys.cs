/*
 * Shows the state of the active skill on its button and runs the cooldown on it. States arrive
 * from the skill when the local player is created, from CLIENT_USE_STATE_CHANGE, and from the
 * countdown here when it runs out. They all go through _ChangeUseStateType, which sets masks,
 * icon, text and ready effect together. During CD_STATE, onUpdate advances the countdown and
 * ShowCooldown redraws it. The skill data must be loaded first, since without it state changes are
 * ignored.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Skills;
using static Tavrin.Skills.SkillExpressionUseStateType;

namespace Tavrin.Ui;

/// <summary>The button of the player's active skill: whether it is ready, its cooldown, and the aim of one that is thrown.</summary>
public sealed partial class CtrlUI_SkillSys : CtrlUI_Base
{
    const string m_SkillEffectPath = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_skill_on.prefab";
    const int InUseText = 1119;
    const int BeforeBattleText = 1182;

    /// <summary>The seconds are as white as the icon, and must stay legible as the mask runs out.</summary>
    const float CoolingIconAlpha = 0.25f;

    readonly SkillCountdown countdown = new();
    SceneObject m_SkillBtn = null!;
    Image m_SkillIcon = null!, m_SkillTimeImg = null!, m_SkillMaskImg = null!, m_UseSkillMaskImg = null!;
    Text m_SkillMaskTxt = null!, m_UseSkillMaskTxt = null!;
    /// <summary>
    /// The ready effect on the button; null while none is shown or one is still loading.
    /// </summary>
    SceneObject? m_SkillEffectObj;
    SkillExpressionComp? skill;
    Configs.ActiveSkillItem? m_CurSkillCfg;
    SkillExpressionUseStateType m_CurUseStateType;
    bool m_IsFirstCDBoo = true;
    /// <summary>
    /// The number last written to the mask, so that the text is set once a second and not with each
    /// redraw.
    /// </summary>
    int shownSeconds;

    public override void onCreate()
    {
        base.onCreate();
        m_SkillBtn = Find("ActionGroup/SkillBtn");
        m_SkillIcon = m_SkillBtn.Node<Image>("imgSkillIcon");
        m_SkillTimeImg = m_SkillBtn.Node<Image>("imgSkillTime");
        m_SkillMaskImg = m_SkillBtn.Node<Image>("Mask");
        m_SkillMaskTxt = m_SkillBtn.Node<Text>("Mask/Text");
        m_UseSkillMaskImg = m_SkillBtn.Node<Image>("UseMask");
        m_UseSkillMaskTxt = m_SkillBtn.Node<Text>("UseMask/Text");
    }

    public override void onAddListener()
    {
        base.onAddListener();
        ListenToButton();
        Listen(Events.CLIENT_USE_STATE_CHANGE, _ChangeUseStateTypeEventCB);
        Listen(Events.LANGUAGE_CHANGE, NameState);
    }

    public override void onLocalPlayerCreated()
    {
        base.onLocalPlayerCreated();
        _InitSkillData();
    }

    public override void onUpdate()
    {
        base.onUpdate();
        // In every frame: the hand swings and the view turns, also while he stands still.
        m_SkillParabolic?.showTrack();
        // The countdown works in milliseconds, the frame time in seconds.
        if (m_CurUseStateType != CD_STATE || !countdown.Advance(Time.Delta * 1000)) return;
        // The button becomes ready by its own countdown. An event that reports the same state
        // afterwards changes nothing.
        if (countdown.IsOver) _ChangeUseStateType(CAN_USE_STATE);
        else ShowCooldown();
    }

    public override void onDestory()
    {
        base.onDestory();
        m_SkillParabolic?.destroy();
    }

    void _InitSkillData()
    {
        skill = player?.Skill;
        // Without a skill, or with ID 0, the config stays null, and the next state event tries
        // again.
        if (skill is not { m_ClientCurRoleSkillID: not 0 }) return;
        m_CurSkillCfg = skill.m_ClientCurSkillCfg;
        m_IsFirstCDBoo = skill.m_ClientIsFirstCDBoo;
        if (Configs.RoleSkills.TryGetValue(skill.m_ClientCurRoleSkillID, out var card))
        {
            m_SkillBtn.Active = true;
            m_SkillIcon.Sprite = ResHelper.LoadSprite(BoxBuffer.IconFolder + card.Icon + ".png");
        }
        else Log.log("主动技能系统：角色技能ID不存在", skill.m_ClientCurRoleSkillID);
        _ChangeUseStateType(skill.m_ClientCurUseStateType);
    }

    void _ChangeUseStateTypeEventCB(SkillExpressionUseStateType state, bool isFirstCD)
    {
        // The event can come before the skill was known, so the data is loaded here too.
        if (m_CurSkillCfg == null) _InitSkillData();
        // Set after _InitSkillData, which writes the same field, and before the state change,
        // whose ShowCooldown takes the length of the cooldown from it.
        m_IsFirstCDBoo = isFirstCD;
        _ChangeUseStateType(state);
    }

    void _ChangeUseStateType(SkillExpressionUseStateType state)
    {
        // A repeated state is dropped, so a second CD_STATE does not restart a running countdown.
        if (m_CurSkillCfg == null || skill == null || state == m_CurUseStateType) return;
        Log.log("主动技能系统：界面切换技能使用状态", state);
        m_CurUseStateType = state;
        // The use was broken off under his finger.
        if (state is CD_STATE or NO_COUNT_CD_STATE) StopAiming();
        // The new state must already be stored, because OnReadyEffectLoaded compares against it.
        ShowReadyEffect(state == CAN_USE_STATE);
        m_SkillIcon.Color = Color.White.WithAlpha(state == CD_STATE ? CoolingIconAlpha : 1);
        // A full ring for the other states; in CD_STATE, ShowCooldown overwrites it below.
        m_SkillTimeImg.Fill = 1;
        m_SkillMaskImg.SceneObject.Active = state == CD_STATE;
        m_UseSkillMaskImg.SceneObject.Active = state is USE_STATE or EFFECT_STATE or NO_COUNT_CD_STATE;
        NameState();
        if (state != CD_STATE) return;
        countdown.Start(skill.ClientCooldownLeftMilliseconds);
        // Matches no number of seconds left, so the first ShowCooldown writes the text even if the
        // number equals that of the last cooldown.
        shownSeconds = -1;
        ShowCooldown();
    }

    void NameState() => m_UseSkillMaskTxt.Value = LanguageUtil.GetDescTextByKey(m_CurUseStateType == NO_COUNT_CD_STATE ? BeforeBattleText : InUseText);

    /// <summary>As a share of the whole cooldown, so a shortened one begins part of the way round.</summary>
    void ShowCooldown()
    {
        // With 3000 ms left of 12000 the share is 0.25: the ring is filled to 0.75 and the mask
        // covers 0.25. The lower bound of 1 keeps a cooldown of zero from dividing by zero.
        var share = countdown.RemainingMilliseconds / Math.Max(1, m_CurSkillCfg!.CooldownMilliseconds(m_IsFirstCDBoo));
        m_SkillTimeImg.Fill = 1 - share;
        m_SkillMaskImg.Fill = share;
        // Rounded down: 2999 ms reads 2s, and the last second reads 0s.
        var seconds = (int)(countdown.RemainingMilliseconds / 1000);
        if (seconds != shownSeconds) m_SkillMaskTxt.Value = $"{seconds}s";
        shownSeconds = seconds;
    }

    void ShowReadyEffect(bool isShown)
    {
        // The old effect goes back before another is requested, so the button does not carry two.
        PoolHelper.RecylePrefabToPool(m_SkillEffectPath, m_SkillEffectObj);
        m_SkillEffectObj = null;
        if (isShown) PoolHelper.LoadPrefabFromPoolAsync(m_SkillEffectPath, OnReadyEffectLoaded);
    }

    void OnReadyEffectLoaded(SceneObject? effect)
    {
        // Loading takes time, and the state may have moved on or the button gone. If the skill was
        // ready, used and ready again meanwhile, two loads arrive: the first is kept, the second
        // returned to the pool.
        if (m_CurUseStateType != CAN_USE_STATE || m_SkillEffectObj != null || !m_SkillBtn.IsAlive())
        {
            PoolHelper.RecylePrefabToPool(m_SkillEffectPath, effect);
            return;
        }
        m_SkillEffectObj = effect;
        if (effect != null) SkillEffects.Hang(effect, m_SkillBtn.Transform);
    }
}
