using Tavrin.Battle;

namespace Tavrin.Ui;

/// <summary>The two buttons on a team mate's card.</summary>
public readonly record struct FollowOptions(eTeamStatus First, eTeamStatus Second)
{
    static readonly FollowOptions nothing = new(eTeamStatus.InviteDirty, eTeamStatus.InviteDirty);

    public static FollowOptions For(TeamParachutingData mate, TeamParachutingData me)
    {
        if (me.Target == mate.NetId) return nothing with { First = eTeamStatus.CancelFollow };
        if (mate.IsJump) return nothing;
        if (mate.Target == me.NetId) return nothing with { First = eTeamStatus.Turn };
        if (me.Target >= 0 && mate.Target == me.Target) return nothing;
        return new(me.Follow is { Length: > 0 } ? eTeamStatus.Turn : eTeamStatus.Follow, eTeamStatus.Invite);
    }
}
