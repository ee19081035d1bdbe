/*
 * Stores a surface as two unnamed floats, so Read must take bounciness and friction in the order
 * in which Write puts them.
 */
namespace Tavrin.Engine;

public sealed class SurfaceFormat : AssetFormat<PhysicsMaterial>
{
    public override string Extension => ".surface";

    public override PhysicsMaterial Read(AssetReader reader) => new() { Bounciness = reader.Float(), Friction = reader.Float() };

    public override void Write(AssetWriter writer, PhysicsMaterial surface)
    {
        writer.Float(surface.Bounciness);
        writer.Float(surface.Friction);
    }
}
