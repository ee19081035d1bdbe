/*
 * Checks the rules by which team members follow each other before a jump. Each case plays a string
 * of steps on four members, A to D, then compares the leaders with the expected text and checks
 * that both sides of the relation agree.
 */
namespace Tavrin.Battle.Tests.Teams;

public sealed class JumpFollowingTests
{
    /// <summary>
    /// Steps: "A>B" A follows B, "A-" A stops following, "A^B" A takes the lead from B, "A!" A jumps. The result names
    /// each leader with his followers in their order.
    /// </summary>
    [Theory]
    [InlineData("A>A", "")]
    [InlineData("B>C A>B", "C:BA")]
    [InlineData("C>A D>A A>B", "B:CDA")]
    [InlineData("B>A A>B", "A:B")]
    [InlineData("A>B A>C", "C:A")]
    [InlineData("A>C B>C A>C", "C:AB")]
    [InlineData("A>C B>C A- D-", "C:B")]
    [InlineData("B>A C>A B^A", "B:AC")]
    [InlineData("B>D C>A B^A", "B:AC")]
    [InlineData("B>A A^A", "A:B")]
    [InlineData("B>A A! C>A B^A A>D", "A:B")]
    public void Members_form_leaders_and_followers_and_nobody_has_two_leaders(string steps, string expected)
    {
        var members = new SyncDictTeamParachutingData();
        foreach (var name in "ABCD") members[name] = new TeamParachutingData { NetId = name };
        var following = new JumpFollowing(members);
        // In "C>A D>A A>B" A already leads C and D; on following B he brings them along and stands
        // behind them, which gives "B:CDA".
        foreach (var step in steps.Split(' '))
        {
            switch (step[1])
            {
                case '>': following.Follow(step[0], step[2]); break;
                case '^': following.HandOver(taker: step[0], giver: step[2]); break;
                // Arguments are evaluated from left to right, so Target is read before Cancel
                // clears it. Cancel must return true only for one who followed somebody.
                case '-': Assert.Equal(members[step[0]].Target > 0, following.Cancel(step[0])); break;
                case '!': members[step[0]].IsJump = true; break;
            }
        }

        var leaders = members.Values.Where(member => member.Follow!.Length > 0).ToList();
        Assert.Equal(expected, string.Join(' ', leaders.Select(l => $"{(char)l.NetId}:{string.Concat(l.Follow!.Select(id => (char)id))}")));
        // Whoever is in no leader's list must have the target -1.
        foreach (var member in members.Values)
            Assert.Equal((int?)leaders.Find(l => l.Follow!.Contains(member.NetId))?.NetId ?? -1, member.Target);
    }
}
