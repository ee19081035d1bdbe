using System.Numerics;
using Tavrin.ContentBuilder.Templates;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>Turns the bones of a figure until its feet, hands and head are where a clip's goals want them.</summary>
sealed class FigurePoser
{
    /// <summary>By how many metres a limb may fall short unnoticed.</summary>
    const float Slack = 0.015f;

    /// <summary>Where a right elbow points, as the chest sees it.</summary>
    static readonly Vector3 elbowward = new(0.6f, -0.7f, -0.45f);

    readonly Timeline timeline;
    readonly Skeleton skeleton;
    readonly List<Limb> limbs = [];
    readonly (TemplateNode Bone, Quaternion InFigure)? head;
    readonly Dictionary<string, (float Metres, float Time)> shortfalls = [];

    public FigurePoser(Timeline timeline, Skeleton skeleton, TextNode rig)
    {
        this.timeline = timeline;
        this.skeleton = skeleton;
        foreach (var goal in Goals.Limbs.Where(goal => timeline.Movements.ContainsKey((goal, "at")) || timeline.Movements.ContainsKey((goal, "grip"))))
        {
            var bones = rig.Need(goal).Items.Select(name => skeleton.Need(name.Text, name)).ToArray();
            limbs.Add(new Limb(goal, bones[0], bones[1], bones[2], bones[2].Rotation, skeleton.RotationOf(bones[2])));
        }
        if (!timeline.Movements.ContainsKey((Goals.Head, "turn"))) return;
        var bone = skeleton.Need(rig.Need(Goals.Head).Text, rig);
        head = (bone, skeleton.RotationOf(bone));
    }

    /// <summary>The bones that <see cref="Pose"/> turns.</summary>
    public IEnumerable<TemplateNode> Bones => limbs.SelectMany(static l => new[] { l.Upper, l.Lower, l.End }).Concat(head is { } turned ? [turned.Bone] : []);

    /// <summary>An error for each limb that could not reach its goal, at its worst moment.</summary>
    public IEnumerable<SourceException> ErrorsAt(TextNode place) =>
        shortfalls.Select(s => place.Error($"The goal '{s.Key}' is {s.Value.Metres:0.00} m out of reach at {s.Value.Time:0.00} s."));

    public string BoneOf(string hand) => limbs.First(limb => limb.Goal == hand).End.Name;

    public void Pose(float time)
    {
        foreach (var ((node, value), movement) in timeline.Movements)
        {
            if (value == "position") skeleton.Need(node, movement.Place).Position = timeline.At(movement, time);
            if (value == "rotation") skeleton.Need(node, movement.Place).Rotation = timeline.RotationOf(node, timeline.At(movement, time));
        }
        if (head is { } turned) Turn(turned.Bone, TurnOf(Goals.Head, time) * turned.InFigure);
        foreach (var limb in limbs)
        {
            if (Goals.IsHand(limb.Goal)) PoseArm(limb, time);
            else PoseLeg(limb, time);
        }
    }

    /// <summary>The knee goes the way the foot points.</summary>
    void PoseLeg(Limb leg, float time)
    {
        var goal = timeline.At(leg.Goal, "at", time);
        var turn = TurnOf(leg.Goal, time);
        var forward = Maths.Normalize(Vector3.Cross(goal - skeleton.PlaceOf(leg.Upper).Translation, Vector3.Transform(Vector3.UnitX, turn)));
        Note(leg, time, Reach(leg, leg.End.Position, goal, forward + timeline.At(leg.Goal, "bend", time), Vector3.UnitZ));
        Turn(leg.End, turn * leg.EndInFigure);
    }

    /// <summary>The wrist stays straight, unless the hand holds the weapon: then the weapon tells how it is turned.</summary>
    void PoseArm(Limb arm, float time)
    {
        var weapon = TurnOf(Goals.Weapon, time);
        var fist = timeline.Movements.ContainsKey((arm.Goal, "grip"))
            ? timeline.At(Goals.Weapon, "at", time) + Vector3.Transform(timeline.At(arm.Goal, "grip", time), weapon)
            : timeline.At(arm.Goal, "at", time);
        var usual = elbowward with { X = arm.Goal == Goals.LeftHand ? -elbowward.X : elbowward.X };
        var elbow = Vector3.Transform(usual, skeleton.RotationOf(skeleton.ParentOf(arm.Upper)!)) + timeline.At(arm.Goal, "bend", time);
        arm.End.Rotation = arm.EndAtRest;
        var shortfall = Reach(arm, arm.End.Position + Vector3.Transform(timeline.Fist, arm.EndAtRest), fist, elbow, -Vector3.UnitZ);
        if (timeline.Holds.TryGetValue(arm.Goal, out var hold))
        {
            var hand = Maths.Slerp(skeleton.RotationOf(arm.End), weapon * hold.HandRotation, timeline.At(arm.Goal, Timeline.Firmness, time).X);
            shortfall = Reach(arm, arm.End.Position, fist - Vector3.Transform(timeline.Fist, hand), elbow, -Vector3.UnitZ);
            Turn(arm.End, hand);
        }
        Note(arm, time, shortfall);
    }

    /// <summary>Bends a limb so that a point of its lower bone meets a goal. Gives the metres by which it falls short.</summary>
    /// <param name="jointward">Where the joint should point.</param>
    /// <param name="jointAtRest">Where it would point if the resting limb were bent.</param>
    float Reach(Limb limb, Vector3 tip, Vector3 goal, Vector3 jointward, Vector3 jointAtRest)
    {
        var root = skeleton.PlaceOf(limb.Upper).Translation;
        var (upper, lower) = (limb.Lower.Position.Length(), tip.Length());
        var distance = Vector3.Distance(root, goal);
        var reach = Math.Clamp(distance, MathF.Abs(upper - lower) + 1e-3f, upper + lower - 1e-4f);
        var direction = Maths.Normalize(goal - root);
        var outward = Maths.Normalize(Maths.ProjectOnPlane(jointward, direction));
        var along = (upper * upper - lower * lower + reach * reach) / (2 * reach);
        var joint = direction * along + outward * MathF.Sqrt(MathF.Max(0, upper * upper - along * along));
        var hinge = Vector3.Cross(direction, outward);
        Aim(limb.Upper, limb.Lower.Position, joint);
        Aim(limb.Lower, tip, direction * reach - joint);
        return distance - reach;

        void Aim(TemplateNode bone, Vector3 atRest, Vector3 wanted) =>
            Turn(bone, Maths.LookRotation(wanted, hinge) * Quaternion.Inverse(Maths.LookRotation(atRest, Vector3.Cross(atRest, jointAtRest))));
    }

    void Note(Limb limb, float time, float shortfall)
    {
        if (shortfall > MathF.Max(Slack, shortfalls.GetValueOrDefault(limb.Goal).Metres)) shortfalls[limb.Goal] = (shortfall, time);
    }

    void Turn(TemplateNode bone, Quaternion inFigure) => bone.Rotation = Maths.Normalize(Quaternion.Inverse(skeleton.RotationOf(skeleton.ParentOf(bone)!)) * inFigure);

    Quaternion TurnOf(string goal, float time) => Maths.Euler(timeline.At(goal, "turn", time));

    sealed record Limb(string Goal, TemplateNode Upper, TemplateNode Lower, TemplateNode End, Quaternion EndAtRest, Quaternion EndInFigure);
}
