-- The team code, and the friends who have given the same. It lasts until another one is typed. And the size of team that the player has
-- chosen for each mode: once more friends come, it has room for them.
local cjson = require "cjson.safe"
local Online = require "Online"

local Team = { mates = {} } -- each with his Name, what he Does, the Match to which he invites, if any, and the number of his Search

local KEY, LOOK_PAUSE = "TeamCode", 2

function Team.code()
    return Cache.GetString(KEY) or ""
end

function Team.set_code(code)
    Cache.SetString(KEY, code)
    Team.mates = {}
    LuaEventCenter.fire "TEAM_CHANGE"
end

-- The row of the table BattleMatch that the player chose last for a mode.
function Team.match_of(mode)
    local chosen = Cache.GetInt("Match" .. mode.Id)
    for _, id in ipairs(mode.MatchIDs) do
        if id == chosen then return id end
    end
    return mode.MatchIDs[1]
end

function Team.choose(mode, match_id)
    Cache.SetInt("Match" .. mode.Id, match_id)
end

-- Chooses the next larger team that has room for all friends, or the largest.
local function make_room(mode)
    local function size(id) return Configs.BattleMatch[id].TeamMemberCount end
    for _, id in ipairs(mode.MatchIDs) do
        local chosen = size(Team.match_of(mode))
        if size(id) > chosen and chosen < 1 + #Team.mates then Team.choose(mode, id) end
    end
end

local function welcome(mates)
    local are_more = #mates > #Team.mates
    Team.mates = mates
    if not are_more then return end
    for _, id in ipairs(ConfigKeys.BattleModel) do make_room(Configs.BattleModel[id]) end
end

local answered = {} -- the searches to which the player has said yes or no
local declined -- those to which he has said no last

-- The friend who waits for a match and asks the player along, until he is answered.
function Team.host()
    for _, mate in ipairs(Team.mates) do
        -- Another version of the game may have modes that this one lacks.
        local mode = Configs.BattleModel[tonumber(mate.Match:match "%d+")]
        if mode and not answered[mate.Search] then return mate, mode end
    end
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

-- They read it.
function Team.decline(host)
    declined = table.concat(Team.answer(host), " ")
end

-- Asks again and again. Who trains or is at home is busy, and his friends read it.
function Team.watch()
    Task.run(function()
        while true do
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
