using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>Lets nobody see a team's object but its members and those who are added.</summary>
public sealed class TeamVisibility : NetworkVisibility
{
    readonly HashSet<Connection> obs = [];

    public string? TeamId { get; set; }

    /// <summary>It counts from the next <see cref="RebuildObservers"/>.</summary>
    public void AddObs(Connection? connection)
    {
        if (connection != null) obs.Add(connection);
    }

    /// <inheritdoc cref="AddObs"/>
    public void RemoveObs(Connection? connection)
    {
        if (connection != null) obs.Remove(connection);
    }

    public void RebuildObservers() => Identity.RebuildObservers();

    protected override bool OnCheckObserver(Connection connection)
    {
        if (BattleHelper.GetNetManager<TeamManager>()?.InTeam(TeamId, connection) != true) return false;
        obs.Add(connection);
        return true;
    }

    protected override void OnRebuildObservers(HashSet<Connection> observers, bool initial) => observers.UnionWith(obs);

    // Only a spectator comes to see a team after its start. A remote client gets the object anew then; a host's must be told.
    protected override void OnSetHostVisibility(bool visible)
    {
        if (visible) Get<TeamModel>()?.OnInitTeamModel();
    }
}
