using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Render;

namespace Tavrin.World;

/// <summary>Fits light, sea, fog and ground to the local player.</summary>
public sealed partial class MapManager
{
    const int StateCheckMilliseconds = 500;
    const float SeaOpacityFromAir = 1;
    const float SeaOpacityOnFoot = 0.705f;

    readonly Subscriptions clientListeners = new();
    bool isCheckingState;

    /// <summary>Switches all shown renderers on and below an object.</summary>
    public static void SetRenderer(SceneObject obj, bool show)
    {
        foreach (var renderer in obj.GetAllInChildren<Renderer>()) renderer.Enabled = show;
    }

    public static void ChangeWaterOpacity(float opacity)
    {
        if (Scenes.FindObject("sea")?.GetInChildren<MeshRenderer>() is not { SharedMaterial: not null } sea) return;
        sea.Material.Color = sea.Material.Color.WithAlpha(opacity);
    }

    public override void onClientAddListener()
    {
        clientListeners.Add(Events.LOCAL_CLIENT_CREATE_PLAYER_OVER, OnLocalPlayerCreated);
        clientListeners.Add(Events.CLIENT_QUALITY_CHANGE, onQualityChange);
        clientListeners.Add(Events.LOCAL_CLIENT_BORADING, localClientBorading);
        clientListeners.Add(Events.SYNC_LOCAL_PARADROP_TO_GROUND, localClientParadropToGround);
        clientListeners.Add(Events.ON_BATTLE_LOADING_OVER, OnBattleLoadingOver);
    }

    public override void onClientRemoveListener() => clientListeners.Clear();

    public override void onClientStart() => onQualityChange();

    public override void onClientClear()
    {
        StopStateCheck();
        // Whoever leaves from the deck or the air takes nothing of it to the next map.
        if (SurvivalModeLODManager.currentState == LodState.Parachute) SurvivalModeLODManager.ChangeLodStateArg(LodState.OnGround);
    }

    void localClientBorading() => ChangeWaterOpacity(SeaOpacityFromAir);

    void localClientParadropToGround() => ChangeWaterOpacity(SeaOpacityOnFoot);

    void OnBattleLoadingOver() => BillboardBounds.Widen(Scenes.Active);

    void onQualityChange()
    {
        if (MatchRules.IsSurvival && Scenes.FindObject("zhuguang")?.Get<Light>() is { } sun)
            sun.Shadows = TavrinQualitySettings.ShadowQuality != 0 ? EShadows.Soft : EShadows.Off;
    }

    void OnLocalPlayerCreated(uint netId, CharacterNetCore character)
    {
        isCheckingState = true;
        TimerManager.instance.Loop(StateCheckMilliseconds, CheckLocalState, coverBefore: true);
    }

    void CheckLocalState()
    {
        if (CharacterManager.GetLocalCharacterSoul() != null) ApplyState(EStateType.Alive);
        else if (CharacterManager.GetLocalCharacter() is { IsLocalPlayer: true } character) ApplyState(character.StateComp.CurStateType);
        else return;
        StopStateCheck();
    }

    void StopStateCheck()
    {
        if (isCheckingState) TimerManager.instance.ClearTimer(CheckLocalState);
        isCheckingState = false;
    }

    static void ApplyState(EStateType state)
    {
        if (!MatchRules.IsSurvival || NetworkClient.LocalPlayer == null) return;
        SurvivalModeLODManager.PlayerStateChange((int)state);
        SurvivalFogManager.PlayerStateChange((int)state);
        SetTerrainState(state);
    }

    static void SetTerrainState(EStateType state)
    {
        if (CharacterManager.GetLocalCharacter() == null) return;
        TerrainManager.ChangeState(isHigh: state is not (EStateType.None or EStateType.Ready or EStateType.ParachutingState));
    }
}
