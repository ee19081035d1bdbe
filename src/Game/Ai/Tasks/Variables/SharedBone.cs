/*
 * Shares a body part between tasks; made without a value, it starts at the enum's zero.
 */
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class SharedBone(CharacterBonePartType value) : SharedVariable<CharacterBonePartType>(value)
{
    public SharedBone() : this(default) { }
}
