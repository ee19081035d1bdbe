-- The team code, and the friends who have given the same. It lasts until another one is typed.
local cjson = require "cjson.safe"
local Online = require "Online"

local Team = { mates = {} } -- each with his Name, and what he Does

local KEY, LOOK_PAUSE = "TeamCode", 2

function Team.code()
    return Cache.GetString(KEY) or ""
end

function Team.set_code(code)
    Cache.SetString(KEY, code)
    Team.mates = {}
    LuaEventCenter.fire "TEAM_CHANGE"
end

-- Asks again and again, for as long as `is_wanted` says so.
function Team.watch(is_wanted)
    Task.run(function()
        while is_wanted() do
            local code = Team.code()
            local _, options = Online.ask("Heartbeat", {}, { TeamCode = code })
            if options and code == Team.code() then
                Team.mates = cjson.decode(options.Team or "") or {}
                LuaEventCenter.fire "TEAM_CHANGE"
            end
            Task.wait(LOOK_PAUSE)
        end
    end)
end

return Team
