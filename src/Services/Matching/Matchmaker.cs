using Md;
using Tavrin.Engine;
using Tavrin.Services.Fleet;
using Tavrin.Services.Lobby;

namespace Tavrin.Services.Matching;

/// <summary>Makes rounds of those who wait, and finds each round a server.</summary>
sealed class Matchmaker(LobbyState state, LocalFleet fleet, string backendUrl, int leastHumans)
{
    const int MostTries = 2;

    /// <summary>A server's last reports may still be under way when it is done.</summary>
    static readonly TimeSpan keyGrace = TimeSpan.FromSeconds(10);

    /// <summary>From the word that a battle is ready to the first player's arrival, on a slow machine.</summary>
    static readonly TimeSpan longestWay = TimeSpan.FromSeconds(15);

    readonly List<Ticket> queue = [];

    /// <summary>A new wish replaces the player's last, and gives up his last battle. Whoever has left one with friends, or against them, goes back to it while he can.</summary>
    public Ticket Enqueue(LobbyPlayer player, MatchKind kind, string teamKey)
    {
        GiveUp(player);
        player.Ticket = new Ticket(player, kind, teamKey, state.Now);
        if (FindLeftSeat(player.Ticket) is { } seat)
        {
            seat.IsGivenUp = false;
            player.Ticket.Seat = seat;
            // While the battle is made ready, he is told with the others.
            if (seat.Round.WasActive) player.Ticket.Status = MATCH_STATUS.MatchCompleted;
        }
        else
        {
            queue.Add(player.Ticket);
        }
        return player.Ticket;
    }

    /// <summary>He neither waits for a match any more, nor returns to his battle.</summary>
    public void GiveUp(LobbyPlayer player)
    {
        if (player.Ticket is not { } ticket) return;
        queue.Remove(ticket);
        ticket.Status = MATCH_STATUS.MatchCanceled;
        ticket.Seat?.IsGivenUp = true;
    }

    /// <summary>The friends for whom a search waits: they have not asked for the same match yet.</summary>
    public List<LobbyPlayer> AwaitedBy(Ticket ticket)
    {
        var party = queue.FindAll(each => each.Kind == ticket.Kind && each.TeamKey == ticket.TeamKey);
        if (ticket.TeamKey == "" || party.Count >= ticket.Kind.TeamSize || party.Exists(static each => each.GoesWithoutFriends)) return [];
        return [.. Party.ExpectedBy(ticket.Player, state).Where(mate => !party.Exists(each => each.Player == mate))];
    }

    /// <summary>
    /// The code of the match for which a friend waits and has room for the guest. Of those who wait for different ones, all are invited to the one
    /// that was wished for first; in one mode, those with the smaller team, who may have pressed Play before they saw all friends.
    /// </summary>
    public string? Invitation(LobbyPlayer host, LobbyPlayer guest)
    {
        if (!host.IsWaiting || guest.IsInBattle || host.Ticket is not { GoesWithoutFriends: false } ticket || IsOutgrown(ticket)) return null;
        if (guest.IsWaiting && (guest.Ticket!.Kind == ticket.Kind || (!IsOutgrown(guest.Ticket) && FirstWish(guest.Ticket) < FirstWish(ticket)))) return null;
        return queue.Count(each => each.Kind == ticket.Kind && each.TeamKey == ticket.TeamKey) < ticket.Kind.TeamSize ? ticket.Kind.Code : null;
    }

    public void Tick()
    {
        foreach (var waiting in queue.Where(ticket => AwaitedBy(ticket).Count == 0).GroupBy(static ticket => ticket.Kind).ToList())
            if (IsComplete(waiting.Key, [.. waiting])) MakeRound(waiting.Key, TakeParties(waiting, waiting.Key.MostPlayers));
        foreach (var round in state.Rounds) Advance(round);
        state.Rounds.RemoveAll(round => state.Now - round.FinishedAt > keyGrace);
    }

    /// <summary>In order of arrival, but a party for which there is no room left waits as a whole for the next round.</summary>
    static List<Ticket> TakeParties(IEnumerable<Ticket> waiting, int places)
    {
        var taken = new List<Ticket>();
        foreach (var party in waiting.GroupBy(static ticket => ticket.TeamKey == "" ? ticket.Id : ticket.TeamKey))
            if (taken.Count == 0 || taken.Count + party.Count() <= places) taken.AddRange(party.Take(places));
        return taken;
    }

    /// <summary>
    /// Until the warm-up is over his place is free; with two sides, a bot then has it, and gives it back. Friends with a team code go to
    /// each other, and first to one who waits. Those who fight against each other have none, or each his own.
    /// </summary>
    Seat? FindLeftSeat(Ticket ticket)
    {
        if (ticket.TeamKey != "" && FirstWish(ticket) >= 0) return null;
        var friends = Party.ExpectedBy(ticket.Player, state).ToHashSet();
        return state.Rounds
            .Where(round => round.TakesPlayersBack && round.Kind == ticket.Kind)
            .Select(round => round.Seats.Find(seat => seat.Player == ticket.Player))
            .FirstOrDefault(own => own?.TeamKey == ticket.TeamKey && own.Round.Seats.Exists(seat => !seat.IsGivenUp && (friends.Count == 0 || friends.Contains(seat.Player))));
    }

    /// <summary>The place in the queue of the first among friends who wants this match.</summary>
    int FirstWish(Ticket ticket) => queue.FindIndex(each => each.Kind == ticket.Kind && each.TeamKey == ticket.TeamKey);

    /// <summary>A friend waits for the same mode with a larger team.</summary>
    bool IsOutgrown(Ticket ticket) => queue.Exists(each =>
        each.TeamKey == ticket.TeamKey && !each.GoesWithoutFriends && each.Kind.Mode == ticket.Kind.Mode && each.Kind.TeamSize > ticket.Kind.TeamSize);

    bool IsComplete(MatchKind kind, List<Ticket> waiting)
    {
        if (waiting.Count >= kind.MostPlayers) return true;
        if (waiting.Count < leastHumans) return false;
        var couldCome = state.Players.Values.Count(player => player.IsOnline && !player.IsInBattle && !IsLeftBehind(player));
        return waiting.Count >= couldCome || state.Now - waiting[0].Since >= kind.LongestWait;
    }

    bool IsLeftBehind(LobbyPlayer player) => !player.IsWaiting && queue.Exists(ticket => ticket.GoesWithoutFriends && ticket.TeamKey == player.TeamCode);

    void MakeRound(MatchKind kind, List<Ticket> tickets)
    {
        var round = new Round(kind, kind.MapIds[state.Random.Next(kind.MapIds.Length)]);
        var teams = TeamRules.Assign([.. tickets.Select(static ticket => ticket.TeamKey)], kind.TeamSize, kind.HasTwoSides);
        foreach (var (ticket, team) in tickets.Zip(teams))
        {
            queue.Remove(ticket);
            ticket.Seat = new Seat(round, ticket.Player, team, ticket.TeamKey);
            round.Seats.Add(ticket.Seat);
        }
        state.Rounds.Add(round);
        EngineLog.Info($"Round {round.Id} is {kind.Name} in teams of {kind.TeamSize}, for {string.Join(", ", tickets.Select(static ticket => ticket.Player.Profile.Name))}.");
    }

    void Advance(Round round)
    {
        if (round.FinishedAt != null) return;
        if (round.HasServer)
        {
            if (round.WasActive || round.Server!.ActivePort == null) return;
            round.ActiveSince = state.Now;
            Tell(round, MATCH_STATUS.MatchCompleted);
        }
        else if (round.WasActive || round.Tries >= MostTries || round.Seats.TrueForAll(static seat => seat.IsGivenUp))
        {
            round.FinishedAt = state.Now;
            Tell(round, MATCH_STATUS.MatchTimeout);
        }
        else if (fleet.Allocate(round.Annotations(backendUrl)) is { } server)
        {
            round.Server = server;
            round.Tries++;
            // This server does not know them.
            round.Seats.RemoveAll(static seat => seat.IsGivenUp);
            EngineLog.Info($"Round {round.Id} goes to battle server {server.Slot}.");
        }
        else if (fleet.IsFull)
        {
            if (state.Rounds.Find(IsDeserted) is { } deserted) fleet.Free(deserted.Server!);
            else if (!round.WasHeldUp)
            {
                round.WasHeldUp = true;
                EngineLog.Warning($"Round {round.Id} has to wait: {ServiceOptions.MostServers} battles are on, and there can be no more at a time.");
            }
        }
    }

    /// <summary>All its players have asked for another battle since, or have never come. Its server would notice that only half a minute later.</summary>
    bool IsDeserted(Round round)
    {
        var isLate = state.Now - round.ActiveSince > longestWay;
        return round is { WasActive: true, HasServer: true, FinishedAt: null }
            && round.Seats.TrueForAll(seat => seat.Player.Ticket?.Seat != seat || (isLate && !seat.HasCharacter));
    }

    /// <summary>Ends the wait of those who still wait for this round.</summary>
    static void Tell(Round round, MATCH_STATUS status)
    {
        foreach (var seat in round.Seats)
            if (seat.Player.Ticket is { Status: MATCH_STATUS.MatchWaitting } ticket && ticket.Seat == seat) ticket.Status = status;
    }
}
