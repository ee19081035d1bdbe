/*
 * Turns the text of a clip into the curves of an AnimationClip. The constructor reads text,
 * skeleton and timeline, and makes a poser only if some movement aims at a goal. Build then adds
 * the written tracks and, with a poser, the rotations solved for the bones. HeldIn and Pose read
 * the same source to tell what is held and how the skeleton stands, without writing a clip.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Templates;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>Animations: the position, rotation and scale of nodes by time, as written or as they follow from goals.</summary>
sealed class ClipSource
{
    /// <summary>
    /// The least density of samples; SampleTimes adds the keys to it.
    /// </summary>
    const float SamplesPerSecond = 30;

    readonly BuildInput input;
    readonly ClipText text;
    readonly Timeline timeline;
    readonly FigurePoser? poser;
    readonly AnimationClip clip;
    readonly Skeleton? skeleton;

    ClipSource(BuildInput input, string source)
    {
        this.input = input;
        text = new ClipText(input, source);
        skeleton = text["skeleton"] is { } template ? Skeleton.Read(input, template) : null;
        timeline = new Timeline(text, skeleton);
        clip = new AnimationClip { Length = timeline.Length, Loops = timeline.Loops };
        // Without goals the poser stays null, which also lets CurveOf keep the keys as written.
        if (!timeline.Movements.Keys.Any(static key => Goals.IsGoalValue(key.Value))) return;
        if (skeleton == null || text["rig"] is not { } rig) throw text.Own.Error("A clip with goals names its 'skeleton' and its 'rig'.");
        poser = new FigurePoser(timeline, skeleton, input.ReadText(input.Asset(rig, typeof(AnimatorRig))));
    }

    public static byte[] Build(BuildInput input)
    {
        var source = new ClipSource(input, input.Path);
        source.AddWrittenTracks();
        if (source.poser != null) source.AddSolvedTracks(source.poser);
        return new ClipFormat().ToBytes(source.clip);
    }

    public static List<HeldThing> HeldIn(BuildInput input)
    {
        var source = new ClipSource(input, input.Path);
        var timeline = source.timeline;
        // A thing counts as held while its firmness is above 0.99, so a grip that is still closing
        // at 0.9 does not. The function reads the timeline whenever it is called.
        return [.. timeline.Holds.Select(held => new HeldThing(source.poser!.BoneOf(held.Key), held.Value, time => timeline.At(held.Key, Timeline.Firmness, time).X > 0.99f))];
    }

    /// <summary>The skeleton of a clip with goals, as it stands at one of its seconds.</summary>
    public static Skeleton Pose(BuildInput input, TextNode path, float seconds)
    {
        var source = new ClipSource(input, input.Asset(path, typeof(AnimationClip)));
        (source.poser ?? throw path.Error("Only a clip with goals can give a pose.")).Pose(seconds);
        // The poser moves this skeleton in place. Each call builds a new source, so poses returned
        // earlier stay as they are.
        return source.skeleton!;
    }

    void AddWrittenTracks()
    {
        foreach (var ((node, value), movement) in timeline.Movements)
        {
            if (value == "position") TrackOf(node).Position = CurveOf(movement, static v => v);
            // The curve is worked out in degrees and turned into rotations afterwards, which needs
            // the node.
            if (value == "rotation") TrackOf(node).Rotation = CurveOf(movement, degrees => timeline.RotationOf(node, degrees));
            if (value == "scale") TrackOf(node).Scale = CurveOf(movement, static v => v);
        }
    }

    void AddSolvedTracks(FigurePoser figure)
    {
        var times = SampleTimes(timeline.Movements.Values);
        var turns = figure.Bones.Select(bone => (Bone: bone, Values: new Quaternion[times.Length])).ToList();
        // One pose sets all the bones, so time is the outer loop and each bone's rotation is
        // copied before the next pose replaces it.
        for (var i = 0; i < times.Length; i++)
        {
            figure.Pose(times[i]);
            foreach (var (bone, values) in turns) values[i] = bone.Rotation;
        }
        foreach (var error in figure.ErrorsAt(text.Own["keys"] ?? text.Own["nodes"] ?? text.Own)) input.Report(error);
        // Runs after the written tracks, so a solved rotation replaces one written for the same
        // bone.
        foreach (var (bone, values) in turns) TrackOf(bone.Name).Rotation = Shortened(times, values);
    }

    ClipTrack TrackOf(string node)
    {
        // The text calls the root of the clip "."; its track has an empty name. Position, rotation
        // and scale of a node share one track.
        var name = node == "." ? "" : node;
        if (clip.Tracks.Find(track => track.Node == name) is { } known) return known;
        clip.Tracks.Add(new ClipTrack { Node = name });
        return clip.Tracks[^1];
    }

    Curve<T> CurveOf<T>(Movement movement, Func<Vector3, T> convert) where T : struct
    {
        var keys = movement.Keys;
        // Solved limbs fit the other bones only if these move exactly as the solver saw them.
        var isAsWritten = !timeline.IsSmooth && movement.Ahead == 0 && poser == null;
        // A single key never changes and needs no samples. Smooth or shifted movements, and those
        // beside solved limbs, are sampled from the timeline instead.
        if (keys.Count == 1 || isAsWritten) return new Curve<T>([.. keys.Times], [.. keys.Values.Select(v => convert(v * movement.Factor))]);
        var times = SampleTimes([movement]);
        return Shortened(times, Array.ConvertAll(times, time => convert(timeline.At(movement, time))));
    }

    /// <summary>Even steps, and the keys themselves, which a quick movement would lose between them.</summary>
    float[] SampleTimes(IEnumerable<Movement> movements)
    {
        // Rounded up, so steps are never longer than 1/30 s: 0.5 s gives 15 steps and 16 times,
        // 1.01 s gives 31 steps. A key at 0.25 s falls between two steps of the first and is
        // added. Times that agree to the millisecond count once, and the even step wins because it
        // comes first.
        var steps = (int)MathF.Ceiling(clip.Length * SamplesPerSecond);
        var keys = movements.SelectMany(static m => m.Keys.Times).Where(time => time < clip.Length);
        return [.. Enumerable.Range(0, steps + 1).Select(i => i * clip.Length / steps).Concat(keys).DistinctBy(static time => MathF.Round(time, 3)).Order()];
    }

    /// <summary>
    /// A value that stays exactly the same throughout needs one key at 0.
    /// </summary>
    static Curve<T> Shortened<T>(float[] times, T[] values) where T : struct =>
        values.Distinct().Count() == 1 ? new Curve<T>([0], [values[0]]) : new Curve<T>(times, values);
}
