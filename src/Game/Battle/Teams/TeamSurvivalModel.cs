using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>A Survival team. Its members see each other at any distance, and may follow each other from the airship.</summary>
public sealed partial class TeamSurvivalModel : TeamModel
{
    /// <summary>By network id, in the order of joining.</summary>
    public readonly SyncDictTeamParachutingData TeamParachutingData = new();

    JumpFollowing Following => new(TeamParachutingData);

    public TeamParachutingData[] GetTeamMemberParachutingData() => [.. TeamParachutingData.Values];

    /// <summary>On the server this is the live record.</summary>
    public TeamParachutingData? GetTeamMemberParachutingData(uint member) => TeamParachutingData.GetValueOrDefault(member);

    /// <summary>A member's place in the order of joining; −1 for an outsider.</summary>
    public int GetIdx(uint member) => TeamParachutingData.Keys.ToList().IndexOf(member);

    /// <summary>0 in an empty team.</summary>
    public uint GetFirstMember() => TeamParachutingData.Keys.FirstOrDefault();

    /// <summary>A member's place among a leader's followers; −1 if he is none of them, and 0 if there is no such leader.</summary>
    public int GetFollowIdx(uint leader, uint member) =>
        GetTeamMemberParachutingData(leader) is { } record ? Array.IndexOf(record.Follow ?? [], member) : 0;

    public override void AddMember(NetworkIdentity player, string? playerId, string? name, string? teamId)
    {
        base.AddMember(player, playerId, name, teamId);
        if (player.Get<CharacterNetCore>()?.PlayedBy is { } connection)
        {
            teamVisibility.AddObs(connection);
            teamVisibility.RebuildObservers();
        }
        if (!TeamParachutingData.ContainsKey(player.NetId))
            TeamParachutingData[player.NetId] = new TeamParachutingData { NetId = player.NetId, PlayerID = playerId };
    }

    public override void EachOtherAddObs(uint playerNetId)
    {
        if (!TeamMemberCharacterNetCore.TryGetValue(playerNetId, out var player)) return;
        foreach (var (netId, member) in TeamMemberCharacterNetCore)
        {
            if (!member.IsAlive()) continue;
            member.CheckerComp?.AddObs(ConnectionOf(playerNetId));
            player.CheckerComp?.AddObs(ConnectionOf(netId));
        }
    }

    public void OnFollow(uint self, uint target) => Following.Follow(self, target);

    /// <summary>Follows whoever joined first.</summary>
    public void OnDefaultFollow(uint member) => OnFollow(member, GetFirstMember());

    /// <inheritdoc cref="JumpFollowing.Cancel"/>
    public bool OnCancelFollow(uint self) => Following.Cancel(self);

    /// <summary>The first takes the lead from the second.</summary>
    public void TransferSuccess(uint self, uint target) => Following.HandOver(taker: self, giver: target);

    public void OnMemberJump(uint member) => Change(member, static record => record.IsJump = true);

    /// <summary>Nobody can follow a dead one off the airship.</summary>
    public void OnMemberDied(uint member)
    {
        Following.Disband(member);
        OnMemberJump(member);
    }

    /// <summary>The time to jump has come, and he is not there to do it.</summary>
    public void OnMemberAwayAtJump(uint member) => Following.Disband(member);

    public void OnMemberOnGround(uint member) => Change(member, static record => record.OnGround = true);

    public override void onClientAddListener()
    {
        base.onClientAddListener();
        EventCenter.register(Events.Init_MTeam, OnInitTeamData);
    }

    public override void onClientRemoveListener()
    {
        base.onClientRemoveListener();
        EventCenter.unRegister(Events.Init_MTeam, OnInitTeamData);
    }

    public override void onClientStart()
    {
        base.onClientStart();
        TeamParachutingData.Changed += OnParachutingDataChanged;
        OnInitTeamData();
    }

    protected override void TeamDataCallback(EDictionaryChange change, uint netId, TeamData member)
    {
        base.TeamDataCallback(change, netId, member);
        PassMembersOn();
    }

    Connection? ConnectionOf(uint member) => TeamMemberCharacterNetCore.GetValueOrDefault(member)?.PlayedBy;

    void Change(uint member, Action<TeamParachutingData> change)
    {
        if (GetTeamMemberParachutingData(member) is not { } record) return;
        change(record);
        TeamParachutingData.Resend(member);
    }

    void OnParachutingDataChanged(EDictionaryChange change, uint netId, TeamParachutingData record)
    {
        if (IsLocalTeam) EventCenter.fire(Events.UPDATE_TEAM_PARACHUTING_INFO, GetTeamMemberParachutingData());
    }

    void OnInitTeamData()
    {
        PassMembersOn();
        foreach (var (netId, mark) in MarkPosData) PassMarkOn(netId, mark);
    }

    void PassMembersOn()
    {
        if (IsLocalTeam) EventCenter.fire(Events.UPDATE_TEAM_INFO, GetAllTeamDataArr());
    }
}
