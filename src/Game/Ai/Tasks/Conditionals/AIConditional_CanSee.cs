using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>The target is in range, and the bot is clear of all cover: from two opposite corners of its box, it sees his chest.</summary>
public sealed class AIConditional_CanSee : AIConditionalBase
{
    public SharedActor Actor = new();
    public SharedFloat AttackRange = new();

    protected override bool Holds() =>
        Actor.Present is { } target
        && Maths.LevelDistance(Transform.Position, target.Transform.Position) <= AttackRange.Value
        && target.CharBone.GetBone(CharacterBonePartType.Spine1) is { } chest
        && actor.m_Controller is { Bounds: var box }
        && AIController.IsClear(box.Min, chest.Position)
        && AIController.IsClear(box.Max, chest.Position);
}
