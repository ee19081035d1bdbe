/*
 * Holds the numbers for a jumper's flight, taken from two rows of the battle config. Instace reads
 * the rows on first use and passes them to Of, which sorts their entries into named fields.
 * ServerAirshipControl then picks the flight or the deceleration set by fly level, and keeps the
 * falling speed within the shared bounds.
 */
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>How a jumper flies: "flight" with folded wings, "deceleration" with open ones. Metres, seconds and degrees.</summary>
public sealed class AirshipConfigCache
{
    const int FlightRow = 36, DecelerationRow = 37;

    static AirshipConfigCache? instance;

    public float flightSpeed, flightSubductionAngle, flightDownAcc, flightAngularVelocity;
    public float decelerationSpeed, decelerationSubductionAngle, decelerationDownAcc, decelerationAngularVelocity;
    /// <summary>The bounds of the falling speed.</summary>
    public float downAccMin, downAccMax;
    /// <summary>The bounds of the falling speed in a dive.</summary>
    public float subductionDownAccMin, subductionDownAccMax;

    /// <summary>
    /// After a statics reset the next use of Instace reads the rows again.
    /// </summary>
    static AirshipConfigCache() => Statics.OnReset(() => instance = null);

    public static AirshipConfigCache Instace =>
        instance ??= Of(BattleConfigUtils.GetBattleConfigFloat(FlightRow), BattleConfigUtils.GetBattleConfigFloat(DecelerationRow));

    /// <summary>
    /// Entries go by position, and a row that is too short leaves 0 in the fields it lacks. The
    /// third deceleration entry changes sign: a 5 becomes −5, so open wings slow the fall step by
    /// step until the lower bound holds it.
    /// </summary>
    public static AirshipConfigCache Of(List<float> flight, List<float> deceleration) => new()
    {
        flightSpeed = flight.ElementAtOrDefault(0),
        flightSubductionAngle = flight.ElementAtOrDefault(1),
        flightDownAcc = flight.ElementAtOrDefault(2),
        downAccMax = flight.ElementAtOrDefault(3),
        subductionDownAccMax = flight.ElementAtOrDefault(4),
        flightAngularVelocity = flight.ElementAtOrDefault(5),
        decelerationSpeed = deceleration.ElementAtOrDefault(0),
        decelerationSubductionAngle = deceleration.ElementAtOrDefault(1),
        decelerationDownAcc = -deceleration.ElementAtOrDefault(2),
        downAccMin = deceleration.ElementAtOrDefault(3),
        subductionDownAccMin = deceleration.ElementAtOrDefault(4),
        decelerationAngularVelocity = deceleration.ElementAtOrDefault(5),
    };
}
