using Tavrin.Battle;

namespace Tavrin.Buffs;

/// <summary>Routes the events of the battle to the buffs that wait for them.</summary>
// Shell: lacks all its work.
public sealed partial class BufferManager : ManagerShell;
