using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>A team: its members and their marks on the map. Only its members and their spectators are sent it.</summary>
public partial class TeamModel : NetWorkBehaviourBase
{
    /// <summary>By network id. Whoever dies stays a member.</summary>
    public readonly SyncDictTeamData TeamData = new();
    public readonly SyncDictMarkPos MarkPosData = new();

    [Synced] public partial string? TeamID { get; set; }

    /// <inheritdoc cref="TeamID"/>
    public string? NetworkTeamID
    {
        get => TeamID;
        set => TeamID = value;
    }

    /// <summary>On the server: the members' hubs.</summary>
    public Dictionary<uint, CharacterNetCore> TeamMemberCharacterNetCore { get; } = [];

    public TeamVisibility teamVisibility => field ??= Get<TeamVisibility>()!;

    /// <summary>
    /// Whether it is the team of this client. A host starts the enemies' teams too; those must say nothing, or the
    /// player would take them for his own.
    /// </summary>
    protected bool IsLocalTeam => Identity.IsSeenByLocalClient;

    public string? GetTeamID() => TeamID;

    public bool InTeam(uint netId) => TeamData.ContainsKey(netId);

    public bool IsTeammate(uint netId) => InTeam(netId);

    public TeamData? GetTeamMemberData(uint netId) => TeamData.GetValueOrDefault(netId);

    public SyncDictTeamData GetAllTeamData() => TeamData;

    public TeamData[] GetAllTeamDataArr() => [.. TeamData.Values];

    /// <inheritdoc cref="TeamMemberCharacterNetCore"/>
    public Dictionary<uint, CharacterNetCore> getTeamMembers() => TeamMemberCharacterNetCore;

    /// <summary>A new dictionary of the members whose characters are in this process.</summary>
    public Dictionary<uint, CharacterNetCore> GetTeamCharacters()
    {
        var characters = new Dictionary<uint, CharacterNetCore>();
        foreach (var (netId, _) in TeamData)
            if (GetTeamCharacter(netId) is { } character) characters[netId] = character;
        return characters;
    }

    /// <summary>Null for an outsider, and for a member whose character is not in this process.</summary>
    public CharacterNetCore? GetTeamCharacter(uint netId) => InTeam(netId) ? BattleHelper.GetNetWorkIdentityComp<CharacterNetCore>(netId) : null;

    /// <summary>On the server. A member who joins again changes nothing.</summary>
    public virtual void AddMember(NetworkIdentity player, string? playerId, string? name, string? teamId)
    {
        if (InTeam(player.NetId)) return;
        var core = player.Get<CharacterNetCore>()!;
        TeamData[player.NetId] = new TeamData
        {
            NetId = player.NetId,
            PlayerID = playerId,
            Name = name,
            Num = TeamData.Count,
            TeamID = teamId,
            PersonNumber = core.CharData.IsRealPlayer ? TeamData.Values.Count(static member => member.PersonNumber > 0) + 1 : 0,
        };
        core.teamModel = this;
        RegisterEvent(player);
        TeamMemberCharacterNetCore[player.NetId] = core;
    }

    /// <summary>On the server: a member has been bound to his connection.</summary>
    public virtual void EachOtherAddObs(uint playerNetId) { }

    /// <summary>On the server: sets or hides a member's mark.</summary>
    public void MarkPos(bool isHide, uint netId, Vector2 pos) => MarkPosData[netId] = new MarkPosData { IsHide = isHide, MarkPos = pos };

    /// <summary>The same for a dead member, through his spectator.</summary>
    public void MarkPosBySoul(bool isHide, uint netId, Vector2 pos) => MarkPos(isHide, netId, pos);

    /// <summary>On the server: a member has gone home. Nobody else could take his mark away.</summary>
    public void ForgetMark(uint netId)
    {
        if (MarkPosData.TryGetValue(netId, out var mark) && !mark.IsHide) MarkPos(isHide: true, netId, mark.MarkPos);
    }

    /// <summary>On the server: a spectator sees the team and all its members from now on.</summary>
    public void AddObsForSoul(Connection? connection)
    {
        Log.log("AddObsForSoul", TeamID);
        teamVisibility.AddObs(connection);
        teamVisibility.RebuildObservers();
        foreach (var member in TeamMemberCharacterNetCore.Values)
            if (member.IsAlive()) member.CheckerComp?.AddObs(connection);
    }

    /// <summary>On the server: a spectator no longer sees the team. Its members' checkers keep him.</summary>
    public void RemoveSoulFromObs(Connection? connection)
    {
        Log.log("RemoveSoulFromObs", TeamID);
        teamVisibility.RemoveObs(connection);
        teamVisibility.RebuildObservers();
    }

    public override void onClientAddListener() => EventCenter.register(Events.CLIENT_REQUEST_TEAMMODEL, OnInitTeamModel);

    public override void onClientRemoveListener() => EventCenter.unRegister(Events.CLIENT_REQUEST_TEAMMODEL, OnInitTeamModel);

    public override void onClientStart()
    {
        TeamData.Changed += TeamDataCallback;
        MarkPosData.Changed += (_, netId, mark) => PassMarkOn(netId, mark);
        OnInitTeamModel();
    }

    /// <summary>Announces the team to the client, if it is its own.</summary>
    public void OnInitTeamModel()
    {
        if (IsLocalTeam) EventCenter.fire(Events.CLIENT_RESPON_TEAMMODEL, this);
    }

    /// <summary>On the server: lets a new member's components speak to the team.</summary>
    protected virtual void RegisterEvent(NetworkIdentity player)
    {
        if (player.Get<TeamInteraction>() is { } interaction) interaction.TeamMateMark = MarkPos;
    }

    /// <summary>On a client: the members have changed.</summary>
    protected virtual void TeamDataCallback(EDictionaryChange change, uint netId, TeamData member)
    {
        if (IsLocalTeam) EventCenter.fire(Events.CLIENT_TEAM_NUMBER_CHANGE_EVENT);
    }

    protected void PassMarkOn(uint netId, MarkPosData mark)
    {
        if (IsLocalTeam) EventCenter.fire(Events.TeamMate_Mark_Transfer, mark.IsHide, netId, mark.MarkPos);
    }
}
