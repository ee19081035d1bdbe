namespace Tavrin.Engine;

/// <summary>What a text looks like before its tags change anything.</summary>
readonly record struct TextStyle(float Size, bool IsBold, bool HasTags, float LineSpacing);
