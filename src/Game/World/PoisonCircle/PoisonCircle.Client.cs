using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Network;
using Tavrin.Render;
using Tavrin.View;

namespace Tavrin.World;

// What a client shows of the circle: the map, the wall, the dark and the sound. All of it follows the synchronised fields.
public sealed partial class PoisonCircle
{
    const int SoundMilliseconds = 2000;

    readonly Subscriptions clientListeners = new();
    readonly MapUpdateSafeModel mapUpdateSafeModel = new();
    Routine? insideTest;
    SceneObject? wall;
    bool _inSafe = true;
    /// <summary>The poison's sound; 0 while there is none.</summary>
    int m_PoisonAudioGuid;
    /// <summary>His team has won, and the island is his.</summary>
    bool hasLifted;

    /// <summary>Client: whether it is to be seen and heard.</summary>
    public bool IsShown => poisoning && !hasLifted;

    public override void onClientDreeUp()
    {
        _inSafe = true;
        hasLifted = false;
        ShowPoisonEffect(true);
    }

    public override void onClientAddListener()
    {
        clientListeners.Add(Events.Init_Map, InitMap);
        clientListeners.Add(Events.CLIENT_VICTORY, () => hasLifted = true);
    }

    public override void onClientRemoveListener() => clientListeners.Clear();

    public override void onClientStart()
    {
        if (!IsServer) PlaceCircles();
        InitMap();
        if (poisoning) OnUpdateLevel(0, UpdateLevel);
    }

    public override void onClientClear()
    {
        StopRoutine(insideTest);
        ShowPoisonEffect(false);
        StopPoisonSound();
    }

    /// <summary>Client: puts the wall and the dark beyond it on the current circle, if it poisons; or takes them away.</summary>
    public void ShowPoisonEffect(bool active)
    {
        var isShown = active && IsShown;
        var lighting = TavrinLightingSettings.instance;
        lighting.EnableLighting = isShown;
        lighting.LightAreaCenter = OuterCenter;
        lighting.LightAreaRaidus = mRadius_outer;
        if (isShown) ShowWall();
        else HideWall();
    }

    /// <summary>Client: tells the map where both circles are.</summary>
    public void InitMap()
    {
        EventCenter.fire(Events.MAP_UPDATE_CIRCLE, SafeArea.SceneObject.Name, OnGround(mPoint_inner), new Vector3(2 * mRadius_inner));
        EventCenter.fire(Events.MAP_UPDATE_CIRCLE, PoisonArea.SceneObject.Name, OnGround(mPoint_outer), new Vector3(2 * mRadius_outer));
        // A map that is made in the middle of a level has missed its beginning.
        if (poisoning && UpdateLevel > 0) UpdateBattleMap();
    }

    [ClientCall]
    void OnRpcUpdateCircle(string? name, Vector3 position, Vector3 scale) => EventCenter.fire(Events.MAP_UPDATE_CIRCLE, name ?? "", position, scale);

    [ClientCall]
    void OnRpc_OnPoisonCircleChanged() => ShowPoisonEffect(true);

    void OnUpdateSafeTime(int old, int now) => EventCenter.fire(Events.UPDATE_REMAIN_SAFE_TIME, now);

    void OnUpdatePoisonMoveTime(float old, float now)
    {
        EventCenter.fire(Events.UPDATE_POISON_MOVE_TIME, now);
        if (now > 0) EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Shrink);
    }

    void OnPoisoning(bool old, bool now) => ShowPoisonEffect(true);

    void OnStartBattle(bool old, bool now)
    {
        if (!now) return;
        EventCenter.fire(Events.MAP_INIT_PLAYER_INMAP);
        StopRoutine(insideTest);
        insideTest = StartRoutine(CheckInPoison());
    }

    void OnUpdateLevel(int old, int now)
    {
        if (now <= 0) return;
        UpdateBattleMap();
    }

    void UpdateBattleMap()
    {
        mapUpdateSafeModel.innerPos = new Vector3(mPoint_inner, 0);
        mapUpdateSafeModel.outerPos = new Vector3(mPoint_outer, 0);
        mapUpdateSafeModel.safeTime = mPoisonSafeTime;
        // Until this level shrinks, the remaining time is what the last one left.
        var isShrinking = mPoisonSafeTime <= 0 && (remainCircleMoveTime > 0 || mRadius_outer <= mRadius_inner);
        mapUpdateSafeModel.circleMoveTime = isShrinking ? MathF.Max(0, remainCircleMoveTime) : mCircleMoveTotalTime;
        mapUpdateSafeModel.circleMoveTotalTime = mCircleMoveTotalTime;
        mapUpdateSafeModel.innerRadius = mRadius_inner;
        mapUpdateSafeModel.outerRadius = mRadius_outer;
        EventCenter.fire(Events.MAP_UPDATE_SAFE_TIME, mapUpdateSafeModel);
    }

    IEnumerator CheckInPoison()
    {
        while (true)
        {
            yield return null;
            if (!poisoning) continue;
            if (!IsServer) PlaceCircles();
            // The server's call comes before the fields of its frame, and so misses the last step.
            ShowPoisonEffect(true);
            if (CharacterManager.GetLocalCharacter() is not { } player || (!IsShown || CalcInSafe(player.Transform.Position)) == _inSafe) continue;
            _inSafe = !_inSafe;
            OnInSafeChange(player);
        }
    }

    void OnInSafeChange(CharacterNetCore player)
    {
        if (_inSafe)
        {
            StopPoisonSound();
        }
        else if (m_PoisonAudioGuid == 0)
        {
            PlayPoisonSound();
            TimerManager.instance.Loop(SoundMilliseconds, PlayPoisonSound, coverBefore: true);
        }
        EventCenter.targetFire(player, Events.ON_POISON_STATE_CHANGED, !_inSafe);
    }

    void PlayPoisonSound() => m_PoisonAudioGuid = AudioMgr.instance?.PlayAudio(AudioConst.RingOfPoison) ?? 0;

    void StopPoisonSound()
    {
        TimerManager.instance.ClearTimer(PlayPoisonSound);
        if (m_PoisonAudioGuid != 0) AudioMgr.instance?.StopAudio(m_PoisonAudioGuid);
        m_PoisonAudioGuid = 0;
    }

    void ShowWall()
    {
        wall ??= ClientModelDisplay.Load(BATTLE_RES_NAME.RES_FX_POISON, poisonTransParent);
        if (wall != null) Place(wall.Transform, mPoint_outer, mRadius_outer);
    }

    void HideWall()
    {
        if (wall.IsAlive()) PoolHelper.RecylePrefabToPool(BATTLE_RES_NAME.RES_FX_POISON, wall);
        wall = null;
    }
}
