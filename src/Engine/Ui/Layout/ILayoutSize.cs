namespace Tavrin.Engine;

/// <summary>A component that knows how large its object wants to be.</summary>
public interface ILayoutSize
{
    /// <param name="axis">0 for the width, 1 for the height. The width is final when the height is asked for.</param>
    LayoutSize Measure(int axis);
}
