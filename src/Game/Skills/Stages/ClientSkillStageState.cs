/*
 * Runs the client side of one numbered skill stage. SkillStageMachine makes a state through Create
 * when its stage is first reached, binds it with InitData and enters the same object again at
 * later uses. onEnterState starts what the stage's columns name, onExitState takes back effects
 * and limits, and onBreak stops the sounds as well. Both key lists hold only what the current
 * entry has started, so an exit has to empty them.
 */
using Tavrin.App;
using Tavrin.View;
using static Tavrin.Skills.SkillExpressionProgressStateType;

namespace Tavrin.Skills;

/// <summary>One of the five stages on a client: its gesture, effects and sounds, and what it forbids.</summary>
public abstract class ClientSkillStageState : SkillBaseState
{
    readonly List<int> m_EffectKeyList = [];
    readonly List<int> m_AudioKeyList = [];

    /// <summary>
    /// The check stage and any value outside the five get a state that inherits the empty hooks, so
    /// the machine can enter and leave it like the others.
    /// </summary>
    public static SkillBaseState Create(SkillExpressionProgressStateType stage) => stage switch
    {
        CHECK_STATE => new ClientSkillCheckState(),
        ONE_STATE => new ClientSkillOneState(),
        TWO_STATE => new ClientSkillTwoState(),
        THREE_STATE => new ClientSkillThreeState(),
        FOUR_STATE => new ClientSkillFourState(),
        FIVE_STATE => new ClientSkillFiveState(),
        _ => new ClientSkillNoUseingState(),
    };

    public override void onEnterState(SkillExpressionProgressStateType oldStage)
    {
        var stage = Columns;
        if (stage.Action != "") m_SkillExpressionComp.ClientPlayAnimAction(stage.Action);
        PlayEffects(stage);
        PlaySounds(stage);
        m_SkillExpressionComp.m_ClientOperationLimitDic.Set(stage.Limits);
    }

    /// <summary>Its sounds play to their end.</summary>
    public override void onExitState(SkillExpressionProgressStateType newStage)
    {
        foreach (var handle in m_EffectKeyList) m_SkillExpressionComp.ClientRecycleEffect(handle);
        m_EffectKeyList.Clear();
        m_AudioKeyList.Clear();
        m_SkillExpressionComp.m_ClientOperationLimitDic.Reset();
    }

    public override void onBreak()
    {
        // This has to come before onExitState, which clears the ids that are needed to stop the
        // sounds.
        foreach (var playId in m_AudioKeyList) AudioMgr.instance?.StopAudio(playId);
        onExitState(NO_USEING_STATE);
    }

    void PlayEffects(SkillStage stage)
    {
        // Paths and points are matched by position, and Zip would silently drop a surplus. With 3
        // paths and 2 points no effect plays, while gesture, sounds and limits go on.
        if (stage.Effects.Length != stage.EffectPoints.Length)
        {
            Log.logError("主动技能系统：特效配置数量不一样");
            return;
        }
        foreach (var (path, point) in stage.Effects.Zip(stage.EffectPoints))
            m_EffectKeyList.Add(m_SkillExpressionComp.ClientPlayEffect(path, (SkillExpressionEffectPointType)point, milliseconds: 0));
    }

    void PlaySounds(SkillStage stage)
    {
        if (stage.Sounds.Length != stage.SoundIds.Length)
        {
            Log.logError("主动技能系统：音效配置数量不一样");
            return;
        }
        foreach (var (path, settingId) in stage.Sounds.Zip(stage.SoundIds)) m_AudioKeyList.Add(m_SkillExpressionComp.ClientPlayAudio(path, settingId));
    }
}
