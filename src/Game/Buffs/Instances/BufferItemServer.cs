/*
 * Drives a buff by triggers and by time. Init reads the row and its visuals; OnAdd tells the
 * effects, puts the buff on the sync list, then creates and starts both triggers, whose callbacks
 * enter and leave the executing and the active state. These two states are independent of each
 * other. OnUpdate counts the lifetime and the interval, but only while the buff executes. One
 * whose trigger is forever gets none, and needs CheckExecuteFirst after OnAdd to begin.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Buffs;

/// <summary>
/// Server: a buff with its clock and its two triggers. One makes it execute, which runs its effects; the other makes it
/// active, which lights its icon and plays its sound. Times are milliseconds.
/// </summary>
public sealed class BufferItemServer : BufferItemBase
{
    BufferTriggerBase? trigger, activeTrigger;
    BuffVisual? executeVisual, intervalVisual, endVisual;
    string? screenEffectName;
    float intervalAddTime;

    /// <summary>The character who answers for what it does; 0 for nobody.</summary>
    public uint GiverNetId { get; set; }

    public bool inActive { get; private set; }

    public float remainTime { get; private set; }

    BufferSyncComp Comp => bufferMgr.bufferComp;

    bool IsAlwaysActive => bufferCfg.ActiveType == (int)BEffectTriggerType.forever;

    public override bool Init(int bid, BufferPartBase part)
    {
        if (!base.Init(bid, part)) return false;
        resetRemainTime();
        executeVisual = BuffVisual.Read(bufferCfg.ExecuteEffect);
        intervalVisual = BuffVisual.Read(bufferCfg.IntervalEffect);
        endVisual = BuffVisual.Read(bufferCfg.EndEffect);
        if (bufferCfg.ScreenEffect is [var screen, ..]) screenEffectName = ConfigHelper.fillBufferEffectPath(screen);
        return true;
    }

    public override void OnAdd()
    {
        base.OnAdd();
        Comp.AddBufferToSyncList(bufferId);
        trigger = BufferCommon.createTrigger(bufferCfg.TriggerType, Comp.NetId, bufferCfg.TriggerArgs, null);
        Start(trigger, onTrigger, onDeTrigger);
        // The first check may fire the trigger at once, and an effect may then remove the buff. A
        // second trigger made after that would be left without an OnRemove to destroy it.
        if (finished) return;
        if (IsAlwaysActive) EnterActiveBuffer();
        activeTrigger = BufferCommon.createTrigger(bufferCfg.ActiveType, Comp.NetId, bufferCfg.ActiveArgs, bufferCfg);
        Start(activeTrigger, onActiveTrigger, onDeActiveTrigger);
    }

    /// <summary>A buff without a trigger executes at once, and without a time it is gone again at once.</summary>
    public void CheckExecuteFirst()
    {
        if (bufferCfg.TriggerType != (int)BEffectTriggerType.forever) return;
        enterExecuteState(null, doAlways: true);
        if (bufferCfg.LiftTime == 0) removeSelf();
    }

    public override void OnCover()
    {
        resetRemainTime();
        if (inActive) Comp.ResendActiveBuffer(bufferId);
    }

    public override bool OnUpdate()
    {
        if (!base.OnUpdate()) return false;
        // True from the base only means that it executed before its effects were updated. One of
        // them may have stopped it since, and then its time must not run on.
        if (inExecute) PassTime(Time.Delta * 1000);
        return true;
    }

    public override void OnRemove()
    {
        if (finished) return;
        // Leads to the override of quitExecuteState, so a buff that still executes plays its end
        // visual and loses its execute visuals before it leaves the sync list.
        base.OnRemove();
        if (inActive) StopSound();
        inActive = false;
        Comp.RemoveBufferFromSyncList(bufferId);
        trigger?.OnDestory();
        activeTrigger?.OnDestory();
        trigger = null;
        activeTrigger = null;
        intervalVisual?.TakeBack(getCharCore(), bufferId);
    }

    public override void quitExecuteState(List<object>? args)
    {
        if (!inExecute) return;
        endVisual?.Play(getCharCore(), bufferId);
        TakeBackExecuteVisuals();
        base.quitExecuteState(args);
    }

    public BufferEffectBase? GetBufferEffect(BEffectType type) => effectArr.Find(effect => effect.effectType == type);

    public void EnterActiveBuffer()
    {
        if (inActive || finished) return;
        inActive = true;
        StartSound();
        Comp.AddActiveBufferToSyncList(bufferId);
    }

    public void QuitActiveFuffer() => deActiveBuffer();

    public void deActiveBuffer()
    {
        if (!inActive) return;
        inActive = false;
        StopSound();
        Comp.RemoveActiveBufferFromSyncList(bufferId);
    }

    /// <summary>It neither executes nor is active any more, but stays.</summary>
    public void QuitExecute()
    {
        quitExecuteState(null);
        deActiveBuffer();
    }

    public void resetRemainTime() => remainTime = bufferCfg.LiftTime;

    public void ResetActive()
    {
        if (IsAlwaysActive) return;
        deActiveBuffer();
        TakeBackExecuteVisuals();
        intervalVisual?.TakeBack(getCharCore(), bufferId);
    }

    public bool CheckLiftTimeBuff() => IsAlwaysActive && bufferCfg.LiftTime != 0;

    protected override void OnExecutionBegins()
    {
        intervalAddTime = 0;
        resetRemainTime();
        executeVisual?.Play(getCharCore(), bufferId);
        if (screenEffectName != null) getCharCore()?.EffectComp.PlayScreenEffectServer(screenEffectName, bufferId);
    }

    static void Start(BufferTriggerBase? trigger, CallBack<List<object>?> onFired, CallBack<List<object>?> onReleased)
    {
        if (trigger == null) return;
        trigger.OnCreate();
        trigger.SetTriggerCallBack(onFired);
        trigger.SetDeTriggerCallBack(onReleased);
        trigger.OnFirstCheck();
    }

    void onTrigger(List<object>? args)
    {
        // An instant effect may fire its own trigger: the outer firing is the one that stops it.
        var wasExecuting = inExecute;
        enterExecuteState(args, doAlways: true);
        // With neither a time nor an interval the execution is over as soon as it has begun. Any
        // other buff goes on until its trigger releases it or its clock runs out.
        if (!wasExecuting && bufferCfg is { LiftTime: 0, Interval: 0 }) quitExecuteState(args);
    }

    void onDeTrigger(List<object>? args) => quitExecuteState(args);

    void onActiveTrigger(List<object>? args)
    {
        EnterActiveBuffer();
        // With -1 the buff is active only for a moment: the start goes out, and the end right
        // after it.
        if (bufferCfg.ActiveTime == -1) deActiveBuffer();
    }

    void onDeActiveTrigger(List<object>? args) => deActiveBuffer();

    void PassTime(float milliseconds)
    {
        // The subtraction is part of the condition, so a LiftTime below 1 never runs out here. A
        // time of 1000 with ticks of 400 goes to 600, 200 and -200: it ends in the third tick, and
        // an interval due in that tick is skipped.
        if (bufferCfg.LiftTime >= 1 && (remainTime -= milliseconds) <= 0)
        {
            // A buff that is triggered by use stays with the character for the next use, which
            // sets the time anew.
            if (bufferCfg.TriggerType == (int)BEffectTriggerType.onUse) quitExecuteState(null);
            else removeSelf();
            return;
        }
        if (bufferCfg.Interval < 1 || (intervalAddTime += milliseconds) < bufferCfg.Interval) return;
        // What exceeds the interval is dropped: with 1000 and ticks of 300 it acts at 1200, then
        // counts from 0.
        intervalAddTime = 0;
        TellEffects(static effect => effect.OnIntervalExecute());
        // An interval effect may have removed the buff. OnRemove has then taken the visual back
        // already, and would not do so again.
        if (!finished) intervalVisual?.Play(getCharCore(), bufferId);
    }

    void TakeBackExecuteVisuals()
    {
        executeVisual?.TakeBack(getCharCore(), bufferId);
        if (screenEffectName != null) getCharCore()?.EffectComp.RemoveScreenEffectServer(screenEffectName, bufferId);
    }

    void StartSound()
    {
        if (bufferCfg.SoundId == 0) return;
        var loops = bufferCfg.SoundLoop == 1;
        if (bufferCfg.Sound3DBoo == 1) Comp.Rpc_PlayActiveAudioByID(bufferCfg.SoundId, loops);
        else Comp.TargetRpc_PlayActiveAudioByID(Comp.Core.PlayedBy, bufferCfg.SoundId, loops);
    }

    void StopSound()
    {
        if (bufferCfg.SoundId == 0 || bufferCfg.SoundLoop == 0) return;
        if (bufferCfg.Sound3DBoo == 1) Comp.Rpc_StopActiveAudioByID(bufferCfg.SoundId);
        else Comp.TargetRpc_StopActiveAudioByID(Comp.Core.PlayedBy, bufferCfg.SoundId);
    }
}
