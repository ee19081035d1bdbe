using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Buffs;

/// <summary>At every firing, gives the buff of value1 to the character whom the trigger passes first.</summary>
public sealed class BufferGiveBuffer : BufferEffectBase
{
    int bufferId;

    public override void OnAdd() => bufferId = BuffValues.Whole(value1, 0);

    public override void OnAlwaysBeginExecute(List<object>? args)
    {
        if (args is not [uint netId, ..] || CharacterManager.GetCharacterServer(netId) is not { } receiver) return;
        receiver.Buffer.ServerDoAddBuffer(bufferId, Core.NetId);
        if (AppConst.DebugModelBoo) Log.log("给别人添加了buffer", netId);
    }
}
