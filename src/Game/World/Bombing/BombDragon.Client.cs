/*
 * Turns the dragon's synced state into a model, hit boxes and map events. The hooks follow that
 * state: bombingPoint places the dragon and announces the area, isReadyBomb shows or hides it, and
 * the end of isBombing clears the map. Remote calls add what happens only once, such as an attack
 * or an explosion. Model and map may come later than the state, so OnDragonLoaded and InitMap
 * apply it again.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Render;
using Tavrin.View;

namespace Tavrin.World;

// What players see and hear of it, and what the map is told.
public sealed partial class BombDragon
{
    const float BombSightMetres = 600;
    const int BombSound = 23;

    PooledModel? _obj;

    /// <summary>Client: null until its model has loaded.</summary>
    public DragonDisplay? dragonDisplay { get; private set; }

    public override void onClientDreeUp()
    {
        _obj = new PooledModel(Transform, OnDragonLoaded) { Url = BATTLE_RES_NAME.RES_BOMBDRAGON };
        _obj.Show();
    }

    public override void onClientAddListener() => EventCenter.register(Events.Init_Map, InitMap);

    public override void onClientRemoveListener() => EventCenter.unRegister(Events.Init_Map, InitMap);

    public override void onClientStart()
    {
        // Elsewhere runCount stays -1, and GetBombingCenterPoint then takes its first draw without
        // sparing a beginner.
        if (IsServer && CharacterDataManager.instance is { } player) runCount = player.CompletedRoundCount;
        InitMap();
    }

    public override void onClientClear()
    {
        // Dropped before the model goes back to its pool, so that a late hook or call finds null
        // and leaves the model alone.
        dragonDisplay = null;
        _obj?.Return();
    }

    /// <summary>
    /// Read here because _bombingAreConfig is set only by Initialized, on the server.
    /// </summary>
    static BombingAreaConfig GetBombConfig() => BombingAreaManager.AnalysisConfig();

    /// <summary>A map that is made while an area is out has missed its announcement.</summary>
    void InitMap()
    {
        if (isReadyBomb) AnnounceArea(bombingPoint);
        else EventCenter.fire(Events.HideBombingArea);
    }

    static void AnnounceArea(Vector3 centre)
    {
        var config = GetBombConfig();
        EventCenter.fire(Events.UpdateBombingArea, centre.XZ(), config.BombedRadius, config.LifeTime, config.BombedTime);
    }

    void OnDragonLoaded(SceneObject model)
    {
        dragonDisplay = model.Get<DragonDisplay>();
        // The hook may have run while dragonDisplay was still null, so it is repeated with the
        // present value.
        OnReadyBomb(old: false, isReadyBomb);
    }

    void OnReadyBomb(bool old, bool now)
    {
        // The aim of a client must meet it too, or his bullets fly past its side.
        if (!IsServer) HitBoxes.Active = now;
        if (now) dragonDisplay?.Show();
        else dragonDisplay?.Hide();
    }

    void OnBombPointChange(Vector3 old, Vector3 now)
    {
        Transform.Position = now;
        AnnounceArea(now);
    }

    void IsBombChange(bool old, bool now)
    {
        // The start needs nothing here, since OnRpcStartBomb tells the map of it.
        if (now) return;
        EventCenter.fire(Events.HideBombingArea);
        dragonDisplay?.Hide();
    }

    [ClientCall]
    void OnRpcStartBomb() => EventCenter.fire(Events.StartBombing);

    [ClientCall]
    void OnRpcAttackEffect() => dragonDisplay?.Attack();

    [ClientCall]
    void OnRpcDead()
    {
        // The model is not hidden yet: that waits until StopBomb clears isReadyBomb, which
        // OnDamagedHandler puts off by LeaveSeconds.
        dragonDisplay?.Dead();
        EventCenter.fire(Events.HideBombingArea);
    }

    [ClientCall]
    void OnRpcBombEffect(Vector3 point)
    {
        if (NetworkClient.LocalPlayer is { } player && Vector3.Distance(player.Transform.Position, point) < BombSightMetres)
            BattleResManager.PlayEffectBombVFX(BATTLE_EFFECT.BOMB_VFX_DARGON, point);
        AudioMgr.instance?.PlayAudioByVesk(BombSound, point);
    }

    /// <summary>
    /// Called for the shooter alone after his bullet; health may be below 0 after the last one.
    /// </summary>
    [TargetCall]
    void OnTargetDragonHealthChange(int health, int maxHealth) => EventCenter.fire(Events.HUD_DRAGON_HEALTH_UPDATE, health, maxHealth);
}
