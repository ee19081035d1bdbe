/*
 * Holds the component and character that a set of buffs belongs to, and gives each operation an
 * empty body, so a subclass overrides only what it needs.
 */
using Tavrin.Character;

namespace Tavrin.Buffs;

/// <summary>The buffs of one character.</summary>
public abstract class BufferPartBase(BufferSyncComp comp, CharacterNetCore core)
{
    public readonly BufferSyncComp bufferComp = comp;
    public readonly CharacterNetCore core = core;

    public virtual void OnUpdate() { }

    public virtual void RemoveBuffer(int bufferId) { }

    public virtual void RemoveBuffer(BufferItemBase? item) { }

    public virtual void ResetAllBufferActive() { }

    public virtual void OnDestory() { }
}
