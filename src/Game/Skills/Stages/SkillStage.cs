/*
 * Gathers the numbered columns of a skill row into one value, so that the stage states need not
 * know which number they read. SkillBaseState.Columns calls Of with the distance of the current
 * stage from CHECK_STATE. The client states then take gesture, effects and sounds, the server
 * states the buffs, and both take the limits. A number without an arm, such as 0 or 6, throws.
 */
using Tavrin.Config;

namespace Tavrin.Skills;

/// <summary>The eight columns of <c>ActiveSkill</c> that make one stage.</summary>
public readonly record struct SkillStage(
    string Action, string[] Effects, int[] EffectPoints, string[] Sounds, int[] SoundIds, int Milliseconds, int[] Buffs, int[] Limits)
{
    /// <summary>
    /// Must agree with the arms of Of: one more stage needs its columns in the row, an index value
    /// and an arm there.
    /// </summary>
    public const int Count = 5;

    /// <param name="number">From 1 to <see cref="Count"/>.</param>
    public static SkillStage Of(Configs.ActiveSkillItem row, int number) => (SkillExpressionIndexType)number switch
    {
        SkillExpressionIndexType.ONE => new(
            row.ActionStage1, row.EffectStage1, row.EffectTypeStage1, row.SoundStage1, row.SoundStage1ID, row.TimeStage1, row.BuffStage1, row.MoveBooStage1),
        SkillExpressionIndexType.TWO => new(
            row.ActionStage2, row.EffectStage2, row.EffectTypeStage2, row.SoundStage2, row.SoundStage2ID, row.TimeStage2, row.BuffStage2, row.MoveBooStage2),
        SkillExpressionIndexType.THREE => new(
            row.ActionStage3, row.EffectStage3, row.EffectTypeStage3, row.SoundStage3, row.SoundStage3ID, row.TimeStage3, row.BuffStage3, row.MoveBooStage3),
        SkillExpressionIndexType.FOUR => new(
            row.ActionStage4, row.EffectStage4, row.EffectTypeStage4, row.SoundStage4, row.SoundStage4ID, row.TimeStage4, row.BuffStage4, row.MoveBooStage4),
        SkillExpressionIndexType.FIVE => new(
            row.ActionStage5, row.EffectStage5, row.EffectTypeStage5, row.SoundStage5, row.SoundStage5ID, row.TimeStage5, row.BuffStage5, row.MoveBooStage5),
        _ => throw new ArgumentOutOfRangeException(nameof(number)),
    };
}
