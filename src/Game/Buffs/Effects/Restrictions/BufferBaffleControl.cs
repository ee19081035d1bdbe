namespace Tavrin.Buffs;

/// <summary>He walks the other way, until the buff is removed.</summary>
public sealed class BufferBaffleControl : BufferEffectBase
{
    public override void OnBeginExecute(List<object>? args) => Data.isBaffleControl = true;

    public override void OnRemove() => Data.isBaffleControl = false;
}
