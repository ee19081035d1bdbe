using Md;
using Tavrin.Battle;
using Tavrin.Services.Matching;

namespace Tavrin.Services.Lobby;

// From the wish for a match to its result.
sealed partial class LobbyVisitor
{
    const int LongestTeamKey = 32;

    DoMatchRsp DoMatch(DoMatch wish)
    {
        var asker = Player;
        var rules = state.Catalog.FindMatch(wish.MatchCode.FirstOrDefault());
        if (rules is null or { Mode: EPlayMode.TrainingMode } || wish.TeamKey.Length > LongestTeamKey) throw new LobbyRefusal(STATUS_CODE.ErrDoMatch);
        return new DoMatchRsp { MatchRequestId = matchmaker.Enqueue(asker, rules, wish.TeamKey).Id };
    }

    QueryMatchRsp QueryMatch(QueryMatch query)
    {
        var ticket = TicketOf(query.MatchRequestId, STATUS_CODE.ErrQueryMatch);
        var reply = new QueryMatchRsp { MatchRequestId = ticket.Id, Status = ticket.Status };
        if (ticket.Seat is not { } seat) return reply;
        reply.MatchedPlayerIds.AddRange(seat.Round.Seats.Select(static each => each.Player.Id));
        if (ticket.Status == MATCH_STATUS.MatchCompleted) reply.GameServerSessionId = seat.Round.Id;
        return reply;
    }

    CancelMatchRsp CancelMatch(CancelMatch wish)
    {
        matchmaker.GiveUp(TicketOf(wish.MatchRequestId, STATUS_CODE.ErrCancelMatch).Player);
        return new CancelMatchRsp { MatchRequestId = wish.MatchRequestId };
    }

    JoinBattleRsp JoinBattle(JoinBattle wish) =>
        Player.Ticket?.Seat is { IsOpen: true } seat && seat.Round.Id == wish.GameServerSessionId ? WayInto(seat) : throw new LobbyRefusal(STATUS_CODE.ErrJoinBattle);

    GetPlayerBattleSessionRsp FindWayBack() => new() { PlayerBattleSession = Player.Ticket?.Seat is { IsOpen: true } seat ? WayInto(seat) : null };

    DelPlayerBattleSessionRsp GiveUpBattle()
    {
        matchmaker.GiveUp(Player);
        return new DelPlayerBattleSessionRsp();
    }

    GetSummaryRsp GetSummary(GetSummary query) =>
        Player.LastResult is { } result && result.RoundId == query.RoundId ? result : throw new LobbyRefusal(STATUS_CODE.ErrBattleSummaryNoComplete);

    Ticket TicketOf(string id, STATUS_CODE refusal) => Player.Ticket is { } ticket && ticket.Id == id ? ticket : throw new LobbyRefusal(refusal);

    /// <summary>Its status is the match's code, since one who returns has to be told what he was playing.</summary>
    JoinBattleRsp WayInto(Seat seat) => new()
    {
        GameServerSessionId = seat.Round.Id,
        PlayerId = seat.Player.Id,
        PlayerSessionId = seat.SessionId,
        Status = seat.Round.Rules.Code,
        IpAddress = reachedAt.ToString(),
        Port = (ulong)seat.Round.Server!.ActivePort!,
        RoundId = seat.Round.Id,
        TeamId = seat.TeamId,
    };
}
