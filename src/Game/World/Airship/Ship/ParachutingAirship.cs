using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>The ship that carries the players over the map. Only a client whose player is on board sees its model.</summary>
public sealed partial class ParachutingAirship : NetWorkBehaviourBase
{
    const float ApartMetres = 1.2f;

    readonly HashSet<CharacterNetCore> passengers = [];

    public void PassengersBoarding()
    {
        foreach (var player in CharacterManager.Humans()) Boarding(player);
    }

    public void Boarding(CharacterNetCore core)
    {
        if (!core.IsAlive() || !passengers.Add(core)) return;
        core.StateComp.ChangeCharState(EStateType.ParachutingState, ESubStateType.Airplane);
        core.Transform.SetParent(Transform);
        core.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        RpcClientBoarding(core.Identity, Transform.Position);
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_SNEAK, core.NetId, false);
    }

    public bool Carries(CharacterNetCore core) => passengers.Contains(core);

    public void SetCanJump(bool canJump)
    {
        foreach (var passenger in PassengerJumps()) passenger.LetJump(canJump);
    }

    /// <summary>Throws out all who are still on board, side by side: who does nothing lands just below.</summary>
    public void PassengersJump()
    {
        var jumpers = PassengerJumps();
        for (var i = 0; i < jumpers.Length; i++)
        {
            jumpers[i].Jump();
            jumpers[i].Transform.Position += Transform.Right * (i - (jumpers.Length - 1) / 2f) * ApartMetres;
        }
    }

    /// <summary>Takes a player off the ship. False if he was not on board.</summary>
    public bool CheckJump(CharacterNetCore core)
    {
        if (!passengers.Remove(core)) return false;
        core.Transform.SetParent(null);
        core.Transform.Position = Transform.Position;
        return true;
    }

    ParachutingPlayerInteraction[] PassengerJumps() =>
        [.. passengers.Where(core => core.IsAlive()).Select(core => core.GetNetComponent<ParachutingPlayerInteraction>()).OfType<ParachutingPlayerInteraction>()];

    [ClientCall]
    void OnRpcClientBoarding(NetworkIdentity? player, Vector3 shipPosition)
    {
        // A host has carried him on since.
        if (!IsServer && player.IsAlive()) player.Transform.Position = shipPosition;
    }
}
