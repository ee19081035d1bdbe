using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Home;

/// <summary>Leads a new player through his first battles, one hint at a time. What is asked for meanwhile waits for its turn, as long as he can follow it.</summary>
public sealed partial class GuidanceManager(CharacterActor target)
{
    readonly Subscriptions listeners = new();
    readonly GuideView m_GuideView = new();
    readonly Dictionary<GuideType, GuidanceCase> m_GuidanceDic = [];
    GuidanceResMgr? m_GuidanceResMgr;

    /// <summary>The hint that is on the screen.</summary>
    public GuidanceCase? Current => m_GuideView.m_Data is { isActive: true } hint ? hint : null;

    bool currentViewShow => Current != null;

    WeaponController? ActiveWeapon => target.m_WeaponsManger?.GetActiveWeapon();

    public void Init() => InitGuideSystem();

    public void Dispose()
    {
        listeners.Clear();
        wishes.Clear();
        foreach (var (type, hint) in m_GuidanceDic)
        {
            hint.OnExit();
            RemoveOneListener(type);
            StopMarker(type);
        }
        m_GuidanceDic.Clear();
        m_GuideView.Dispose();
        m_GuidanceResMgr?.Dispose();
    }

    public bool CanTrigger(GuiderType type) => target.IsAlive() && (type & target.m_GuiderType) != 0;

    public void OnGuideStartHandler(GuideType type) => OnGuideStartHandler(type, netId: 0);

    public void OnGuideStartHandler(GuideType type, uint netId)
    {
        if (!m_GuidanceDic.TryGetValue(type, out var hint) || hint.isCompleted || !CanTrigger(hint.GuiderType)) return;
        wishes[type] = netId;
        ShowMostImportant();
        if (GuidanceUtils.IsForTheMoment(type)) wishes.Remove(type);
    }

    /// <summary>What the player does before he is told to counts for nothing.</summary>
    public void OnCompletedBase(GuideType type)
    {
        if (Current is { } hint && hint.GuideType == type) hint.OnSuccess();
    }

    /// <summary>What it tells him is no use any more.</summary>
    public void Withdraw(GuideType type)
    {
        wishes.Remove(type);
        if (Current?.GuideType == type) Current.OnFail();
    }

    public void InitGuideSystem()
    {
        m_GuidanceResMgr = new(target);
        foreach (var id in Configs.Guidance.Keys)
        {
            m_GuidanceDic[(GuideType)id] = new(id);
            AddOneListener((GuideType)id);
        }
        listeners.Add(Events.MSG_GUIDE_START_INDEX, OnGuideStartHandler);
        listeners.Add(Events.MSG_GUIDE_START_INDEX_WITHID, OnGuideStartHandler);
        listeners.Add(Events.MSG_GUIDE_COMPLETE_RESULT, OnGuideCaseEndHandler);
        listeners.Add(Events.MSG_GUIDE_3D_VFX_SHOW, OnGuideVFXHandler);
        listeners.Add(() => TimerManager.instance.FrameLoop(LookFrames, Look, coverBefore: true), () => TimerManager.instance.ClearTimer(Look));
        // In Team battle he begins with a gun in his hand.
        if (ActiveWeapon is { } weapon) AskForWeapon(weapon);
    }

    /// <summary>He has a weapon in his hand.</summary>
    public void AskForWeapon(WeaponController weapon)
    {
        if (GuidanceUtils.GetWeaponGuideType(weapon.ConfigId) is { } hint) OnGuideStartHandler(hint);
    }

    public void OnGuideCaseEndHandler(GuideType type, bool success)
    {
        StopMarker(type);
        m_GuideView.End();
    }
}
