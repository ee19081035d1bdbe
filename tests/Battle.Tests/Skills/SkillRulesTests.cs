/*
 * Tests the arithmetic behind the skills without a running battle: box collisions, transfer
 * distances, countdowns, throw checks, area timing and the conditions of the button. Each test
 * calls one rule directly with numbers on both sides of its limit, so a changed comparison or
 * rounding shows up as one failing row.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Skills;

namespace Tavrin.Battle.Tests;

public sealed class SkillRulesTests
{
    /// <summary>
    /// Side 2 around the origin, so each face lies 1 away from the centre.
    /// </summary>
    static readonly BoxBounds cube = BodyBoxes.At(Vector3.Zero, new(2), Quaternion.Identity);

    /// <summary>
    /// Touching counts as meeting: unturned boxes meet up to 1 + 1 = 2. A turn of 45 degrees points
    /// an edge at the cube, which gives 1 + 1.414 = 2.414. On the diagonal, 1.7 in x and z is a
    /// distance of 2.404 and still meets, while 1.72 is 2.432 and does not.
    /// </summary>
    [Theory]
    [InlineData(2, 0, 0, 0, 0, true), InlineData(2.01f, 0, 0, 0, 0, false)]
    [InlineData(2.4f, 0, 0, 45, 0, true), InlineData(2.42f, 0, 0, 45, 0, false)]
    [InlineData(1.7f, 0, 1.7f, 45, 0, true), InlineData(1.72f, 0, 1.72f, 45, 0, false)]
    // A corner before a face of the other.
    [InlineData(1.57f, 1.57f, 1.57f, 45, -35.264f, true), InlineData(1.59f, 1.59f, 1.59f, 45, -35.264f, false)]
    // Edge across edge: no face parts these.
    [InlineData(1.99f, 0, 1.99f, 45, 45, true), InlineData(2.02f, 0, 2.02f, 45, 45, false)]
    public void Boxes_meet_until_a_face_or_a_pair_of_edges_parts_them(float x, float y, float z, float yaw, float pitch, bool meet)
    {
        var other = BodyBoxes.At(new(x, y, z), new(2), Maths.Euler(new Vector3(pitch, yaw, 0)));
        // Asked in both orders, because the answer must not depend on which box comes first.
        Assert.Equal((meet, meet), (CollisionDetection.IntersectBoxBox(cube, other), CollisionDetection.IntersectBoxBox(other, cube)));
    }

    /// <summary>
    /// The distance is squared, and zero inside. From 3 to the face at 1 it is 2, squared 4. Turned
    /// by 45 degrees the edge reaches 1.4142, and 3.4142 is again 2 away.
    /// </summary>
    [Theory, InlineData(0, 0.5f, 0), InlineData(0, 3, 4), InlineData(45, 3.4142f, 4)]
    public void The_distance_to_a_box_follows_its_turn(float yaw, float x, float squared) =>
        Assert.Equal(squared, CollisionDetection.SqrDistanceBoxPoint(cube with { rotation = Maths.Euler(new Vector3(0, yaw, 0)) }, new(x, 0, 0)), 0.001f);

    [Theory, InlineData(1, 0), InlineData(0, 1), InlineData(0, -1), InlineData(-1, 0)]
    public void A_transfer_ends_in_the_sector_toward_the_safe_area_and_not_far_beyond_its_middle(float x, float z)
    {
        var from = new Vector3(300, 0, 400);
        var toward = new Vector3(x, 0, z);
        // Draw is random, so its limits are tried many times.
        for (var i = 0; i < 50; i++)
        {
            // A goal at 700 leaves the full range of 150 to 200. One at 170 caps it there, one at
            // 40 is nearer than the minimum and is hit exactly, and one at 2 still gives a way of
            // 15.
            foreach (var (goal, least, most) in ((float, float, float)[])[(700, 150, 200), (170, 150, 170), (40, 40, 40), (2, 15, 15)])
            {
                var way = new SkillTransferSetting(MaxDistance: 200, MinDistance: 150, Angle: 10).Draw(from, from + toward * goal) - from;
                Assert.InRange(way.Length(), least - 0.1f, most + 0.1f);
                // The cosine of 10 degrees is 0.9848, so the way may turn that far to either side.
                Assert.InRange(Vector3.Dot(Vector3.Normalize(way), toward), 0.984f, 1.001f);
            }
        }
    }

    [Theory, InlineData(10), InlineData(33), InlineData(250)]
    public void A_countdown_is_over_a_tick_after_its_time_at_any_frame_rate(int frameMilliseconds)
    {
        var countdown = new SkillCountdown();
        // The second round shows that Start clears what the first left behind.
        for (var use = 0; use < 2; use++)
        {
            countdown.Start(1000);
            var milliseconds = 0;
            for (; !countdown.IsOver; milliseconds += frameMilliseconds) countdown.Advance(frameMilliseconds);
            // Over at the first frame that reaches 1100. With frames of 33 that is 1122, and with
            // 250 it is 1250.
            Assert.InRange(milliseconds, 1100, 1099 + frameMilliseconds);
        }
    }

    [Theory, InlineData(float.NaN), InlineData(float.PositiveInfinity), InlineData(0)]
    public void A_throw_of_broken_numbers_goes_forward_from_the_hand(float number)
    {
        var hand = new Vector3(50, 1, 50);
        // The bad values stand in every field, and each is replaced: the index by 1, the direction
        // by forward, the place by the hand and the speed by 15. Zero is bad as well, since it has
        // no direction and its place is far from the hand.
        var aim = SkillRules.CheckedThrow(new(7, new(number), new(number), number), hand, Vector3.UnitZ, speed: 15);
        Assert.Equal(new(1, Vector3.UnitZ, hand, 15), aim);
    }

    /// <summary>
    /// Waiting ends at 500 and activity after 500 + 1000 = 1500, both limits counting as active.
    /// With an interval of 50, millisecond 549 is no multiple and gives null, while 550 is one. An
    /// interval of 0 must not break the division.
    /// </summary>
    [Theory]
    [InlineData(1, 499, SkillRangeCompState.WAIT), InlineData(1, 500, SkillRangeCompState.ACTIVE)]
    [InlineData(1, 1500, SkillRangeCompState.ACTIVE), InlineData(0, 1500.5, SkillRangeCompState.END)]
    [InlineData(50, 549.9, null), InlineData(50, 550.9, SkillRangeCompState.ACTIVE)]
    public void An_area_steps_only_at_multiples_of_its_interval(int interval, double milliseconds, SkillRangeCompState? state) =>
        Assert.Equal(state, SkillRangeComp.StateAfter(new() { ActiveDelayTime = 500, ActiveTime = 1000, IntervalTime = interval }, milliseconds));

    /// <summary>
    /// Counted from zero, digit 3 allows lying prone and digit 1 being in the air. On a ride digits
    /// 6 and 7 are both needed; one alone is refused.
    /// </summary>
    [Theory]
    [InlineData("10000000", eActorState.Squat, false, false, true), InlineData("10000000", eActorState.Swimming, false, false, false)]
    [InlineData("10001000", eActorState.Prone, false, false, false), InlineData("00010000", eActorState.Prone, false, false, true)]
    [InlineData("10000000", eActorState.Stand, true, false, false), InlineData("11000000", eActorState.Stand, true, false, true)]
    [InlineData("10000010", eActorState.Stand, false, true, false), InlineData("10000001", eActorState.Stand, false, true, false)]
    [InlineData("10000011", eActorState.Stand, false, true, true)]
    public void The_button_needs_leave_for_the_pose_and_for_air_and_rides(string conditions, eActorState pose, bool isInAir, bool isOnRide, bool isAllowed)
    {
        // Each character becomes its number: '1' - '0' is 1.
        var row = new Configs.ActiveSkillItem { UseCondition = [.. conditions.Select(static digit => digit - '0')] };
        Assert.Equal(isAllowed, row.ButtonAllows(pose, isInAir, isMounted: false, isOnRide));
    }
}
