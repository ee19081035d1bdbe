/*
 * Carries a buff through its life: Init reads the row and builds up to two effects, OnAdd tells
 * them, enterExecuteState and quitExecuteState switch them on and off, and OnRemove ends it for
 * good. The flags finished and inExecute guard entering, leaving and removing against repeated
 * calls. What drives the buff comes from the subclasses: the client one is told from outside, the
 * server one has triggers and a clock.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Buffs;

/// <summary>
/// One buff on one character. Its effects act from the last to the first. Any of them may fire the buff again, stop it
/// or remove it, so the state changes before they are told.
/// </summary>
public abstract class BufferItemBase
{
    public int bufferId;

    /// <summary>Removed, or never made.</summary>
    public bool finished;
    public bool inExecute;
    public BufferPartBase bufferMgr = null!;
    public Configs.Buff_DataItem bufferCfg = null!;

    protected readonly List<BufferEffectBase> effectArr = [];

    public CharacterNetCore? getCharCore() => bufferMgr.bufferComp.IsAlive() ? bufferMgr.core : null;

    /// <summary>False for an id without a row.</summary>
    public virtual bool Init(int bid, BufferPartBase part)
    {
        bufferId = bid;
        bufferMgr = part;
        if (ConfigHelper.getBufferItemCfg(bid) is not { } row)
        {
            Log.logError("buffer ID 不存在", bid);
            finished = true;
            return false;
        }
        bufferCfg = row;
        AddEffect(row.BuffType1, row.Value1_1, row.Value1_2);
        AddEffect(row.BuffType2, row.Value2_1, row.Value2_2);
        return true;
    }

    public virtual void OnAdd() => TellEffects(static effect => effect.OnAdd());

    public virtual void OnCover() { }

    /// <summary>False unless it executes.</summary>
    public virtual bool OnUpdate()
    {
        if (!inExecute || finished) return false;
        TellEffects(static effect => effect.OnUpdate());
        return true;
    }

    public virtual void OnRemove()
    {
        if (finished) return;
        // Set first, so that an effect which removes the buff from its own hook returns at the
        // check above, and so that nothing can execute again while the effects are told to stop.
        finished = true;
        quitExecuteState(null);
        TellEffects(static effect => effect.OnRemove());
        effectArr.Clear();
    }

    public virtual void enterExecuteState(List<object>? args, bool doAlways)
    {
        if (doAlways) AlwaysEnterBeginExcute(args);
        if (inExecute || finished) return;
        inExecute = true;
        OnExecutionBegins();
        for (var i = effectArr.Count - 1; i >= 0 && inExecute; i--)
        {
            // An effect may stop the buff and start it again from within OnBeginExecute. The inner
            // pass has then begun the others already, and this keeps the outer pass from beginning
            // them twice.
            if (effectArr[i].HasBegun) continue;
            effectArr[i].HasBegun = true;
            effectArr[i].OnBeginExecute(args);
        }
    }

    public virtual void AlwaysEnterBeginExcute(List<object>? args)
    {
        for (var i = effectArr.Count - 1; i >= 0 && !finished; i--) effectArr[i].OnAlwaysBeginExecute(args);
    }

    public virtual void quitExecuteState(List<object>? args)
    {
        if (!inExecute) return;
        inExecute = false;
        for (var i = effectArr.Count - 1; i >= 0; i--)
        {
            // OnStopExecute may remove the buff, which empties the list, so the index is checked
            // again. An effect that never began is not told to stop.
            if (i >= effectArr.Count || !effectArr[i].HasBegun) continue;
            effectArr[i].HasBegun = false;
            effectArr[i].OnStopExecute(args);
        }
    }

    public void removeSelf() => bufferMgr.RemoveBuffer(this);

    public void RemoveSelfByReset() => removeSelf();

    /// <summary>Before the effects begin.</summary>
    protected virtual void OnExecutionBegins() { }

    protected void TellEffects(Action<BufferEffectBase> hook)
    {
        for (var i = effectArr.Count - 1; i >= 0 && i < effectArr.Count; i--) hook(effectArr[i]);
    }

    void AddEffect(int kind, string[] value1, string value2)
    {
        if (kind <= 0) return;
        if (BufferCommon.createEffectByType(kind) is not { } effect)
        {
            Log.logError("buffer效果未实现", kind);
            return;
        }
        effect.SetData(this);
        effect.effectType = (BEffectType)kind;
        effect.value1 = value1;
        effect.value2 = value2;
        effectArr.Add(effect);
    }
}
