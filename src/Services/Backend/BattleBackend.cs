using System.Text.Json;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Services.Http;
using Tavrin.Services.Lobby;
using Tavrin.Services.Matching;

namespace Tavrin.Services.Backend;

/// <summary>The nine routes by which a battle server asks for players and bots, and reports. A refusal changes nothing.</summary>
sealed class BattleBackend(LobbyState state)
{
    /// <summary>Whoever hosts a battle reports what he likes, and it is kept.</summary>
    const int MostResultBytes = 32_768;

    const int Success = 200, BadRequest = 400, Unauthorized = 401, NotFound = 404;

    /// <summary>The kind of battle that a test server set up last.</summary>
    MatchKind? testMatch;

    public HttpAnswer Answer(HttpCall call)
    {
        var route = call.Path.IndexOf("/api/", StringComparison.Ordinal);
        if (route < 0 || call.Method != "POST") return Refusal(NotFound);
        if (FindCaller(call, key: call.Path[..route].TrimStart('/')) is not { } caller) return Refusal(Unauthorized);
        try
        {
            return Answer(call.Path[route..], caller, call.Body);
        }
        catch (JsonException)
        {
            return Refusal(BadRequest);
        }
    }

    static HttpAnswer Refusal(int code) => new(Success, new HttpRespondModel { Code = code, Message = "Refused" });

    static HttpAnswer Done(object? data = null) => new(Success, new HttpRespondModel<object> { Code = Success, Message = "OK", Data = data });

    static T Read<T>(byte[] body) => JsonSerializer.Deserialize<T>(body, FieldJson.Options) ?? throw new JsonException();

    Caller? FindCaller(HttpCall call, string key)
    {
        if (key != "") return state.Rounds.Find(each => each.Key == key) is { } round ? new Caller(round, null) : null;
        if (call.Token != "") return state.Players.Values.FirstOrDefault(each => each.Token == call.Token) is { } host ? new Caller(null, host) : null;
        return call.IsLocal ? new Caller(null, null) : null;
    }

    HttpAnswer Answer(string route, Caller caller, byte[] body) => route switch
    {
        ServerHttpManager.url_requestCharacterData => GivePlayer(caller, Read<CharacterDataReq>(body)),
        ServerHttpManager.url_requestAIData => GiveBots(caller, Read<MultiAIDataReq>(body)),
        ServerHttpManager.url_makeHostRound => GiveTeams(caller, Read<DebugRoundDataReq>(body)),
        ServerHttpManager.url_battleStart => Note(caller, Read<BattleStartReq>(body).RoundId, "has started", static round => round.HasStarted = true),
        ServerHttpManager.url_updateBattleData => TakeFigures(caller, Read<BattleAllData>(body), isEnd: false),
        ServerHttpManager.url_battleEnd => TakeFigures(caller, Read<BattleAllData>(body), isEnd: true),
        ServerHttpManager.url_FinishBattle => Note(caller, Read<BattleFinishReq>(body).RoundId, "is finished", round => round.FinishedAt ??= state.Now),
        ServerHttpManager.url_cleaPlayerBattleSession => GiveUpPlayer(caller, Read<RequestClearPlayerSessionData>(body).PlayerId),
        ServerHttpManager.url_ReportTaskProcess => TakeTasks(caller, Read<RequestReportData>(body)),
        _ => Refusal(NotFound),
    };

    HttpAnswer GivePlayer(Caller caller, CharacterDataReq request)
    {
        if (request.playerID is not { } id || !caller.Knows(id)) return Refusal(Unauthorized);
        caller.SeatOf(id)?.HasCharacter = true;
        return Done((state.Players.GetValueOrDefault(id)?.Profile ?? Profile.Plain(state.Catalog, "Tester")).ToBattleData(id));
    }

    HttpAnswer GiveBots(Caller caller, MultiAIDataReq request)
    {
        if (!caller.Runs(request.RoundId)) return Refusal(Unauthorized);
        if ((caller.Round?.Kind ?? (caller.Host is { } host ? host.HostedMatch : testMatch)) is not { } kind) return Refusal(BadRequest);
        // Outside the fleet, the first human is on the first side.
        var humanTeams = caller.Round?.Seats.Select(static seat => seat.TeamId) ?? [TeamRules.TeamId(0)];
        var people = caller.Round?.Seats.Select(static seat => seat.Player.Profile) ?? [];
        return Done(new Bots(state.Catalog, state.Random, [.. people]).Make(kind, request.AiCount, [.. humanTeams]));
    }

    HttpAnswer GiveTeams(Caller caller, DebugRoundDataReq request)
    {
        if (caller.Round != null || !caller.Runs(request.RoundId)) return Refusal(Unauthorized);
        if (state.Catalog.FindMatch(request.MatchCode) is not { } kind || request.PlayerIds is not { } ids || ids.Count > kind.MostPlayers) return Refusal(BadRequest);
        if (caller.Host is { } host) host.HostedMatch = kind;
        else testMatch = kind;

        var teamSize = kind.HasTwoSides ? kind.TeamSize : Math.Clamp(request.RivalryTeamPlayerCount, 1, kind.TeamSize);
        var teams =
            from place in ids.Zip(TeamRules.Assign([.. ids.Select(static _ => "")], teamSize, kind.HasTwoSides))
            group new DebugRoundPlayerData { PlayerId = place.First } by place.Second into team
            select new DebugRoundTeamData { TeamId = team.Key, PlayerCount = team.Count(), Players = [.. team] };
        return Done(new DebugRoundDataRsp { BattleMapId = request.MapId, TeamList = [.. teams] });
    }

    static HttpAnswer Note(Caller caller, string? roundId, string what, Action<Round> change)
    {
        if (!caller.Runs(roundId)) return Refusal(Unauthorized);
        if (caller.Round is not { } round) return Done();
        change(round);
        EngineLog.Info($"Round {round.Id} {what}.");
        return Done();
    }

    HttpAnswer TakeFigures(Caller caller, BattleAllData report, bool isEnd)
    {
        if (!caller.Runs(report.RoundId)) return Refusal(Unauthorized);
        // An update that comes late must not undo the end.
        if (caller.Round is { HasEnded: true }) return Done();
        // Whoever has left for another battle waits for the result of that one.
        var players = caller.Host is { } host ? [host] : caller.Round?.Seats.Where(static seat => seat.Player.Ticket?.Seat == seat).Select(static seat => seat.Player) ?? [];
        foreach (var player in players)
            if (Results.Of(player.Id, report, isEnd, NameOf, caller.SeatOf(player.Id)?.TeamId) is { } result && result.Summary.CalculateSize() <= MostResultBytes) player.LastResult = result;
        return isEnd ? Note(caller, report.RoundId, "has ended", static round => round.HasEnded = true) : Done();

        string NameOf(string id) => state.Players.GetValueOrDefault(id)?.Profile.Name ?? id;
    }

    static HttpAnswer GiveUpPlayer(Caller caller, string? playerId)
    {
        if (!caller.Knows(playerId)) return Refusal(Unauthorized);
        caller.SeatOf(playerId)?.IsGivenUp = true;
        return Done();
    }

    /// <summary>There are no tasks here, so nothing becomes of their progress.</summary>
    static HttpAnswer TakeTasks(Caller caller, RequestReportData report) =>
        (report.InfoList ?? []).TrueForAll(each => caller.Knows(each?.UID)) ? Done() : Refusal(Unauthorized);
}
