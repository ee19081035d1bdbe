namespace Tavrin.Engine;

/// <summary>Copies of a mesh that are drawn this frame without scene objects.</summary>
public readonly record struct DrawRequest(
    Mesh Mesh, Material? Material, int FirstMatrix, int Count, ELayer Layer, Camera? Camera,
    ShaderValues? Overrides, bool CastsShadows, bool ReceivesShadows, Bounds Bounds);
