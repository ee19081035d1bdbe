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
    public EFading Fading;
    /// <summary>Copies in the instance buffer, or indices in the sheet buffer.</summary>
    public int First, Count;
}
