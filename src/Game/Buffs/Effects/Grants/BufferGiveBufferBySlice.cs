using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Buffs;

/// <summary>
/// Shows an enemy on the maps of the team, and executes until he is gone from the holder's own. The second of value1 is a
/// buff for the enemy, the second of value2 the milliseconds.
/// </summary>
public sealed class BufferGiveBufferBySlice : BufferEffectBase
{
    readonly List<uint> haveNetIdList = [];
    readonly Subscriptions listeners = new();
    int sliceBufferId, sliceTime, addCount;

    public override void OnAdd()
    {
        if (value1.Length == 0 || value2 == "") return;
        sliceBufferId = BuffValues.Whole(value1, 1);
        sliceTime = BuffValues.Whole(Values2, 1);
        listeners.Add(Events.BUFFER_ON_REMOVE_GIVE_BUFF, _AddBuffBeRemove);
    }

    public override void OnBeginExecute(List<object>? args)
    {
        if (listeners.IsEmpty || args is not [_, ..] || args[Math.Min(1, args.Count - 1)] is not uint enemy) return;
        if (!haveNetIdList.Contains(enemy))
        {
            haveNetIdList.Add(enemy);
            addCount++;
        }
        CharacterManager.GetCharacterServer(enemy)?.Buffer.ServerDoAddBuffer(sliceBufferId, Core.NetId);
        foreach (var member in Team()) member.CharDataOwner.ChangePlayerSeeDic(enemy, sliceTime);
    }

    public override void OnRemove() => listeners.Clear();

    void _AddBuffBeRemove(uint canNetId, uint canBeNetId)
    {
        if (canNetId != Core.NetId) return;
        haveNetIdList.Remove(canBeNetId);
        if (--addCount <= 0) Buff.QuitExecute();
    }
}
