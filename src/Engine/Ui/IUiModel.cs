namespace Tavrin.Engine;

/// <summary>
/// A renderer of the 3D world that takes its place in the UI when it hangs below a canvas: models, particles,
/// lines. It is drawn together with all models below it and, where no widget stands between them, beside it.
/// </summary>
public interface IUiModel
{
    /// <summary>With order 0 in the layer Default it is drawn at its place in the tree.</summary>
    ESortingLayer SortingLayer { get; }
    int SortingOrder { get; }
}
