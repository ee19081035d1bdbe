/*
 * Stores an animator controller as nested lists: parameters, then layers, whose states and
 * transitions carry lists of their own. Each Read method has a Write method that mirrors it field
 * by field, and ReadList and WriteList put a count before the items. No field is named in the
 * stream, so order alone tells them apart, and a field added on one side only shifts all that
 * follows it.
 */
namespace Tavrin.Engine;

public sealed class ControllerFormat : AssetFormat<AnimatorController>
{
    public override string Extension => ".controller";
    /// <summary>
    /// A background load therefore keeps only the bytes and reads ahead what they refer to; Read
    /// runs later, when the asset itself is loaded.
    /// </summary>
    public override bool IsPlainData => false;

    /// <summary>
    /// Initializers run in the order they are written, so here and in the methods below that order
    /// is the file layout. Sorting the properties differently would read the wrong bytes.
    /// </summary>
    public override AnimatorController Read(AssetReader reader) => new()
    {
        Parameters = ReadList(reader, static r => new AnimatorParameter(r.Text() ?? "", (EParameterType)r.Byte(), r.Float())),
        Layers = ReadList(reader, ReadLayer),
    };

    public override void Write(AssetWriter writer, AnimatorController controller)
    {
        WriteList(writer, controller.Parameters, static (w, parameter) =>
        {
            w.Text(parameter.Name);
            // The number of the enum member goes into the file, as with the tests of conditions
            // below. Renumbering members changes the meaning of files already built, and a number
            // above 255 does not fit.
            w.Byte((byte)parameter.Type);
            w.Float(parameter.Start);
        });
        WriteList(writer, controller.Layers, WriteLayer);
    }

    static AnimatorLayer ReadLayer(AssetReader reader) => new()
    {
        Name = reader.Text() ?? "",
        Weight = reader.Float(),
        Mask = ReadList(reader, static r => r.Text() ?? ""),
        HasIk = reader.Bool(),
        States = ReadList(reader, ReadState),
        AnyState = ReadList(reader, ReadTransition),
    };

    static void WriteLayer(AssetWriter writer, AnimatorLayer layer)
    {
        writer.Text(layer.Name);
        writer.Float(layer.Weight);
        WriteList(writer, layer.Mask, static (w, node) => w.Text(node));
        writer.Bool(layer.HasIk);
        WriteList(writer, layer.States, WriteState);
        // These have the same layout as the transitions of a state, so both lists share one pair
        // of methods.
        WriteList(writer, layer.AnyState, WriteTransition);
    }

    static AnimatorState ReadState(AssetReader reader) => new()
    {
        Name = reader.Text() ?? "",
        Group = reader.Text() ?? "",
        Speed = reader.Float(),
        SpeedParameter = reader.Text() ?? "",
        Motions = ReadList(reader, static r => new AnimatorMotion(r.Reference<AnimationClip>(), r.Vector3())),
        BlendX = reader.Text() ?? "",
        BlendY = reader.Text() ?? "",
        BlendZ = reader.Text() ?? "",
        Transitions = ReadList(reader, ReadTransition),
        Behaviours = ReadList(reader, static r => r.Text() ?? ""),
    };

    static void WriteState(AssetWriter writer, AnimatorState state)
    {
        writer.Text(state.Name);
        writer.Text(state.Group);
        writer.Float(state.Speed);
        writer.Text(state.SpeedParameter);
        WriteList(writer, state.Motions, static (w, motion) =>
        {
            // The clip stays an asset of its own: only a reference to it is stored, with its place
            // in the blend beside it.
            w.Reference(motion.Clip);
            w.Vector(motion.Place);
        });
        writer.Text(state.BlendX);
        writer.Text(state.BlendY);
        writer.Text(state.BlendZ);
        WriteList(writer, state.Transitions, WriteTransition);
        WriteList(writer, state.Behaviours, static (w, name) => w.Text(name));
    }

    static AnimatorTransition ReadTransition(AssetReader reader) => new()
    {
        To = reader.Text() ?? "",
        Duration = reader.Float(),
        ExitTime = reader.Bool() ? reader.Float() : null,
        Conditions = ReadList(reader, static r => new AnimatorCondition(r.Text() ?? "", (ECondition)r.Byte(), r.Float())),
    };

    static void WriteTransition(AssetWriter writer, AnimatorTransition transition)
    {
        writer.Text(transition.To);
        writer.Float(transition.Duration);
        // The flag keeps "no exit time" apart from an exit time of 0. Null writes only false,
        // while 0.75 writes true and then 0.75; the reader takes the second value only after a
        // true.
        writer.Bool(transition.ExitTime != null);
        if (transition.ExitTime is { } time) writer.Float(time);
        WriteList(writer, transition.Conditions, static (w, condition) =>
        {
            w.Text(condition.Parameter);
            w.Byte((byte)condition.Test);
            w.Float(condition.Value);
        });
    }

    /// <summary>
    /// A count of 0 gives an empty list, not null. Each call of read must take exactly one item
    /// from the stream, or the next item starts in the wrong place.
    /// </summary>
    static List<T> ReadList<T>(AssetReader reader, Func<AssetReader, T> read)
    {
        var list = new List<T>();
        for (var count = reader.Count(); count > 0; count--) list.Add(read(reader));
        return list;
    }

    static void WriteList<T>(AssetWriter writer, List<T> list, Action<AssetWriter, T> write)
    {
        writer.Int(list.Count);
        foreach (var item in list) write(writer, item);
    }
}
