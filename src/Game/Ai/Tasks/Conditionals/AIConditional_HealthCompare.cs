/*
 * Tests a character's health against two optional thresholds that share one operator. Either
 * comparison is enough; with both switched off, or with nobody there, the test fails.
 */
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Compares somebody's health with <see cref="Blood"/>, its share with <see cref="Ratio"/>, or either.</summary>
public sealed class AIConditional_HealthCompare : AIConditionalBase
{
    public SharedActor Actor = new();
    public SharedBool CompareValue = new();
    public SharedFloat Blood = new();
    public SharedBool CompareRatio = new();
    public SharedFloat Ratio = new();
    public Operation operation;

    public enum Operation
    {
        LessThan,
        LessThanOrEqualTo,
        EqualTo,
        NotEqualTo,
        GreaterThanOrEqualTo,
        GreaterThan,
    }

    /// <summary>
    /// Equality is exact, with no tolerance for rounding, which matters for shares. A value outside
    /// the enum gives false.
    /// </summary>
    public static bool CompareOp(float a, float b, Operation operation) => operation switch
    {
        Operation.LessThan => a < b,
        Operation.LessThanOrEqualTo => a <= b,
        Operation.EqualTo => a == b,
        Operation.NotEqualTo => a != b,
        Operation.GreaterThanOrEqualTo => a >= b,
        Operation.GreaterThan => a > b,
        _ => false,
    };

    /// <summary>
    /// With 30 health of 100 and LessThan, a Blood of 20 fails, but a Ratio of 0.5 still makes it
    /// hold, as 0.3 &lt; 0.5.
    /// </summary>
    protected override bool Holds() =>
        Actor.Present?.Core.CharData is { } data
        && ((CompareValue.Value && CompareOp(data.currentHealth, Blood.Value, operation))
            || (CompareRatio.Value && CompareOp(BotRules.HealthShare(data), Ratio.Value, operation)));
}
