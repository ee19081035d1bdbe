using System.Numerics;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>
/// The flying egg: it climbs above whatever lies between its rider and the middle of the next safe circle, flies there and
/// lands. The server decides its course; each client flies it the same way.
/// </summary>
public sealed partial class FlyEggMount : BaseMount
{
    /// <summary>The seat.</summary>
    public Transform tempPlayer = null!;

    /// <summary>Where the server has it.</summary>
    [Synced] public partial Vector3 S_CurPos { get; set; }

    [Synced] public partial Vector3 targetPos { get; set; } = new(IslandSize.Middle, 0, IslandSize.Middle);

    /// <summary>It has finished its first climb.</summary>
    [Synced] public partial bool isTakeoff { get; set; }

    [Synced(nameof(C_ChangeStatus))] public partial FlyEggStatus status { get; set; }

    /// <summary>This and the next are heights in the world.</summary>
    [Synced] public partial float flyHeight { get; set; }

    [Synced] public partial float landHeight { get; set; }

    /// <summary>It waits while its cruising height is being sought.</summary>
    [Synced] public partial bool isDetecting { get; set; }

    /// <summary>Where the present leg of the flight ends.</summary>
    Vector3 Goal => status switch
    {
        FlyEggStatus.TakeOff => Transform.Position with { Y = flyHeight },
        FlyEggStatus.Move => targetPos with { Y = flyHeight },
        // A client's egg may have drifted a few metres, and the ground was measured below the server's.
        _ => S_CurPos with { Y = landHeight },
    };

    protected override void OnFrame()
    {
        if (IsServer) ServerFly();
        if (IsClient) ClientFly();
    }

    void MoveOn()
    {
        var speed = status == FlyEggStatus.Move ? curMoveSpeed.Z : curMoveSpeed.Y;
        if (!isDetecting) Transform.Position = Maths.MoveTowards(Transform.Position, Goal, speed * Time.Delta);
    }
}
