namespace Tavrin.Buffs;

/// <summary>He is immune to the buffs of value1 while he holds this one, and gets that of value2 in their place.</summary>
public sealed class BufferReplaceBuffer : BufferEffectBase
{
    List<int> motionBuffer = [];
    int beReplaceBuffer;

    BufferPartServer Buffs => (BufferPartServer)owner.bufferMgr;

    public override void OnAdd()
    {
        motionBuffer = BuffValues.Wholes(value1);
        beReplaceBuffer = BuffValues.Whole(value2);
        motionBuffer.ForEach(Buffs.AddBufferToImmute);
    }

    public override void OnBeginExecute(List<object>? args)
    {
        if (args is [int refused, ..] && motionBuffer.Contains(refused) && beReplaceBuffer != 0) Buffs.AddBuffer(beReplaceBuffer);
    }

    public override void OnRemove() => motionBuffer.ForEach(Buffs.RemoveBufferFromImmute);
}
