/*
 * Gathers the movements of a clip by node and value, and gives their values at any second. The
 * constructor does all the reading: the poses in "keys" come first, then "nodes", which replace a
 * movement of the same node and value. After that it settles the length, stretches the key times
 * to it, mirrors left to right and notes how the bones rest. Bones and goals share the one table
 * Movements, and FigurePoser samples it through At, TurnOf and RotationOf.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Templates;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>Everything that moves in a clip, from its "keys" of poses and its "nodes", in seconds of the clip.</summary>
sealed class Timeline
{
    /// <summary>A hand's value that no text writes: how firmly it holds the weapon, from 0 to 1, in x.</summary>
    public const string Firmness = "firmness";

    readonly ClipText text;
    readonly Skeleton? skeleton;
    /// <summary>
    /// Taken once, in the constructor, because FigurePoser.Pose writes to the same bones: read
    /// later, a turn would be counted on top of the last one. Stays empty without a skeleton, and
    /// RotationOf then starts from no turn.
    /// </summary>
    readonly Dictionary<string, Quaternion> restRotations = [];

    public Timeline(ClipText text, Skeleton? skeleton)
    {
        this.text = text;
        this.skeleton = skeleton;
        Loops = text["loops"]?.Bool() ?? false;
        IsSmooth = text["smooth"]?.Bool() ?? false;
        Fist = text["fist"]?.Vector3() ?? Vector3.Zero;
        if (text["keys"] == null && text["nodes"] == null) throw text.Own.Error("A clip has 'keys' or 'nodes'.");
        if (text["keys"] is { } keys) ReadKeys(keys);
        if (text["nodes"] is { } nodes) ReadNodes(nodes);

        // This is 0 when nothing moves or the only keys are at 0, and then the clip has to write
        // its length.
        var lastKey = Movements.Values.Select(static m => m.Keys.End).DefaultIfEmpty().Max();
        Length = text["length"]?.Float() ?? lastKey;
        if (Length <= 0) throw text.Own.Error("A clip that stands still has a 'length'.");
        // Key times count in the span of the text that holds them. With a span of 2 and a Length
        // of 1, a key at 1.5 lands at 0.75. With neither span nor length there, the last key lands
        // on Length.
        var keyed = text.TextWith("keys") ?? text.TextWith("nodes")!;
        var span = (keyed["span"] ?? keyed["length"])?.Float() ?? lastKey;
        if (span > 0)
            foreach (var movement in Movements.Values) movement.Keys.Stretch(Length / span);
        // Comes after the stretching, because a mirrored movement shares the KeyList of its left
        // side, and its times would be stretched twice. Comes before the resting rotations, so
        // that mirrored bones get theirs too.
        if (text["mirror"] is { } mirror) Mirror(mirror);
        foreach (var ((node, value), movement) in Movements)
            if (skeleton != null && !Goals.IsGoalValue(value)) restRotations[node] = skeleton.Need(node, movement.Place).Rotation;
    }

    public float Length { get; }
    public bool Loops { get; }
    public bool IsSmooth { get; }

    /// <summary>The middle of a fist, in the space of its hand: what a hand's goal means.</summary>
    public Vector3 Fist { get; }

    /// <summary>In the order of the text.</summary>
    public OrderedDictionary<(string Node, string Value), Movement> Movements { get; } = [];

    /// <summary>How each hand holds the weapon, where it does.</summary>
    public Dictionary<string, Hold> Holds { get; } = [];

    /// <summary>
    /// Ahead is added before KeyList.At wraps the time: in a loop of 1 s, a movement 0.5 s ahead
    /// shows at 0.7 s what its keys say at 0.2 s.
    /// </summary>
    public Vector3 At(Movement movement, float time) => movement.Keys.At(time + movement.Ahead, Length, Loops, IsSmooth) * movement.Factor;

    /// <summary>Zero for what the clip does not move.</summary>
    public Vector3 At(string node, string value, float time) => Movements.TryGetValue((node, value), out var movement) ? At(movement, time) : Vector3.Zero;

    /// <summary>In a clip that names its skeleton, angles count from how the bone rests.</summary>
    public Quaternion RotationOf(string node, Vector3 degrees) => restRotations.GetValueOrDefault(node, Quaternion.Identity) * Maths.Euler(degrees);

    void ReadNodes(TextNode nodes)
    {
        foreach (var (node, values) in nodes.Entries)
        {
            // One goal value makes the whole entry a goal's, so "at" beside "position" is refused.
            // So is "hold", which names a text instead of giving numbers and is read from poses
            // only.
            if (values.Entries.Any(static entry => Goals.IsGoalValue(entry.Key.Text))) values.AllowOnly([.. Goals.ValuesOf(node.Text).Except(["hold"])]);
            foreach (var (value, keys) in values.Entries) Movements[(node.Text, value.Text)] = new Movement(KeyList.Read(keys), node);
        }
    }

    /// <summary>
    /// First collects what any pose names, then gives each pose a key for all of it, so that every
    /// movement made here has a key at the time of every pose.
    /// </summary>
    void ReadKeys(TextNode keys)
    {
        var poses = keys.Entries.Select(entry => (Time: entry.Key, Values: text.ReadPose(entry.Value))).ToList();
        var named = poses.SelectMany(static pose => pose.Values).DistinctBy(static value => value.Key).ToList();
        // A hand that grips or holds in one pose counts as on the weapon in all of them. Its "at"
        // is then turned into a grip, and only "bend" is kept as written.
        var onWeapon = named.Where(static value => value.Key.Value is "grip" or "hold").Select(static value => value.Key.Node).ToHashSet();
        foreach (var (time, values) in poses)
        {
            foreach (var ((node, value), (name, _)) in named)
            {
                if (onWeapon.Contains(node) && value != "bend") continue;
                Add(node, value, name, values.TryGetValue((node, value), out var said) ? said.Text.Vector3() : Unsaid(name, value, time));
            }
            foreach (var hand in Goals.Limbs.Where(onWeapon.Contains))
            {
                var hold = Said(hand, "hold") is { } name ? NoteHold(hand, name) : null;
                // A written grip wins, then the point where the hold puts the fist, then the
                // hand's own "at" seen from the weapon.
                Add(hand, "grip", keys, Said(hand, "grip")?.Vector3() ?? hold?.PointOf(Fist) ?? FromWeapon(hand));
                // Between a pose with a hold and one without, this runs from 1 to 0, and
                // FigurePoser.PoseArm turns the wrist by that share.
                Add(hand, Firmness, keys, new Vector3(hold != null ? 1 : 0));
            }

            TextNode? Said(string node, string value) => values.GetValueOrDefault((node, value)).Text;

            Vector3 FromWeapon(string hand)
            {
                // Undoes what PoseArm does later, which turns the grip with the weapon and adds
                // the weapon's place. With an unturned weapon at x 0.1 and a hand at x 0.3, the
                // grip is 0.2 in x.
                var at = (Said(hand, "at") ?? throw Missing(hand, time)).Vector3() - (Said(Goals.Weapon, "at") ?? throw Missing(Goals.Weapon, time)).Vector3();
                return Vector3.Transform(at, Quaternion.Inverse(Maths.Euler(Said(Goals.Weapon, "turn")?.Vector3() ?? Vector3.Zero)));
            }

            void Add(string node, string value, TextNode place, Vector3 numbers)
            {
                // Only the first pose makes the movement; later ones append to its keys, which
                // refuse a time that does not go up.
                Movements.TryAdd((node, value), new Movement(new KeyList(), place));
                Movements[(node, value)].Keys.Add(time, numbers);
            }
        }
    }

    Hold NoteHold(string hand, TextNode name)
    {
        var hold = Hold.Read(text.Named("holds", name));
        // Holds are compared by value, so several poses may name the same hold, or two with equal
        // numbers.
        return Holds.TryAdd(hand, hold) || Holds[hand] == hold ? hold : throw name.Error("A hand has one hold in a clip.");
    }

    /// <summary>What other poses of the clip move and this one leaves out stands at rest.</summary>
    Vector3 Unsaid(TextNode name, string value, TextNode time)
    {
        if (value == "at") throw Missing(name.Text, time);
        // Zero is rest for a rotation, since RotationOf adds the resting one. A position or scale
        // is absolute and has to come from the skeleton.
        if (value is not ("position" or "scale")) return Vector3.Zero;
        var bone = (skeleton ?? throw time.Error($"This pose leaves out '{name.Text}', so the clip names the 'skeleton' that it rests in.")).Need(name.Text, name);
        return value == "position" ? bone.Position : bone.Scale;
    }

    static SourceException Missing(string goal, TextNode time) => time.Error($"The other poses of this clip say where '{goal}' is, and this one does not.");

    void Mirror(TextNode mirror)
    {
        if (mirror.Float() > 0 && !Loops) throw mirror.Error("Only in a clip that loops can one side come later.");
        var count = Movements.Count;
        // Works on a copy, as the loop adds to Movements.
        foreach (var ((node, value), movement) in Movements.ToList())
        {
            if (Goals.RightOf(node) is not { } right) continue;
            // The mirror plane lies across x: a place (0.2, 1, 0.1) becomes (-0.2, 1, 0.1), and
            // angles (10, 20, 30) become (10, -20, -30).
            var factor = value switch
            {
                "scale" or Firmness => Vector3.One,
                "rotation" or "turn" => new Vector3(1, -1, -1),
                _ => new Vector3(-1, 1, 1),
            };
            // What the text itself says of the right side stays. A mirror of 0.5 in a clip of 1.2
            // s puts the right side 0.6 s ahead.
            Movements.TryAdd((right, value), movement with { Ahead = mirror.Float() * Length, Factor = factor });
        }
        if (Movements.Count == count) throw mirror.Error("There is nothing to mirror: no goal on the left, and no node with an L by itself in its name.");
    }
}
