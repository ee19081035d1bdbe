using Tavrin.Engine;

namespace Tavrin.Buffs;

/// <summary>Marks an object as a display of buffs. It does nothing.</summary>
public sealed class BufferUI : Component;
