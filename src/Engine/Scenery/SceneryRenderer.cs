namespace Tavrin.Engine;

/// <summary>Shows something too large for one mesh, in pieces that it chooses for each view. Its object stands at the origin.</summary>
public abstract class SceneryRenderer : Renderer
{
    /// <summary>Adds what the view may show, and what may throw a shadow into it.</summary>
    public abstract void Choose(in SceneryView view, List<SceneryPiece> pieces);
}
