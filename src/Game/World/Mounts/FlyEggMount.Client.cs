using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Render;

namespace Tavrin.World;

public sealed partial class FlyEggMount
{
    const string ModelPath = "Assets/GameAssets/Env/BattleScene/FlyEgg/FlyEggModel.prefab";
    const float MostDriftMetres = 5;
    const float QuickestTurnSeconds = 1;

    readonly PooledEffect model = new(ModelPath);
    /// <summary>The rider, while this client sees him.</summary>
    NetworkIdentity? seated;

    public override void onClientStart()
    {
        model.LoadAt(Transform);
        LookAtTarget();
    }

    public override void onClientClear()
    {
        model.Remove();
        if (seated.IsAlive()) Seat(seated, isOn: false);
        seated = null;
    }

    void ClientFly()
    {
        if (!IsServer)
        {
            var drift = Vector3.Abs(tempPlayer.Position - S_CurPos);
            if (MathF.Max(drift.X, MathF.Max(drift.Y, drift.Z)) > MostDriftMetres) Transform.Position = S_CurPos;
            MoveOn();
        }
        CarryRider();
    }

    /// <summary>Also as it sets off: the circle may have moved during the climb.</summary>
    void C_ChangeStatus(FlyEggStatus old, FlyEggStatus now)
    {
        if (now != FlyEggStatus.Land) LookAtTarget();
    }

    /// <summary>The turn takes as long as the climb.</summary>
    void LookAtTarget()
    {
        var way = (targetPos - Transform.Position) with { Y = 0 };
        if (way == Vector3.Zero) return;
        var climbSeconds = (flyHeight - Transform.Position.Y) / takeOffSeed;
        Tweens.Kill(Transform);
        Tweens.LocalRotate(Transform, Maths.ToEuler(Maths.LookRotation(way)), MathF.Max(climbSeconds, QuickestTurnSeconds));
    }

    void CarryRider()
    {
        // Every client has the egg, but only those nearby have its rider.
        var rider = Player.IsAlive() ? Player : null;
        model.Shown?.Active = rider != null;
        if (rider != null && rider != seated) Seat(rider, isOn: true);
        seated = rider;
        // He turns as he likes.
        if (rider is { IsLocalPlayer: true } || !IsServer) rider?.Transform.Position = tempPlayer.Position;
    }

    void Seat(NetworkIdentity rider, bool isOn)
    {
        rider.Get<MountInteraction>()?.HearFlight(isOn);
        if (rider.IsLocalPlayer)
        {
            TerrainManager.ChangeState(isHigh: !isOn);
            rider.Get<CharacterActor>()?.playerController?.m_CamControl?.cameraSmoothSwitch = !isOn;
        }
        // Where the network says that he is comes later than the egg, and would drag him off it.
        else if (!IsServer) rider.Get<NetworkTransform>()?.KeepsOwnPlace = isOn;
    }
}
