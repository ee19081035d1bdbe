using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A glyph's picture in the atlas; empty for a blank.</summary>
/// <param name="Area">In pixels of the atlas.</param>
/// <param name="Offset">From the pen on the baseline to the lower left corner, in pixels.</param>
/// <param name="PixelSize">The font size for which it was drawn.</param>
readonly record struct AtlasGlyph(Rect Area, Vector2 Offset, float PixelSize);
