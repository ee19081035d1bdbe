using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.Social;

namespace Tavrin.Home;

/// <summary>One hint: it waits, shows once, and ends when it is followed or its time is up.</summary>
public sealed class GuidanceCase
{
    readonly int textKey, touchTextKey;

    public GuidanceCase(int guideId)
    {
        if (!Configs.Guidance.TryGetValue(guideId, out var row))
        {
            Log.logError("Guidance数据表中无此Id", guideId);
            return;
        }
        Id = row.Id;
        (textKey, touchTextKey) = (row.TextKey, row.TouchTextKey);
        ShowTime = row.Time;
        GuiderType = GuidanceUtils.GetCaseGuiderType(row);
        isCompleted = GuidanceUtils.IsOnceAppearType(GuideType) && DeviceStore.Has(GuideType.ToString());
    }

    public int Id { get; }
    /// <summary>Its row of the table Language. Who uses his fingers is told of no keys.</summary>
    public int DesId => touchTextKey != 0 && GameSettings.Instance.SwitchSetting.HasTouchControls ? touchTextKey : textKey;
    /// <summary>In seconds.</summary>
    public int ShowTime { get; }
    public GuideType GuideType => (GuideType)Id;
    public GuiderType GuiderType { get; }
    public bool isActive { get; private set; }
    public bool isCompleted { get; private set; }
    /// <summary>The thing of the world that it points at, or 0.</summary>
    public uint CaseNetId { get; private set; }

    public void OnEnter(uint netId)
    {
        CaseNetId = netId;
        OnEnter();
    }

    public void OnEnter()
    {
        isActive = true;
        EventCenter.fire(Events.MSG_GUIDE_START_INDEX_RESULT, GuideType, true);
        DotHelper.Event(eDotEvent.guidance, "GuideType", GuideType.ToString());
        TimerManager.instance.Once(ShowTime * 1000, GuidanceUtils.IsTimerWaitType(GuideType) ? OnSuccess : OnFail, coverBefore: true);
    }

    public void OnSuccess()
    {
        if (GuidanceUtils.IsOnceAppearType(GuideType)) Remember();
        OnExit();
        EventCenter.fire(Events.MSG_GUIDE_COMPLETE_RESULT, GuideType, true);
    }

    /// <summary>No later battle gives it again.</summary>
    public void Remember()
    {
        if (!DeviceStore.Has(GuideType.ToString())) Cache.SetInt(GuideType.ToString(), 1);
    }

    /// <summary>He does it untold, so he needs no telling.</summary>
    public void Spare()
    {
        if (isCompleted) return;
        isCompleted = true;
        Remember();
    }

    public void OnFail()
    {
        OnExit();
        EventCenter.fire(Events.MSG_GUIDE_COMPLETE_RESULT, GuideType, false);
    }

    public void OnExit()
    {
        isCompleted = true;
        if (!isActive) return;
        isActive = false;
        TimerManager.instance.ClearTimer(OnSuccess);
        TimerManager.instance.ClearTimer(OnFail);
    }

    public NetworkIdentity? GetNetworkIdentity() => BattleHelper.GetNetWorkIdentity(CaseNetId);

    public Vector3 GetItemWorldPos() => GetNetworkIdentity()?.Transform.Position ?? Vector3.Zero;
}
