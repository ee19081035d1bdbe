namespace Tavrin.Engine.Desktop;

/// <summary>What one draw call shows.</summary>
struct Batch
{
    public EBatch Kind;
    public Mesh? Mesh;
    public Material Material;
    public ShaderValues? Overrides;
    /// <summary>The skinned mesh, whose bones it needs.</summary>
    public SkinnedMeshRenderer? Skinned;
    public bool ReceivesShadows;
    /// <summary>Some of it may stand before the figure that the camera follows.</summary>
    public bool IsBeforeFigure;
    /// <summary>A thing that comes and goes, as other players do: it fades wherever it is nearer than that figure.</summary>
    public bool IsPassing;
    /// <summary>Copies in the instance buffer, or indices in the sheet buffer.</summary>
    public int First, Count;
}
