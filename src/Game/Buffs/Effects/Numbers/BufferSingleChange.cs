namespace Tavrin.Buffs;

/// <summary>A kind that a row may name, and that changes nothing.</summary>
public sealed class BufferSingleChange : BufferEffectBase;
