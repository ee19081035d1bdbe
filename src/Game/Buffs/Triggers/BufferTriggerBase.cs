using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>Tells a buff when to begin, and when to stop. It lives on the server, as long as its buff.</summary>
public abstract class BufferTriggerBase
{
    public uint ownerNetId;
    public string[] triggerArgs = [];

    /// <summary>The buff's row, for an active trigger only.</summary>
    public Configs.Buff_DataItem? configsItem;

    /// <summary>They end with the trigger.</summary>
    protected readonly Subscriptions listeners = new();

    CallBack<List<object>?>? onTriggerCallBack, onUnTriggerCallBack;
    bool _SetTimerBoo;

    protected CharacterNetCore? Character => BattleHelper.GetNetWorkIdentityComp<CharacterNetCore>(ownerNetId);

    /// <summary>Reads the arguments, and subscribes.</summary>
    public virtual void OnCreate() { }

    /// <summary>Fires if what it waits for is so already.</summary>
    public virtual void OnFirstCheck() { }

    public virtual void OnDestory()
    {
        listeners.Clear();
        CancelRelease();
        // An event that is on its way still arrives.
        onTriggerCallBack = null;
        onUnTriggerCallBack = null;
    }

    public void SetTriggerCallBack(CallBack<List<object>?> cb) => onTriggerCallBack = cb;

    public void SetDeTriggerCallBack(CallBack<List<object>?> cb) => onUnTriggerCallBack = cb;

    protected void callOnTrigger(List<object>? args) => onTriggerCallBack?.Invoke(args);

    protected void callDeUnTrigger(List<object>? args) => onUnTriggerCallBack?.Invoke(args);

    /// <summary>Fires for a state that is on, and lets go for one that is off.</summary>
    protected void Follow(bool isOn)
    {
        if (isOn) callOnTrigger(null);
        else callDeUnTrigger(null);
    }

    /// <summary>Subscribes to the battle's manager, if there is one.</summary>
    protected void Watch(Action<BufferManager> subscribe, Action<BufferManager> unsubscribe)
    {
        if (BattleHelper.GetNetManager<BufferManager>() is { } manager) listeners.Add(() => subscribe(manager), () => unsubscribe(manager));
    }

    /// <summary>An active trigger lets go the row's Interval after its last firing.</summary>
    protected void ResetTime()
    {
        if (configsItem is { Interval: not 0 }) ReleaseAfter(configsItem.Interval);
    }

    /// <summary>Lets go later, in place of any earlier such plan.</summary>
    protected void ReleaseAfter(int milliseconds)
    {
        // The firing just now may have ended the buff.
        if (onUnTriggerCallBack == null) return;
        _SetTimerBoo = true;
        TimerManager.instance.Once(milliseconds, _SetTimeDeUnTrigger, coverBefore: true);
    }

    protected void CancelRelease()
    {
        if (_SetTimerBoo) TimerManager.instance.ClearTimer(_SetTimeDeUnTrigger);
        _SetTimerBoo = false;
    }

    void _SetTimeDeUnTrigger() => callDeUnTrigger(null);
}
