using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>Animations: for each node its position, rotation and scale, as one value or by time.</summary>
sealed class ClipSource
{
    const float SamplesPerSecond = 30;

    readonly TextNode text;
    readonly AnimationClip clip = new();
    readonly bool isSmooth;
    readonly float? mirror;

    ClipSource(TextNode text)
    {
        this.text = text;
        text.AllowOnly("length", "loops", "smooth", "mirror", "nodes");
        clip.Loops = text["loops"]?.Bool() ?? false;
        isSmooth = text["smooth"]?.Bool() ?? false;
        mirror = text["mirror"]?.Float();
        if (mirror > 0 && !clip.Loops) throw text["mirror"]!.Error("Only in a clip that loops can one side come later.");
    }

    public static byte[] Build(BuildInput input)
    {
        var source = new ClipSource(input.ReadText());
        source.Read();
        return new ClipFormat().ToBytes(source.clip);
    }

    void Read()
    {
        var nodes = (text["nodes"] ?? throw text.Error("A clip has 'nodes'.")).Entries.ToList();
        clip.Length = text["length"]?.Float() ?? nodes.SelectMany(static n => n.Value.Entries).Max(static e => KeyList.Read(e.Value).End);
        if (clip.Length <= 0) throw text.Error("A clip that stands still has a 'length'.");
        foreach (var (node, keys) in nodes)
        {
            keys.AllowOnly("position", "rotation", "scale");
            clip.Tracks.Add(ReadTrack(node.Text == "." ? "" : node.Text, keys, 0, Vector3.One, Vector3.One));
            if (mirror is not { } later || !node.Text.Contains(" L ")) continue;
            clip.Tracks.Add(ReadTrack(node.Text.Replace(" L ", " R "), keys, later * clip.Length, new(-1, 1, 1), new(1, -1, -1)));
        }
    }

    ClipTrack ReadTrack(string node, TextNode keys, float later, Vector3 sides, Vector3 turns) => new()
    {
        Node = node,
        Position = ReadCurve(keys["position"], later, v => v * sides),
        Rotation = ReadCurve(keys["rotation"], later, v => Maths.Euler(v * turns)),
        Scale = ReadCurve(keys["scale"], later, static v => v),
    };

    Curve<T> ReadCurve<T>(TextNode? text, float later, Func<Vector3, T> convert) where T : struct
    {
        if (text == null) return Curve<T>.Empty;
        var keys = KeyList.Read(text);
        if (keys.Count == 1 || (!isSmooth && later == 0)) return new Curve<T>([.. keys.Times], [.. keys.Values.Select(convert)]);
        var times = new float[(int)MathF.Ceiling(clip.Length * SamplesPerSecond) + 1];
        for (var i = 0; i < times.Length; i++) times[i] = i * clip.Length / (times.Length - 1);
        return new Curve<T>(times, Array.ConvertAll(times, t => convert(keys.At(t + later, clip, isSmooth))));
    }
}
