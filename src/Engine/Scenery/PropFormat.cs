/*
 * Stores a prop field as a counted list of meshes followed by the array of copies, which Read
 * takes back in the order in which Write put them.
 */
namespace Tavrin.Engine;

public sealed class PropFormat : AssetFormat<PropField>
{
    readonly MeshFormat meshes = new();

    public override string Extension => ".props";

    public override PropField Read(AssetReader reader)
    {
        var kinds = new Mesh[reader.Count()];
        for (var i = 0; i < kinds.Length; i++) kinds[i] = meshes.Read(reader);
        var copies = reader.Array<PropCopy>();
        // As uint, -1 becomes 4294967295, so one comparison refuses both ends; PropRenderer
        // indexes Kinds without a check.
        if (Array.Exists(copies, copy => (uint)copy.Kind >= kinds.Length)) throw new InvalidDataException("A prop is of no kind.");
        return new PropField(kinds, copies);
    }

    public override void Write(AssetWriter writer, PropField field)
    {
        writer.Int(field.Kinds.Length);
        foreach (var kind in field.Kinds) meshes.Write(writer, kind);
        writer.Array<PropCopy>(field.Copies);
    }
}
