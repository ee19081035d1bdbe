using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The model of an airdrop's carrier.</summary>
public sealed class AirdropView : Component
{
    const float PropellerDegreesPerSecond = 1300;

    /// <summary>The crate that hangs below it.</summary>
    public SceneObject? airdrop;
    public Transform[] Propellers = [];

    public Transform? GetAirdrop() => airdrop?.Transform;

    protected override void OnFrame()
    {
        foreach (var propeller in Propellers) propeller.Rotate(Vector3.UnitZ, PropellerDegreesPerSecond * Time.Delta);
    }
}
