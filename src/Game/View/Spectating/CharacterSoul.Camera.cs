/*
 * Keeps the spectator's camera rig hung on the character whose id is curWatchNetId. A change of
 * that id reaches onCurWatchNetIdChange, which restores the former character, opens the waiting
 * view with its timer and calls setupWatchCamera. If the character is not on this client yet, the
 * rig is detached and OnPlayerCreated runs the setup again later; if only its models are missing,
 * OnModelsLoaded finishes the attachment. The wait ends in OnChangeSucceeded or, after 8000 ms, in
 * OnChangeTimedOut.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.View;

// On the spectator's client: the rig that hangs on the watched player, and the wait for him to appear.
public sealed partial class CharacterSoul
{
    const int ChangeWaitMilliseconds = 8000;
    const int ChangeTimedOutText = 284;

    /// <summary>The watch rig. It outlives whoever it hangs on.</summary>
    public SceneObject? watchCameraObj { get; private set; }

    public CharaController? playerController { get; private set; }

    /// <summary>Null while he is not on this client.</summary>
    CharacterNetCore? Watched => CharacterManager.GetCharacterClient(curWatchNetId);

    /// <summary>Takes the place of the dead player's own rig.</summary>
    void initWatchCamera()
    {
        if (watchCameraObj.IsAlive()) return;
        Log.log("初始化观战相机");
        var formerRig = Scenes.FindByTag(ETag.FPSController);
        // Read before the former rig is destroyed. Without such a rig the new one starts where the
        // soul itself stands.
        var start = (formerRig?.Transform ?? Transform).Position;
        formerRig?.Destroy();
        watchCameraObj = ResHelper.LoadGameObject(BATTLE_RES_PATH.PLAYER_CONTROLLER);
        if (watchCameraObj == null) return;
        playerController = watchCameraObj.Get<CharaController>();
        playerController?.Init(isWatch: true);
        watchCameraObj.Transform.Position = start;
        if (AudioMgr.instance.IsAlive()) AudioMgr.instance.RefreshListener(watchCameraObj.Transform);
    }

    void setupWatchCamera()
    {
        if (!watchCameraObj.IsAlive())
        {
            Log.logError("相机为空，进行初始化");
            initWatchCamera();
        }
        if (!playerController.IsAlive()) return;
        // The wait stays open on this path, so its timer still runs until OnPlayerCreated brings
        // the setup back here.
        if (Watched is not { Actor: var actor })
        {
            Log.log("观战目标未同步过来, 等待onClientPlayerLoadOver触发");
            playerController.CameraDetach();
            return;
        }
        // The timer stops as soon as the character exists, even if its models are still loading:
        // the timeout covers only the wait for the character.
        OnChangeSucceeded();
        actor.OnAttach(playerController.Transform);
        actor.Core.EffectComp.ShowScreenEffects();
        EventCenter.fire(Events.CLIENT_ON_WATCHED_PLAYER_CREATE, curWatchNetId);
        doFuncOnChangeWatchFirst(actor);
        actor.SetVisble();
        if (playerController is { m_CamControl: { } camera, curAttachedActor: { } attached }) camera.cameraSmoothSwitch = !attached.IsOnMount;
        actor.SetAimIKState(false);
    }

    void doFuncOnChangeWatchFirst(CharacterActor actor)
    {
        // Called from the setup and again from OnModelsLoaded. Whichever comes after loading is
        // complete does the attaching; the earlier call falls through here.
        if (!actor.ClientHasLoadOver) return;
        playerController?.AttachToTargetActorForWatch(actor);
        playerController?.ChangeAimStateForWatch(isAimState);
    }

    void onCurWatchNetIdChange(uint old, uint now)
    {
        if (!IsWatchingHere) return;
        Log.log("当观战对象发生变化", old, now);
        playerController?.StopWatching();
        // The former player may have left this client already, and then there is nothing to
        // restore.
        if (CharacterManager.GetCharacterClient(old)?.Actor is { } former)
        {
            former.SetRenderable(true);
            former.SetRenderAlpha(1);
            former.SetAimIKState(true);
        }
        // An id of 0 means nobody, so there is no arrival to wait for and no timeout to offer.
        if (now != 0) BeginChangeWait();
        BattleScreenEffectHelper.RecyleAllEffect();
        setupWatchCamera();
    }

    void OnModelsLoaded(uint netId)
    {
        if (netId == curWatchNetId && Watched is { } watched) doFuncOnChangeWatchFirst(watched.Actor);
    }

    void OnPlayerCreated(uint netId, CharacterNetCore character)
    {
        if (netId == curWatchNetId && watchCameraObj.IsAlive()) setupWatchCamera();
    }

    void OnPlayerDestroyed(uint netId)
    {
        if (netId == curWatchNetId && playerController.IsAlive()) playerController.CameraDetach();
    }

    void BeginChangeWait()
    {
        Log.log("开始切换观战");
        LuaHelper.ShowWaitingView(autoHide: true, "");
        TimerManager.instance.Once(ChangeWaitMilliseconds, OnChangeTimedOut, coverBefore: true);
        EventCenter.fire(Events.CLIENT_BEGIN_CHANGE_WATCH);
    }

    void OnChangeSucceeded()
    {
        Log.log("切换观战成功");
        ClearChangeWait();
        EventCenter.fire(Events.CLIENT_CHANGE_WATCH_SUCCESS);
    }

    void OnChangeTimedOut()
    {
        Log.log("切换观战超时");
        LuaHelper.HideWaitingView();
        LuaHelper.ShowMessageView(LanguageUtil.GetDescTextByKey(ChangeTimedOutText), RequestQuitWatchBattle, static () => { });
    }

    void ClearChangeWait()
    {
        LuaHelper.HideWaitingView();
        // The timer is found by its callback, so this must name the same method that
        // BeginChangeWait passed.
        TimerManager.instance.ClearTimer(OnChangeTimedOut);
    }
}
