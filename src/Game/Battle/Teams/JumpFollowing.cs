namespace Tavrin.Battle;

/// <summary>
/// The rules of who follows whom from the airship. There are leaders and their followers, never a chain. Records are
/// changed in place, since the flight reads them live, and then sent again.
/// </summary>
public readonly struct JumpFollowing(SyncDictTeamParachutingData members)
{
    const int Nobody = -1;

    /// <summary>A member follows another, or that one's leader, and brings his own followers along.</summary>
    public void Follow(uint self, uint target)
    {
        if (self == target || OnBoard(self) is not { } follower || OnBoard(target) is not { } leader) return;
        if (leader.Target > 0)
        {
            Follow(self, (uint)leader.Target);
            return;
        }
        if (follower.Target != target) LeaveList(self);
        follower.Target = (int)target;
        foreach (var id in follower.Follow ?? []) Follow(id, target);
        follower.Follow = [];
        if (Enter(leader, self)) members.Resend(target);
        members.Resend(self);
    }

    /// <summary>Whether he had followed somebody.</summary>
    public bool Cancel(uint self)
    {
        if (members.TryGetValue(self, out var follower))
        {
            if (follower.Target == Nobody) return false;
            follower.Target = Nobody;
            members.Resend(self);
        }
        return LeaveList(self);
    }

    /// <summary>Those on board follow him no more.</summary>
    public void Disband(uint leader)
    {
        foreach (var follower in OnBoard(leader)?.Follow ?? []) Cancel(follower);
    }

    /// <summary>The giver and all who followed him follow the taker.</summary>
    public void HandOver(uint taker, uint giver)
    {
        if (taker == giver || OnBoard(taker) is not { } leader || OnBoard(giver) is not { } former) return;
        LeaveList(taker);
        if (former.Target != taker) LeaveList(giver);
        leader.Target = Nobody;
        former.Target = (int)taker;
        Enter(leader, giver);
        foreach (var id in former.Follow ?? [])
        {
            if (!members.TryGetValue(id, out var follower)) continue;
            follower.Target = (int)taker;
            follower.Follow = [];
            Enter(leader, id);
            members.Resend(id);
        }
        former.Follow = [];
        members.Resend(giver);
        members.Resend(taker);
    }

    /// <summary>The record of a member who has not jumped yet.</summary>
    public TeamParachutingData? OnBoard(uint member) => members.TryGetValue(member, out var record) && !record.IsJump ? record : null;

    static bool Enter(TeamParachutingData leader, uint follower)
    {
        if (leader.Follow?.Contains(follower) == true) return false;
        leader.Follow = [.. leader.Follow ?? [], follower];
        return true;
    }

    /// <summary>Takes a member out of the list that holds him, so that he never jumps with two leaders.</summary>
    bool LeaveList(uint follower)
    {
        foreach (var (id, leader) in members)
        {
            if (leader.Follow?.Contains(follower) != true) continue;
            leader.Follow = Array.FindAll(leader.Follow, other => other != follower);
            members.Resend(id);
            return true;
        }
        return false;
    }
}
