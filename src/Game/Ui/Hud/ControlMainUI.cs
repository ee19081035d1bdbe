using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The root of the battle HUD. It builds the panels in a fixed order, ticks them and tells them of the local player's life.</summary>
public sealed class ControlMainUI : Component
{
    readonly List<CtrlUI_Base> comps = [];
    readonly Dictionary<Type, CtrlUI_Base> compDict = [];
    readonly Subscriptions listeners = new();

    /// <summary>The panel of exactly this class; null when there is none.</summary>
    public T? GetComp<T>() where T : CtrlUI_Base => compDict.GetValueOrDefault(typeof(T)) as T;

    protected override void OnCreated()
    {
        CustomSettingData.Instance.LoadCurSolution();
        comps.AddRange(CreatePanels());
        foreach (var panel in comps)
        {
            compDict[panel.GetType()] = panel;
            panel.SetData(SceneObject, this);
            panel.onCreate();
            panel.onAddListener();
            panel.onStart();
        }
        listeners.Add(Events.CLIENT_ON_START_GAME, OnStartGame);
        listeners.Add(Events.CLIENT_ON_LOCAL_PLAYER_DIED, OnDied);
        listeners.Add(Events.CLIENT_ON_LOCAL_PLAYER_REBORN, OnReborn);
        listeners.Add(Events.CLIENT_VICTORY, Dialog.CloseAll);
        listeners.Add(Events.CLIENT_ON_WATCHED_REPLACE_LOCAL, OnWatchedChanged);
        listeners.Add(Events.CLIENT_ON_LOCAL_PLAYER_STATE_CHANGE, OnStateChanged);
        listeners.Add(Events.MSG_ACTION_CHANGE_POSE, OnPoseChanged);
        listeners.Add(() => ScreenResizeHelper.AddCallback(OnScreenResized), () => ScreenResizeHelper.RemoveCallback(OnScreenResized));
        listeners.Add(() => Canvas.BeforeDrawing.Add(OnBeforeDrawing), () => Canvas.BeforeDrawing.Remove(OnBeforeDrawing));
        EventCenter.fire(Events.Custom_Setting);
    }

    protected override void OnFrame()
    {
        foreach (var panel in comps) panel.onUpdate();
    }

    void OnBeforeDrawing()
    {
        foreach (var panel in comps) panel.onLateUpdate();
    }

    protected override void OnDestroyed()
    {
        listeners.Clear();
        foreach (var panel in comps)
        {
            panel.onRemoveListener();
            panel.onDestory();
        }
    }

    static CtrlUI_Base[] CreatePanels() =>
    [
        new CtrlUI_CommonBtns(),
        new CtrlUI_BagInfo(),
        new CtrlUI_DebugInfo(),
        new CtrlUI_BattleInfo(),
        new CtrlUI_TalkSubView(),
        new CtrlUI_KillInfo(),
        new CtrlUI_ItemBoxInfo(),
        new CtrlUI_NearItemInfo(),
        new CtrlUI_FreeSee(),
        new CtrlUI_PlayerControl(),
        new CtrlUI_MirrorInfo(),
        new CtrlUI_TimeBox(),
        new CtrlUI_QuickItemBox(),
        new CtrlUI_ParachuteInfo(),
        new CtrlUI_EquipInfo(),
        new CtrlUI_BarInfo(),
        new CtrlUI_WeaponInfo(),
        new CtrlUI_BufferInfo(),
        new CtrlUI_RescuInfo(),
        new CtrlUI_EnerySwordInfo(),
        new CtrlUI_CablewayInfo(),
        new CtrlUI_BattleTalkSubView(),
        new CtrlUI_QuickMarkInfo(),
        new CtrlUI_SkillSys(),
        new CtrlUI_DragonHealthBar(),
        new CtrlUI_AgainstBattleInfo(),
        new CtrlUI_ContinuousKill(),
    ];

    void OnStartGame(bool isWatchBattle)
    {
        if (isWatchBattle) return;
        foreach (var panel in comps) panel.onLocalPlayerCreated();
    }

    void OnDied()
    {
        foreach (var panel in comps) panel.onLocalPlayerDied();
    }

    void OnReborn()
    {
        foreach (var panel in comps) panel.onLocalPlayerReborn();
    }

    void OnWatchedChanged(uint netId)
    {
        foreach (var panel in comps) panel.onWatchdPlayerChanged(netId);
    }

    void OnStateChanged(EStateType type, ESubStateType subType)
    {
        foreach (var panel in comps) panel.onLocalPlayerStateChange(type, subType);
    }

    void OnPoseChanged(eActorState state)
    {
        Log.log("客户端状态发生改变", state);
        foreach (var panel in comps) panel.onLocalPlayerClientStateChange(state);
    }

    /// <summary>Layouts are pixels. They are placed a frame later, when the canvas and the UI's camera have the new size.</summary>
    void OnScreenResized()
    {
        CustomSettingData.Instance.FitScreen();
        if (IsRunning) StartRoutine(PlaceNextFrame());

        static IEnumerator PlaceNextFrame()
        {
            yield return Wait.EndOfFrame;
            EventCenter.fire(Events.Custom_Setting);
        }
    }
}
