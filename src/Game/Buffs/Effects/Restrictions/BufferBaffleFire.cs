/*
 * Sends true after each random wait, and false on removal, to the client that simulates him, if
 * there is one.
 */
using Tavrin.Network;

namespace Tavrin.Buffs;

/// <summary>He fires by himself, if value1 is 1.</summary>
public sealed class BufferBaffleFire : RandomOrderEffect
{
    protected override bool HasOrders => BuffValues.Whole(value1, 0) == 1;

    public override void OnRemove()
    {
        if (Core.SimulatedBy is { } client) Core.Buffer.TargetRpcOnBaffleFire(client, false);
    }

    protected override void Order(Connection client) => Core.Buffer.TargetRpcOnBaffleFire(client, true);
}
