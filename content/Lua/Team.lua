-- The team code, and the friends who have given the same. It lasts until another one is typed. And the size of team for each mode.
local cjson = require "cjson.safe"
local Matching, Online = require "Matching", require "Online"

local Team = { mates = {} } -- each with his Id, his Name, what he Does, the Match to which he invites, if any, and the number of his Search

local KEY, LOOK_PAUSE, TYPING_PAUSE = "TeamCode", 2, 1

local typed_at = 0 -- the lobby lets nobody try many codes, so it hears none before it is whole

local shared = {} -- rows of the table BattleMatch, by mode: what was chosen while friends are there. It goes with them

function Team.code()
    return Cache.GetString(KEY) or ""
end

function Team.set_code(code)
    Cache.SetString(KEY, code)
    Team.mates, shared, typed_at = {}, {}, Engine.Time.Real
    LuaEventCenter.fire "TEAM_CHANGE"
end

local function own_match(mode)
    local chosen = Cache.GetInt("Match" .. mode.Id)
    for _, id in ipairs(mode.MatchIDs) do
        if id == chosen then return id end
    end
    return mode.MatchIDs[1]
end

local function team_size(match_id) return Configs.BattleMatch[match_id].TeamMemberCount end

-- The row of BattleMatch in which the player would play a mode now: as he chose, or the next larger team that has room for all friends.
function Team.match_of(mode)
    if shared[mode.Id] then return shared[mode.Id] end
    local match = own_match(mode)
    for _, id in ipairs(mode.MatchIDs) do
        if team_size(id) > team_size(match) and team_size(match) < 1 + #Team.mates then match = id end
    end
    return match
end

function Team.choose(mode, match_id)
    if #Team.mates > 0 then shared[mode.Id] = match_id else Cache.SetInt("Match" .. mode.Id, match_id) end
    LuaEventCenter.fire "TEAM_CHANGE"
end

-- Once more friends come, the team has room for them.
local function welcome(mates)
    local are_more = #mates > #Team.mates
    Team.mates = mates
    for mode, id in pairs(shared) do
        if #mates == 0 or are_more and team_size(id) < 1 + #mates then shared[mode] = nil end
    end
end

local answered = {} -- the searches to which the player has said yes or no
local declined -- those to which he has said no last

-- The friend who waits for a match and asks the player along, until he is answered: of several, who has waited longest.
function Team.host()
    local host, mode
    for _, mate in ipairs(Team.mates) do
        local asked_for = Matching.read_code(mate.Match)
        if asked_for and not answered[mate.Search] and (not host or mate.Search < host.Search) then host, mode = mate, asked_for end
    end
    return host, mode
end

-- It counts for all who wait for the same match. Gives their searches.
function Team.answer(host)
    local searches = {}
    for _, mate in ipairs(Team.mates) do
        if mate.Match == host.Match then
            answered[mate.Search] = true
            table.insert(searches, ("%.0f"):format(mate.Search))
        end
    end
    return searches
end

function Team.forget_answers()
    answered = {}
end

-- They read it.
function Team.decline(host)
    declined = table.concat(Team.answer(host), " ")
end

-- Asks again and again. Who trains or is at home is busy, and his friends read it.
function Team.watch()
    Task.run(function()
        while true do
            while Engine.Time.Real < typed_at + TYPING_PAUSE do Task.wait(0) end
            local code = Team.code()
            local _, options = Online.ask("Heartbeat", {}, { TeamCode = code, Busy = not ViewHelper.getShowViewObj(ViewType.LobbyView) and "yes" or nil, Declined = declined })
            if options and code == Team.code() then
                welcome(cjson.decode(options.Team or "") or {})
                LuaEventCenter.fire "TEAM_CHANGE"
            end
            Task.wait(LOOK_PAUSE)
        end
    end)
end

return Team
