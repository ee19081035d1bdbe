/*
 * Reads the text of an animator controller, checks the names in it and writes it in its binary
 * form. Build makes one source per input, and Read fills its controller from the top down:
 * parameters, then layers with their states and transitions. The order matters, since blends,
 * speeds and conditions are checked against the parameters read so far, and transitions against
 * the states of their layer. Mistakes are thrown as errors at the text node that holds them.
 */
using System.Globalization;
using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>Controllers of animators: parameters, and layers with states that lead to one another.</summary>
sealed class ControllerSource
{
    /// <summary>
    /// The signs are tried in this order, and there is no &gt;= or &lt;=. "Speed &gt;= 0.1" splits
    /// at &gt; and fails, because "= 0.1" is no number.
    /// </summary>
    static readonly (string Sign, ECondition Test)[] comparisons =
        [("==", ECondition.Equals), ("!=", ECondition.NotEqual), (">", ECondition.Greater), ("<", ECondition.Less)];

    readonly BuildInput input;
    readonly AnimatorController controller = new();

    ControllerSource(BuildInput input) => this.input = input;

    public static byte[] Build(BuildInput input)
    {
        var source = new ControllerSource(input);
        source.Read(input.ReadText());
        return new ControllerFormat().ToBytes(source.controller);
    }

    void Read(TextNode text)
    {
        text.AllowOnly("parameters", "layers");
        // Comes before the layers, which look their parameters up in the controller. Without this
        // entry, any condition or blend that names a parameter is an error.
        if (text["parameters"] is { } parameters)
            foreach (var (name, start) in parameters.Entries) controller.Parameters.Add(ReadParameter(name.Text, start));
        foreach (var layer in (text["layers"] ?? throw text.Error("A controller has 'layers'.")).Items) controller.Layers.Add(ReadLayer(layer));
    }

    /// <summary>The start value tells the type: 0.0 a float, 0 an int, false a bool, "trigger" a trigger.</summary>
    static AnimatorParameter ReadParameter(string name, TextNode start) => start.Text switch
    {
        "trigger" => new(name, EParameterType.Trigger),
        "true" or "false" => new(name, EParameterType.Bool, start.Bool() ? 1 : 0),
        var number when number.Contains('.') => new(name, EParameterType.Float, start.Float()),
        _ => new(name, EParameterType.Int, start.Int()),
    };

    AnimatorLayer ReadLayer(TextNode text)
    {
        text.AllowOnly("layer", "weight", "mask", "ik", "states", "any");
        var layer = new AnimatorLayer
        {
            Name = (text["layer"] ?? throw text.Error("A layer has a name: 'layer: Base'.")).Text,
            Weight = text["weight"]?.Float() ?? 1,
            HasIk = text["ik"]?.Bool() ?? false,
            Mask = text["mask"]?.Items.Select(static n => n.Text).ToList() ?? [],
        };
        var states = (text["states"] ?? throw text.Error("A layer has 'states'.")).Items.ToList();
        foreach (var state in states) layer.States.Add(ReadState(state));
        // A second pass, because a state may lead to one that is written after it. States were
        // added in the order of the text, so the same index finds both the text and its state.
        for (var i = 0; i < states.Count; i++) layer.States[i].Transitions = ReadTransitions(layer, states[i]["to"]);
        layer.AnyState = ReadTransitions(layer, text["any"]);
        return layer;
    }

    AnimatorState ReadState(TextNode text)
    {
        text.AllowOnly("state", "group", "clip", "blend", "clips", "speed", "behaviours", "to");
        var state = new AnimatorState
        {
            Name = (text["state"] ?? throw text.Error("A state has a name: 'state: Idle'.")).Text,
            Group = text["group"]?.Text ?? "",
            Behaviours = text["behaviours"]?.Items.Select(static b => b.Text).ToList() ?? [],
        };
        if (text["clip"] is { } clip) state.Motions.Add(new AnimatorMotion(Clip(clip)));
        if (text["clips"] is { } clips)
        {
            // One name or a list of them. Unused axes get an empty name: [SpeedX, SpeedY] leaves
            // BlendZ empty.
            var blend = text.Need("blend").OneOrMore();
            if (blend.Length > 3) throw clips.Error("Clips blend by up to three parameters.");
            string Axis(int index) => index < blend.Length ? Parameter(blend[index], blend[index].Text) : "";
            (state.BlendX, state.BlendY, state.BlendZ) = (Axis(0), Axis(1), Axis(2));
            // A clip that stands at several places becomes one motion for each of them.
            foreach (var (path, place) in clips.Entries) state.Motions.AddRange(Places(place, blend.Length).Select(at => new AnimatorMotion(Clip(path), at)));
        }
        if (text["speed"] is { } speed)
        {
            // A number, a parameter, or both: [1.5, ReloadSpeed].
            foreach (var part in speed.IsList ? speed.Items : [speed])
                if (controller.Parameters.Exists(p => p.Name == part.Text)) state.SpeedParameter = part.Text;
                else state.Speed = part.Float();
        }
        return state;
    }

    /// <summary>A number for each parameter. With a list in the place of a number, the clip stands at several places.</summary>
    static IEnumerable<Vector3> Places(TextNode text, int parameters)
    {
        // With one parameter the whole text is its value, so a list there means several places and
        // not several axes.
        var place = parameters == 1 ? [text] : text.Items.ToArray();
        if (place.Length != parameters) throw text.Error($"{parameters} numbers belong here, not {place.Length}.");
        // Missing axes count as 0, and the places are all combinations of the rest. For two
        // parameters, [0, [1, -1]] gives (0, 1, 0) and (0, -1, 0).
        IEnumerable<float> Along(int axis) => axis < parameters ? place[axis].OneOrMore().Select(static number => number.Float()) : [0];
        return from x in Along(0) from y in Along(1) from z in Along(2) select new Vector3(x, y, z);
    }

    List<AnimatorTransition> ReadTransitions(AnimatorLayer layer, TextNode? list)
    {
        var transitions = new List<AnimatorTransition>();
        // A state without "to", or a layer without "any", simply has no transitions.
        if (list == null) return transitions;
        foreach (var text in list.Items)
        {
            text.AllowOnly("state", "when", "after", "seconds");
            var to = text["state"] ?? throw text.Error("A transition names the 'state' that it leads to.");
            // Looks in this layer alone, and needs all its states to be there already.
            if (!layer.States.Exists(s => s.Name == to.Text)) throw to.Error($"Layer '{layer.Name}' has no state '{to.Text}'.");
            var transition = new AnimatorTransition { To = to.Text, ExitTime = text["after"]?.Float() };
            if (text["seconds"] is { } seconds) transition.Duration = seconds.Float();
            // Nested lists become one flat list, so [[IsGrounded, IsArmed], IsJump] adds three
            // conditions.
            if (text["when"] is { } when) transition.Conditions.AddRange(Flatten(when).Select(ReadCondition));
            // "after: 0" passes, since an exit time of 0 is not null. An empty "when" list does
            // not count as a condition.
            if (transition is { ExitTime: null, Conditions.Count: 0 }) throw text.Error("A transition says 'when' it comes, or 'after' how much of its state.");
            transitions.Add(transition);
        }
        return transitions;
    }

    /// <summary>Lists may hold lists, so that transitions can share conditions.</summary>
    static IEnumerable<TextNode> Flatten(TextNode text) => text.IsList ? text.Items.SelectMany(Flatten) : [text];

    /// <summary>"IsJump", "not IsJump", "Speed > 0.1", "pose == 2".</summary>
    AnimatorCondition ReadCondition(TextNode text)
    {
        foreach (var (sign, test) in comparisons)
        {
            // Goes on to the next sign unless this one cuts the text into exactly two parts.
            // "Speed > 0.1" becomes "Speed" and "0.1", both trimmed. The number is read with a
            // decimal point whatever the machine's language.
            if (text.Text.Split(sign, StringSplitOptions.TrimEntries) is not [var name, var number]) continue;
            return float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
                ? new AnimatorCondition(Parameter(text, name), test, value)
                : throw text.Error($"'{number}' is no number.");
        }
        // The space belongs to the prefix, so a parameter called "nothing" is not taken for a
        // negation. Texts without a sign end up here, and an unknown name fails in Parameter.
        const string not = "not ";
        return text.Text.StartsWith(not, StringComparison.Ordinal)
            ? new AnimatorCondition(Parameter(text, text.Text[not.Length..]), ECondition.IfNot)
            : new AnimatorCondition(Parameter(text, text.Text), ECondition.If);
    }

    /// <summary>
    /// Returns the name unchanged, so that the check fits inside an expression. The place only
    /// tells where to report the error.
    /// </summary>
    string Parameter(TextNode place, string name) =>
        controller.Parameters.Exists(p => p.Name == name) ? name : throw place.Error($"The controller has no parameter '{name}'.");

    /// <summary>Only its path is written.</summary>
    AnimationClip Clip(TextNode path)
    {
        input.Asset(path, typeof(AnimationClip));
        return new AnimationClip { Path = path.Text };
    }
}
