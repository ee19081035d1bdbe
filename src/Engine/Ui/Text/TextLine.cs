namespace Tavrin.Engine;

/// <summary>A line of a laid out text: its glyphs, its width without closing blanks, its lower edge from the top of the text.</summary>
readonly record struct TextLine(int First, int End, float Width, float Bottom);
