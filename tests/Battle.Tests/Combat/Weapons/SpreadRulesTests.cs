/*
 * Checks the arithmetic of SpreadRules with plain numbers and no battle: where pellets go in their
 * cone, how wide the cone is after a shot, and which step of a recoil pattern is due. The spread
 * cases read their limits from one made-up weapon row.
 */
using System.Numerics;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests;

public class SpreadRulesTests
{
    static readonly Configs.WeaponItem gun = new()
    {
        AccRange_Base = 1,
        AccRange_Max = 3,
        AccAdd1 = 0.1f,
        AccAdd2 = 0.2f,
        ScopeIronRate = 0.5f,
        ScopeAccRange_Base = 0.2f,
        ScopeAccRange_Max = 2.5f,
        ScopeAccAdd1 = 0.01f,
        ScopeAccAdd2 = 0.02f,
    };

    [Fact]
    public void Pellets_fill_their_cone_and_stay_in_it()
    {
        var aim = Maths.Euler(-30, 120, 0);
        var ahead = Vector3.Transform(Vector3.UnitZ, aim);
        var angles = Enumerable.Range(0, 2000)
            .Select(_ => Maths.Angle(ahead, SpreadRules.PelletDirection(aim, 2, new(Randoms.Range(-1f, 1f), Randoms.Range(-1f, 1f))))).ToList();
        // The samples are random, so the edge is only approached: among 2000 pellets the widest
        // must come within 0.02 degrees of the 2 degree edge, and may pass it by no more than 0.01
        // for rounding.
        Assert.InRange(angles.Max(), 1.98f, 2.01f);
        Assert.InRange(angles.Min(), 0, 0.2f);
    }

    /// <summary>
    /// The sample (0.9, -0.9) is about 1.27 long and so outside the unit circle. Its X keeps its
    /// sign while its Y must turn positive.
    /// </summary>
    [Fact]
    public void A_sample_below_the_cone_goes_to_its_upper_edge() =>
        Assert.True(SpreadRules.PelletDirection(Quaternion.Identity, 2, new(0.9f, -0.9f)) is { X: > 0, Y: > 0 });

    /// <summary>
    /// From a spread of 2, twenty shots at the hip stop at AccRange_Max, 3. The first shot in iron
    /// sights gives ScopeAccRange_Base times ScopeIronRate, 0.2 * 0.5 = 0.1.
    /// </summary>
    [Theory]
    [InlineData(ESight.Hip, 1, 1), InlineData(ESight.Hip, 3, 2.5f), InlineData(ESight.Hip, 20, 3)]
    [InlineData(ESight.Iron, 1, 0.1f), InlineData(ESight.Iron, 3, 1.25f)]
    [InlineData(ESight.Magnified, 1, 0.2f), InlineData(ESight.Magnified, 3, 2.05f)]
    public void A_first_shot_is_at_rest_and_later_ones_widen_the_cone(ESight sight, float shots, float spread) =>
        Assert.Equal(spread, SpreadRules.AfterShot(gun, sight, spread: 2, shots), 0.001f);

    /// <summary>
    /// A counter between two steps takes the higher one, 1.4 giving 2. Past the end the last step
    /// stays: 45 in a pattern of 30 gives 29.
    /// </summary>
    [Theory, InlineData(1, 30, 1), InlineData(1.4f, 30, 2), InlineData(45, 30, 29), InlineData(3, 1, 0)]
    public void A_spray_goes_on_in_its_pattern_where_the_counter_stands(float shots, int length, int index) =>
        Assert.Equal(index, SpreadRules.RecoilIndex(shots, length));
}
