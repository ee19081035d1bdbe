namespace Tavrin.Engine;

/// <summary>What a text looks like before its tags change anything.</summary>
/// <param name="Font">Null for the game's own.</param>
readonly record struct TextStyle(float Size, bool IsBold, bool HasTags, float LineSpacing, Font? Font = null);
