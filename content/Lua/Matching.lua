-- What the lobby server does for battles against others. All of it waits, so it runs in a task.
local Online = require "Online"

local Matching = {}

local LOOK_PAUSE, RESULT_TRIES = 0.2, 15
local LONGEST_ABSENCE = 30 -- real seconds: so long the lobby lets friends wait for one who has lost his line

-- Gives whether the line is back.
local function wait_for_line(wish)
    local over = Engine.Time.Wall + LONGEST_ABSENCE
    while not Online.is_connected and Online.comes_back() and not wish.is_cancelled and Engine.Time.Wall < over do Task.wait(LOOK_PAUSE) end
    return Online.is_connected and not wish.is_cancelled
end

-- The code by which the lobby and friends name a match: its mode, and its row of the table BattleMatch.
function Matching.code(mode, match_id)
    return mode.Id .. "-" .. match_id
end

-- Gives the mode, if this version of the game has it, and the row.
function Matching.read_code(code)
    local mode_id, match_id = code:match "(%d+)-(%d+)"
    return Configs.BattleModel[tonumber(mode_id)], tonumber(match_id)
end

local function query(id, wish)
    return Online.ask("QueryMatch", id, wish.goes and { Go = "yes" } or nil)
end

-- Waits for a match, and gives the battle to join; nil when there is none, or when `wish.is_cancelled` was set meanwhile.
-- `wish.refusal` is then the lobby's reason, if it gives one.
-- `wish.most_battles` is how many are on, while this one waits for one of them to end.
-- `wish.awaited` names the friends for whom the search waits, until `wish.goes` is set; `wish.friends_are` says why they aren't there.
function Matching.find(wish)
    local match, options, refusal = Online.send_profile()
    if match then match, options, refusal = Online.ask("DoMatch", { MatchNum = 1, MatchCode = { wish.code }, TeamKey = wish.team_code }) end
    -- The line was silent already, and only the question has shown it.
    if not match and not Online.is_connected and wait_for_line(wish) then return Matching.find(wish) end
    while match do
        local id = { MatchRequestId = match.MatchRequestId }
        if wish.is_cancelled then return Online.ask("CancelMatch", id) and nil end
        if match.Status == "MATCH_COMPLETED" then return (Online.ask("JoinBattle", { GameServerSessionId = match.GameServerSessionId })) end
        if match.Status == "MATCH_CANCELED" or match.Status == "MATCH_TIMEOUT" then return end
        wish.found = #(match.MatchedPlayerIds or {})
        Task.wait(LOOK_PAUSE)
        match, options, refusal = query(id, wish)
        if not match and not Online.is_connected and wait_for_line(wish) then
            match, options, refusal = query(id, wish)
            -- He was not matched yet, so his place in the queue has gone with the line.
            if not match or match.Status == "MATCH_CANCELED" then return Matching.find(wish) end
        end
        wish.awaited, wish.most_battles = nil, options and options.MostBattles
        for _, state in ipairs { "Awaited", "Elsewhere", "Busy", "Offline", "Declined" } do
            if options and options[state] then wish.awaited, wish.friends_are = options[state], state end
        end
    end
    wish.refusal = refusal
end

-- The way back to the player's battle, with a new session. False when he has none; nil when the lobby does not answer.
function Matching.way_back()
    local reply = Online.ask "GetPlayerBattleSession"
    if reply then return reply.PlayerBattleSession or false end
end

-- The same for who only looks. It has no session, only the `RoundId` and `Status` of the battle.
function Matching.can_go_back()
    local reply = Online.ask("GetPlayerBattleSession", {}, { Look = "yes" })
    if reply then return reply.PlayerBattleSession or false end
end

function Matching.give_up()
    Online.ask "DelPlayerBattleSession"
end

-- The rank of the player's team, if the battle has a result.
function Matching.rank(round_id)
    local summary = Online.ask("GetSummary", { RoundId = round_id })
    return summary and summary.BattleSummary.Rank
end

-- The rank of the player's team, what is told of him, the whole summary, and the number of teams. The server's report may still be under way.
function Matching.result(round_id)
    for _ = 1, RESULT_TRIES do
        local summary, options = Online.ask("GetSummary", { RoundId = round_id })
        for _, player in ipairs(summary and summary.BattleSummary.Players or {}) do
            if player.PlayerId == gGame.player.id then return summary.BattleSummary.Rank, player, summary, tonumber(options.Teams) end
        end
        Task.wait(LOOK_PAUSE)
    end
end

return Matching
