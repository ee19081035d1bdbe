using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle;

/// <summary>On the server: puts each new player into the team that his creation message names. A solo match has no teams.</summary>
public sealed class TeamManager : NetBehaviourSingleBase
{
    const string TeamFolder = "Common/Prefabs/TeamModel/";

    /// <summary>By team id, in the order of their making.</summary>
    public readonly Dictionary<string, TeamModel> teamDict = [];

    public bool isTeamMode { get; private set; }

    /// <summary>The team template of the mode that is played.</summary>
    public static SceneObject? GetTeamModelPrefab()
    {
        switch (MapModeHelper.CurrentMapMode)
        {
            case EPlayMode.SurvivalMode or EPlayMode.TrainingMode:
                return BattleHelper.LoadResourcesPrefab(TeamFolder + "TeamSurvivalModel");
            case EPlayMode.AgainstMode:
                return BattleHelper.LoadResourcesPrefab(TeamFolder + "TeamAgainstModel");
            default:
                Log.logError("游戏模式错误");
                return null;
        }
    }

    /// <summary>The team of a player.</summary>
    public TeamModel? GetTeamModel(uint netId)
    {
        foreach (var team in teamDict.Values)
            if (team.InTeam(netId)) return team;
        return null;
    }

    public TeamModel? GetTeamModel(string? teamId) => teamDict.GetValueOrDefault(teamId ?? "");

    /// <summary>Null also for a team of another class.</summary>
    public T? GetTeamModel<T>(uint netId) where T : TeamModel => GetTeamModel(netId) as T;

    /// <inheritdoc cref="GetTeamModel{T}(uint)"/>
    public T? GetTeamModel<T>(string? teamId) where T : TeamModel => GetTeamModel(teamId) as T;

    public Dictionary<string, TeamModel> GetAllTeamModel() => teamDict;

    /// <summary>Whether a client plays a member of a team.</summary>
    public bool InTeam(string? teamId, Connection connection) =>
        connection.PlayerObject is { } player && GetTeamModel(teamId)?.InTeam(player.NetId) == true;

    /// <summary>Forgets the teams. Their objects live on.</summary>
    public void Clear() => teamDict.Clear();

    public override void onServerInit() => isTeamMode = !MatchRules.IsSolo;

    public override void onServerAddListener()
    {
        if (!isTeamMode) return;
        EventCenter.register(Events.SERVER_ADD_PLAYER, onServerAddPlayer);
        EventCenter.register(Events.SERVER_PLAYER_LINKED, onServerPlayerLinked);
    }

    public override void onServerRemoveListener()
    {
        if (!isTeamMode) return;
        EventCenter.unRegister(Events.SERVER_ADD_PLAYER, onServerAddPlayer);
        EventCenter.unRegister(Events.SERVER_PLAYER_LINKED, onServerPlayerLinked);
    }

    void onServerAddPlayer(NetworkIdentity player, CreatePlayerMessage message)
    {
        var teamId = message.TeamId ?? "";
        var team = GetTeamModel(teamId) ?? CreateTeam(teamId);
        if (team.IsAlive()) team.AddMember(player, message.PlayerID, message.RoleName, teamId);
    }

    void onServerPlayerLinked(uint playerNetId, int connectionId) => GetTeamModel(playerNetId)?.EachOtherAddObs(playerNetId);

    TeamModel? CreateTeam(string teamId)
    {
        if (GetTeamModelPrefab()?.Instantiate().Get<TeamModel>() is not { } team) return null;
        team.teamVisibility.TeamId = teamId;
        team.NetworkTeamID = teamId;
        teamDict[teamId] = team;
        NetworkServer.Spawn(team.SceneObject);
        return team;
    }
}
