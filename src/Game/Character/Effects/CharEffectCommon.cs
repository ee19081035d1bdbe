namespace Tavrin.Character;

/// <summary>The plain kind of body effect.</summary>
public sealed class CharEffectCommon(CharacterNetCore owner, string effectPath) : CharBodyEffect(owner, effectPath);
