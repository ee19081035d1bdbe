namespace Tavrin.Buffs;

/// <summary>The buffs of a player in Survival and in training.</summary>
public sealed partial class SurvivalBufferSyncComp : BufferSyncComp;
