using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>Animations: for each node its position, rotation and scale, as one value or by time.</summary>
static class ClipSource
{
    public static byte[] Build(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly("length", "loops", "nodes");
        var clip = new AnimationClip { Loops = text["loops"]?.Bool() ?? false };
        foreach (var (node, keys) in (text["nodes"] ?? throw text.Error("A clip has 'nodes'.")).Entries)
        {
            keys.AllowOnly("position", "rotation", "scale");
            clip.Tracks.Add(new ClipTrack
            {
                Node = node.Text == "." ? "" : node.Text,
                Position = ReadCurve(keys["position"], static v => v),
                Rotation = ReadCurve(keys["rotation"], Maths.Euler),
                Scale = ReadCurve(keys["scale"], static v => v),
            });
        }
        clip.Length = text["length"]?.Float() ?? clip.Tracks.Max(static t => MathF.Max(End(t.Position), MathF.Max(End(t.Rotation), End(t.Scale))));
        return clip.Length > 0 ? new ClipFormat().ToBytes(clip) : throw text.Error("A clip that stands still has a 'length'.");
    }

    /// <summary>[0, 90, 0], or by seconds: { 0: [0, 0, 0], 0.5: [0, 90, 0] }.</summary>
    static Curve<T> ReadCurve<T>(TextNode? text, Func<Vector3, T> convert) where T : struct
    {
        if (text == null) return Curve<T>.Empty;
        if (text.IsList) return new Curve<T>([0], [convert(text.Vector3())]);
        var times = new List<float>();
        var values = new List<T>();
        foreach (var (time, value) in text.Entries)
        {
            if (times.Count > 0 && time.Float() <= times[^1]) throw time.Error("Times go up.");
            times.Add(time.Float());
            values.Add(convert(value.Vector3()));
        }
        return new Curve<T>([.. times], [.. values]);
    }

    static float End<T>(Curve<T> curve) where T : struct => curve.IsEmpty ? 0 : curve.Times[^1];
}
