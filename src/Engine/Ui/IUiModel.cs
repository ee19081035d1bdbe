namespace Tavrin.Engine;

/// <summary>
/// A renderer of the 3D world that takes its place in the UI when it hangs below a canvas: models, particles,
/// lines. Neighbours and children of one object are drawn together, with one depth.
/// </summary>
public interface IUiModel
{
    /// <summary>With order 0 in the layer Default it is drawn at its place in the tree.</summary>
    ESortingLayer SortingLayer { get; }
    int SortingOrder { get; }
}
