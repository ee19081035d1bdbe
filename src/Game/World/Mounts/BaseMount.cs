using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>What carries a player through the air. Its speeds are metres a second, from its row of <c>MountConfig</c>.</summary>
public abstract partial class BaseMount : NetWorkBehaviourBase
{
    public bool canDrive = true;

    /// <summary>This, <see cref="direction"/> and <see cref="brakeSpeed"/> are for a mount that its rider steers. The egg leaves them zero.</summary>
    [Synced] public partial Vector3 syncPos { get; set; }

    /// <summary>Server: its row. Set it and the rider before the spawn.</summary>
    public int Id { get; set; }

    /// <summary>The rider. Null on a client that he is too far from.</summary>
    [Synced] public partial NetworkIdentity? Player { get; set; }

    [Synced] public partial Vector3 direction { get; set; }

    /// <summary>Up or down in y, ahead in z.</summary>
    [Synced] public partial Vector3 curMoveSpeed { get; set; }

    /// <summary>How high it climbs above its start, unless something is in the way.</summary>
    [Synced] public partial float maxHeight { get; set; }

    [Synced] public partial Vector3 moveSpeed { get; set; }

    [Synced] public partial float takeOffSeed { get; set; } = 10;

    [Synced] public partial float landSeed { get; set; } = 25;

    [Synced] public partial float fireSpeed { get; set; } = 50;

    [Synced] public partial Vector3 brakeSpeed { get; set; }

    public override void onServerInit()
    {
        if (!Configs.MountConfig.TryGetValue(Id, out var row)) return;
        maxHeight = row.MaxHeight;
        moveSpeed = new Vector3(0, 0, row.MoveSpeed);
        takeOffSeed = row.UpSeed;
        landSeed = row.LandSeed;
        fireSpeed = row.FireSpeed;
    }

    public override void onServerAddListener() => EventCenter.register(Events.ON_PLAYER_FALL_DOWN, OnPlayerFallDown);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.ON_PLAYER_FALL_DOWN, OnPlayerFallDown);

    public virtual void CmdGetOn() { }

    public virtual void CmdTakeOff() { }

    public virtual void CmdGetOff() { }

    public virtual void CmdLand() { }

    protected virtual void OnPlayerFallDown(uint playerId) { }
}
