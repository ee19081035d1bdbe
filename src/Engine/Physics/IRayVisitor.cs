namespace Tavrin.Engine;

/// <summary>Looks at what a ray may meet in a <see cref="BoxTree"/>.</summary>
interface IRayVisitor
{
    /// <param name="item">A place in the order of the tree.</param>
    /// <param name="max">How far the ray still reaches.</param>
    void Meet(int item, ref float max);
}
