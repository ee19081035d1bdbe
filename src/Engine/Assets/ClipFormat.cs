/*
 * Stores an animation clip as its length, its loop flag and a counted list of tracks, each with
 * three curves. Read and Write go through the same fields in the same order, since nothing in the
 * stream names them; whoever changes one must change the other.
 */
using System.Numerics;

namespace Tavrin.Engine;

public sealed class ClipFormat : AssetFormat<AnimationClip>
{
    public override string Extension => ".clip";

    public override AnimationClip Read(AssetReader reader)
    {
        var clip = new AnimationClip { Length = reader.Float(), Loops = reader.Bool() };
        for (var count = reader.Count(); count > 0; count--)
            clip.Tracks.Add(new ClipTrack
            {
                Node = reader.Text() ?? "",
                Position = ReadCurve<Vector3>(reader),
                Rotation = ReadCurve<Quaternion>(reader),
                Scale = ReadCurve<Vector3>(reader),
            });
        return clip;
    }

    public override void Write(AssetWriter writer, AnimationClip clip)
    {
        writer.Float(clip.Length);
        writer.Bool(clip.Loops);
        writer.Int(clip.Tracks.Count);
        foreach (var track in clip.Tracks)
        {
            writer.Text(track.Node);
            WriteCurve(writer, track.Position);
            WriteCurve(writer, track.Rotation);
            WriteCurve(writer, track.Scale);
        }
    }

    static Curve<T> ReadCurve<T>(AssetReader reader) where T : unmanaged
    {
        var times = reader.Array<float>();
        var values = reader.Array<T>();
        // Both arrays carry their own length, so a damaged file can disagree with itself: 3 times
        // with 2 values stops here, and Assets.Read logs the clip as damaged and gives null.
        if (times.Length != values.Length) throw new InvalidDataException("A curve needs a value for each time.");
        // A track that leaves a channel unkeyed shares the one empty curve.
        return times.Length == 0 ? Curve<T>.Empty : new Curve<T>(times, values);
    }

    static void WriteCurve<T>(AssetWriter writer, Curve<T> curve) where T : unmanaged
    {
        writer.Array<float>(curve.Times);
        writer.Array<T>(curve.Values);
    }
}
