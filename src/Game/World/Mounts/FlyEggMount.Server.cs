using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

public sealed partial class FlyEggMount
{
    const float SearchStepMetres = 5, HighestFlight = 400, ArrivedMetres = 1;

    readonly Subscriptions serverListeners = new();
    Routine? heightSearch;
    MountInteraction? _interaction;

    public override void onServerInit()
    {
        base.onServerInit();
        if (Player is not { } rider) return;
        _interaction = rider.Get<MountInteraction>();
        Transform.SetPositionAndRotation(rider.Transform.Position, rider.Transform.Rotation);
        S_CurPos = Transform.Position;
        S_ChangeStatus(FlyEggStatus.TakeOff);
        _interaction?.RpcPlaySound(MountInteraction.TakeOffSound, rider.NetId);
    }

    public override void onServerAddListener()
    {
        base.onServerAddListener();
        serverListeners.Add(Events.SERVER_GETOFF_MOUNT, ActiveLand);
        serverListeners.Add(Events.PosionCircleChangeComplete, ChangeSafeArea);
        serverListeners.Add(Events.ON_PLAYER_DIE, OnPlayerDied);
    }

    public override void onServerRemoveListener()
    {
        base.onServerRemoveListener();
        serverListeners.Clear();
    }

    protected override void OnPlayerFallDown(uint playerId) => OnPlayerDied(playerId);

    void OnPlayerDied(uint dead)
    {
        if (dead == Player?.NetId) ServerGetOff();
    }

    void ServerFly()
    {
        if (_interaction == null) return;
        if (!_interaction.IsAlive())
        {
            ServerGetOff();
            return;
        }
        MoveOn();
        S_CurPos = Transform.Position;
        _interaction.SyncPosition(S_CurPos);
        // His client carries him, as long as he has one.
        if (_interaction.Core.SimulatedBy == null) _interaction.Transform.Position = tempPlayer.Position;
        if (isDetecting) return;

        var left = Vector3.Abs(Goal - Transform.Position);
        if (status == FlyEggStatus.TakeOff && left.Y == 0) S_ChangeStatus(FlyEggStatus.Move);
        else if (status == FlyEggStatus.Move && MathF.Max(left.X, left.Z) <= ArrivedMetres) S_ChangeStatus(FlyEggStatus.Land);
        else if (status == FlyEggStatus.Land && left.Y == 0) ServerGetOff();
    }

    void S_ChangeStatus(FlyEggStatus next)
    {
        StopRoutine(heightSearch);
        isDetecting = false;
        switch (next)
        {
            case FlyEggStatus.TakeOff:
                RefreshTarget();
                curMoveSpeed = new Vector3(0, takeOffSeed, 0);
                heightSearch = StartRoutine(SearchHeight());
                break;
            case FlyEggStatus.Move:
                RefreshTarget();
                isTakeoff = true;
                curMoveSpeed = moveSpeed;
                break;
            default:
                MeasureGround();
                curMoveSpeed = new Vector3(0, landSeed, 0);
                break;
        }
        status = next;
    }

    /// <summary>One ray a frame, each higher than the last, until the way is free.</summary>
    IEnumerator SearchHeight()
    {
        isDetecting = true;
        var origin = Transform.Position;
        var way = (targetPos - origin) with { Y = 0 };
        var lift = maxHeight;
        while (way != Vector3.Zero && Physics.Raycast(origin + Vector3.UnitY * lift, Maths.Normalize(way), way.Length(), LayerHelper.GetGoodsGroundLayerMask()))
        {
            lift += SearchStepMetres;
            yield return null;
        }
        flyHeight = MathF.Min(origin.Y + lift, HighestFlight);
        Log.log($"飞行高度：：：{flyHeight}----迭代高度：：：{lift}");
        isDetecting = false;
    }

    void MeasureGround()
    {
        // From the seat: an egg that has not left the ground would look through it.
        if (!Physics.Raycast(tempPlayer.Position, -Vector3.UnitY, out var ground, layers: LayerHelper.GetGoodsGroundLayerMask())) return;
        landHeight = ground.Point.Y;
        Log.log($"降落位置高度：：：：{landHeight}物体名称：：{ground.Collider.SceneObject.Name}");
    }

    void RefreshTarget()
    {
        if (BattleHelper.GetNetManager<PoisonCircle>()?.InnerCenter is { } centre && centre != Vector3.Zero) targetPos = centre;
    }

    void ActiveLand(uint playerId)
    {
        if (playerId == Player?.NetId) S_ChangeStatus(FlyEggStatus.Land);
    }

    void ChangeSafeArea(Vector3 target)
    {
        if (status == FlyEggStatus.Land || target == targetPos) return;
        targetPos = target;
        Log.log("检测到毒圈位置改变：", target);
        S_ChangeStatus(FlyEggStatus.TakeOff);
    }

    void ServerGetOff()
    {
        var rider = _interaction;
        _interaction = null;
        NetworkServer.Destroy(SceneObject);
        if (rider.IsAlive()) rider.ServerGetOff();
    }
}
