using System.Globalization;
using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>Controllers of animators: parameters, and layers with states that lead to one another.</summary>
sealed class ControllerSource
{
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
        foreach (var (path, place) in text["clips"]?.Entries ?? [])
        {
            // On a line a clip may stand at several places.
            IEnumerable<Vector2> places = text["blend"] is { IsList: true } ? [place.Vector2()] : Flatten(place).Select(static p => new Vector2(p.Float(), 0));
            state.Motions.AddRange(places.Select(at => new AnimatorMotion(Clip(path), at)));
        }
        if (text["blend"] is { } blend)
        {
            var names = blend.IsList ? [.. blend.Items] : new[] { blend };
            if (names.Length > 2) throw blend.Error("Clips blend by one or two parameters.");
            state.BlendX = Parameter(names[0], names[0].Text);
            if (names.Length == 2) state.BlendY = Parameter(names[1], names[1].Text);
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

    List<AnimatorTransition> ReadTransitions(AnimatorLayer layer, TextNode? list)
    {
        var transitions = new List<AnimatorTransition>();
        if (list == null) return transitions;
        foreach (var text in list.Items)
        {
            text.AllowOnly("state", "when", "after", "seconds");
            var to = text["state"] ?? throw text.Error("A transition names the 'state' that it leads to.");
            if (!layer.States.Exists(s => s.Name == to.Text)) throw to.Error($"Layer '{layer.Name}' has no state '{to.Text}'.");
            var transition = new AnimatorTransition { To = to.Text, ExitTime = text["after"]?.Float() };
            if (text["seconds"] is { } seconds) transition.Duration = seconds.Float();
            if (text["when"] is { } when) transition.Conditions.AddRange(Flatten(when).Select(ReadCondition));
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
            if (text.Text.Split(sign, StringSplitOptions.TrimEntries) is not [var name, var number]) continue;
            return float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
                ? new AnimatorCondition(Parameter(text, name), test, value)
                : throw text.Error($"'{number}' is no number.");
        }
        const string not = "not ";
        return text.Text.StartsWith(not, StringComparison.Ordinal)
            ? new AnimatorCondition(Parameter(text, text.Text[not.Length..]), ECondition.IfNot)
            : new AnimatorCondition(Parameter(text, text.Text), ECondition.If);
    }

    string Parameter(TextNode place, string name) =>
        controller.Parameters.Exists(p => p.Name == name) ? name : throw place.Error($"The controller has no parameter '{name}'.");

    /// <summary>Only its path is written.</summary>
    AnimationClip Clip(TextNode path)
    {
        input.Asset(path, typeof(AnimationClip));
        return new AnimationClip { Path = path.Text };
    }
}
