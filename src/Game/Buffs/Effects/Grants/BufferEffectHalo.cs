using System.Numerics;
using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Buffs;

/// <summary>Gives a buff to the holder and to the mates near him; value1 is the metres and the buff. It takes back only what it gave.</summary>
public sealed class BufferEffectHalo : BufferEffectBase
{
    const int CheckMilliseconds = 300;

    readonly List<uint> hasAddBufferList = [];
    float range = 10;
    int bufferId;

    public override void OnAdd()
    {
        if (value1 is not [var metres, var buff]) return;
        range = BuffValues.Number(metres);
        bufferId = BuffValues.Whole(buff);
    }

    public override void OnBeginExecute(List<object>? args) => TimerManager.instance.Loop(CheckMilliseconds, updateTimer, coverBefore: true);

    public override void OnStopExecute(List<object>? args)
    {
        TimerManager.instance.ClearTimer(updateTimer);
        foreach (var member in Team()) TakeBack(member);
        hasAddBufferList.Clear();
    }

    void updateTimer()
    {
        foreach (var member in Team())
        {
            if (Vector3.Distance(member.Transform.Position, Core.Transform.Position) <= range) Give(member);
            else TakeBack(member);
        }
    }

    void Give(CharacterNetCore member)
    {
        if (member.CharDataOwner.CheckIsDie()) return;
        if (hasAddBufferList.Contains(member.NetId) || member.Buffer.CheckHasBufferServer(bufferId)) return;
        hasAddBufferList.Add(member.NetId);
        member.Buffer.ServerDoAddBuffer(bufferId, Core.NetId);
    }

    // Past the server's check: this also runs while the server stops.
    void TakeBack(CharacterNetCore member)
    {
        if (!hasAddBufferList.Contains(member.NetId) || !member.Buffer.bufferList.Contains(bufferId)) return;
        hasAddBufferList.Remove(member.NetId);
        member.Buffer.removeBufferServerFunc(bufferId);
    }
}
