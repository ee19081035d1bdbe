using System.Globalization;
using System.Text.Json;
using Md;
using Tavrin.Battle;
using Tavrin.Services.Matching;
using TcpSocket.Proto;

namespace Tavrin.Services.Lobby;

// From the wish for a match to its result.
sealed partial class LobbyVisitor
{
    /// <summary>Options of a packet, since the messages have no fields for them.</summary>
    const string TeamCodeOption = "TeamCode", TeamOption = "Team", GoOption = "Go", LookOption = "Look", MostBattlesOption = "MostBattles", TeamsOption = "Teams";

    /// <summary>Why a friend has not joined a search. That he is busy or has declined his own client says, by the same words.</summary>
    const string AwaitedOption = "Awaited", ElsewhereOption = "Elsewhere", BusyOption = "Busy", OfflineOption = "Offline", DeclinedOption = "Declined";

    /// <summary>Friends who wait at once, and as many letters as the number of a search can have, with its blank.</summary>
    const int MostDeclined = 20, LettersOfSearch = 20;

    DoMatchRsp DoMatch(DoMatch wish)
    {
        var asker = Player;
        var kind = state.Catalog.FindMatch(wish.MatchCode.FirstOrDefault());
        if (kind is null or { Mode: EPlayMode.TrainingMode } || Party.Normalize(wish.TeamKey) is not { } code) throw new LobbyRefusal(STATUS_CODE.ErrDoMatch);
        if (!GiveCode(code)) throw new LobbyRefusal(STATUS_CODE.ErrDoMatch, "Too many team codes were tried. Wait a moment.");
        return new DoMatchRsp { MatchRequestId = matchmaker.Enqueue(asker, kind, code).Id };
    }

    /// <summary>One that he may not try yet leaves him without a team. His next heartbeat tries again.</summary>
    bool GiveCode(string code)
    {
        if (code == Player.TeamCode) return true;
        var mayHaveIt = code == "" || mayTryCode();
        Player.TeamCode = mayHaveIt ? code : "";
        return mayHaveIt;
    }

    /// <summary>Takes a team code with it, and tells who else has given that code, what they do, and to which match they invite him.</summary>
    HeartbeatRsp Beat(Heartbeat beat, PkgHead asked, PkgHead reply)
    {
        var asker = Player;
        if (asked.Options.TryGetValue(TeamCodeOption, out var given) && Party.Normalize(given) is { } code)
        {
            GiveCode(code);
            asker.IsBusy = asked.Options.ContainsKey(BusyOption);
            var declined = asked.Options.GetValueOrDefault(DeclinedOption, "");
            asker.DeclinedSearches = [.. declined[Math.Max(0, declined.Length - MostDeclined * LettersOfSearch)..].Split(' ').TakeLast(MostDeclined)];
            reply.Options[TeamOption] = JsonSerializer.Serialize(Party.MatesOf(asker, state).Select(mate =>
                new { mate.Id, mate.Profile.Name, Does = DoingOf(mate), Match = matchmaker.Invitation(mate, asker) ?? "", Search = mate.Ticket?.Since.Ticks ?? 0 }));
        }
        return new HeartbeatRsp { Counter = beat.Counter };
    }

    /// <summary>Also says for which friends the search waits, and hears when it no longer should; and how many battles are on, if it waits for one to end.</summary>
    QueryMatchRsp QueryMatch(QueryMatch query, PkgHead asked, PkgHead answer)
    {
        var ticket = TicketOf(query.MatchRequestId, STATUS_CODE.ErrQueryMatch);
        ticket.GoesWithoutFriends |= asked.Options.ContainsKey(GoOption);
        if (ticket.Seat == null && matchmaker.AwaitedBy(ticket) is { Count: > 0 } awaited)
        {
            var mates = awaited.ToLookup(mate => WhyAwaited(mate, ticket));
            var likeliest = Array.Find([AwaitedOption, ElsewhereOption, BusyOption, OfflineOption, DeclinedOption], mates.Contains)!;
            answer.Options[likeliest] = string.Join(", ", mates[likeliest].Select(static mate => mate.Profile.Name));
        }
        var reply = new QueryMatchRsp { MatchRequestId = ticket.Id, Status = ticket.Status };
        if (ticket.Seat is not { } seat) return reply;
        if (seat.Round is { WasHeldUp: true, HasServer: false }) answer.Options[MostBattlesOption] = $"{ServiceOptions.MostServers}";
        reply.MatchedPlayerIds.AddRange(seat.Round.Seats.Select(static each => each.Player.Id));
        if (ticket.Status == MATCH_STATUS.MatchCompleted) reply.GameServerSessionId = seat.Round.Id;
        return reply;
    }

    static string WhyAwaited(LobbyPlayer mate, Ticket ticket)
    {
        if (!mate.IsOnline) return OfflineOption;
        if (mate.DeclinedSearches.Contains($"{ticket.Since.Ticks}")) return DeclinedOption;
        if (mate.IsWaiting) return ElsewhereOption;
        return DoingOf(mate) == "rests" ? AwaitedOption : BusyOption;
    }

    static string DoingOf(LobbyPlayer player) => player.IsInBattle ? "fights" : player.IsWaiting ? "waits" : player.IsBusy ? "busy" : "rests";

    CancelMatchRsp CancelMatch(CancelMatch wish)
    {
        matchmaker.GiveUp(TicketOf(wish.MatchRequestId, STATUS_CODE.ErrCancelMatch).Player);
        return new CancelMatchRsp { MatchRequestId = wish.MatchRequestId };
    }

    JoinBattleRsp JoinBattle(JoinBattle wish) =>
        Player.Ticket?.Seat is { IsOpen: true } seat && seat.Round.Id == wish.GameServerSessionId ? WayInto(seat) : throw new LobbyRefusal(STATUS_CODE.ErrJoinBattle);

    /// <summary>Who only looks whether there is a way gets no session, only what he needs to ask how the battle ended.</summary>
    GetPlayerBattleSessionRsp FindWayBack(PkgHead asked)
    {
        if (Player.Ticket is not { CanReturn: true, Seat: { } seat }) return new GetPlayerBattleSessionRsp();
        if (asked.Options.ContainsKey(LookOption)) return new GetPlayerBattleSessionRsp { PlayerBattleSession = new JoinBattleRsp { RoundId = seat.Round.Id, Status = seat.Round.Kind.Code } };
        seat.IsGivenUp = false;
        return new GetPlayerBattleSessionRsp { PlayerBattleSession = WayInto(seat) };
    }

    DelPlayerBattleSessionRsp GiveUpBattle()
    {
        matchmaker.GiveUp(Player);
        return new DelPlayerBattleSessionRsp();
    }

    /// <summary>Also says how many teams there were.</summary>
    GetSummaryRsp GetSummary(GetSummary query, PkgHead answer)
    {
        if (Player.LastResult is not { } result || result.Summary.RoundId != query.RoundId) throw new LobbyRefusal(STATUS_CODE.ErrBattleSummaryNoComplete);
        answer.Options[TeamsOption] = result.Teams.ToString(CultureInfo.InvariantCulture);
        return result.Summary;
    }

    Ticket TicketOf(string id, STATUS_CODE refusal) => Player.Ticket is { } ticket && ticket.Id == id ? ticket : throw new LobbyRefusal(refusal);

    /// <summary>
    /// With a new session, which counts from wherever he is now. The status is the match's code, since one who returns has
    /// to be told what he was playing.
    /// </summary>
    JoinBattleRsp WayInto(Seat seat) => new()
    {
        GameServerSessionId = seat.Round.Id,
        PlayerId = seat.Player.Id,
        PlayerSessionId = seat.Sessions.Next(),
        Status = seat.Round.Kind.Code,
        IpAddress = reachedAt.ToString(),
        Port = (ulong)seat.Round.Server!.ActivePort!,
        RoundId = seat.Round.Id,
        TeamId = seat.TeamId,
    };
}
