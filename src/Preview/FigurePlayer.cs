using System.Numerics;
using Tavrin.ContentBuilder.Animation;
using Tavrin.Engine;

namespace Tavrin.Preview;

/// <summary>Holds a figure still at a moment of a clip, with the things in its hands that the clip was written for.</summary>
sealed class FigurePlayer
{
    const float AimMetres = 10;

    /// <summary>The bones that bend as a character aims, each with its share.</summary>
    static readonly (string Bone, float Weight)[] aimChain = [("Bip001 Pelvis", 0.02f), ("Bip001 Spine", 0.02f), ("Bip001 Spine1", 0.4f), ("Bip001 Neck", 0.1f)];

    readonly SceneObject figure;
    readonly AnimationClip clip;
    readonly Animator animator;
    readonly List<(HeldThing Thing, SceneObject Model)> held = [];

    public FigurePlayer(SceneObject figure, string asset, Subjects subjects, PreviewOptions options)
    {
        this.figure = figure;
        clip = Assets.Load<AnimationClip>(asset)!;
        foreach (var own in figure.GetAllInChildren<Animator>()) own.DestroyNow();
        var controller = new AnimatorController();
        foreach (var path in (string[])[options.Over ?? asset, asset])
            controller.Layers.Add(new AnimatorLayer { States = [new AnimatorState { Name = "clip", Motions = [new AnimatorMotion(Assets.Load<AnimationClip>(path))] }] });
        animator = figure.Add<Animator>();
        animator.Controller = controller;
        animator.Speed = 0;

        foreach (var thing in ContentTree.HeldIn(asset))
        {
            if (thing.Hold.Shown is not { } shown || !Assets.Source.Has(shown) || figure.Transform.FindBelow(thing.Bone) is not { } hand) continue;
            var model = subjects.Copy(shown, hand.SceneObject);
            model.Transform.SetLocal(thing.Hold.Position, thing.Hold.Rotation, new Vector3(thing.Hold.Scale));
            held.Add((thing, model));
        }
        if (options.AimDegrees is { } degrees) Aim(degrees);
    }

    /// <summary>Seconds of one of some even moments. A loop's last is not its first again.</summary>
    public float TimeOf(int moment, int count) => count == 1 ? clip.Length / 2 : clip.Length * moment / (clip.Loops ? count : count - 1);

    public SceneObject Show(float seconds)
    {
        for (var layer = 0; layer < animator.LayerCount; layer++) animator.Play("clip", layer, seconds / clip.Length);
        // A thing that both hands hold is shown once.
        var shown = new HashSet<string?>();
        foreach (var (thing, model) in held) model.Active = thing.IsHeldAt(seconds) && shown.Add(thing.Hold.Shown);
        FrameLoop.RunFrame(0);
        return figure;
    }

    void Aim(float degrees)
    {
        var ik = figure.Add<AimIk>();
        ik.Bones = [.. aimChain.Select(link => figure.Transform.FindBelow(link.Bone)!)];
        ik.Weights = [.. aimChain.Select(static link => link.Weight)];
        ik.Aimed = figure.Transform.FindBelow("Bip001 Head") ?? throw new PreviewException("Only a figure of the cast can aim.");
        ik.Target = ik.Aimed.Position + Vector3.Transform(Vector3.UnitZ * AimMetres, Maths.Euler(-degrees, 0, 0));
    }
}
