using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Buffs;

/// <summary>He crouches, lies down or jumps by himself; value1 has a 1 for each of the three that may happen.</summary>
public sealed class BufferBaffleAct : RandomOrderEffect
{
    List<eBaffleAct> eBaffleActList = [];

    protected override bool HasOrders => eBaffleActList.Count > 0;

    public override void OnAdd() => eBaffleActList = [.. Enum.GetValues<eBaffleAct>().Where(act => BuffValues.Whole(value1, (int)act) == 1)];

    protected override void Order(Connection client) =>
        Core.Buffer.TargetRpcOnBaffleAct(client, (int)eBaffleActList[Randoms.Range(0, eBaffleActList.Count)]);
}
