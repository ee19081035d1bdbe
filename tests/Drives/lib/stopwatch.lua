-- Times every frame, under the name of what the player is doing.
local play = require "lib/play"

local stopwatch = {}

local laps = {}

local function now()
    return { clock = Engine.Time.Wall, thread = Drive.ThreadSeconds, process = Drive.ProcessSeconds }
end

-- Runs `act`, and keeps how long it took and its longest frame.
function stopwatch.lap(name, act)
    local lap, is_running = { name = name, frames = 0, longest = { clock = 0, thread = 0 } }, true
    local first = now()
    Task.run(function()
        local last = first
        Task.wait(0)
        while is_running do
            local this = now()
            lap.frames = lap.frames + 1
            for kind, seconds in pairs(lap.longest) do lap.longest[kind] = math.max(seconds, this[kind] - last[kind]) end
            last = this
            Task.wait(0)
        end
    end)
    act()
    is_running = false
    local last = now()
    for kind, seconds in pairs(first) do lap[kind] = last[kind] - seconds end
    laps[#laps + 1] = lap
end

function stopwatch.report()
    local lines = {
        "figures",
        "                                    longest frame, ms      CPU a frame, ms",
        "                 seconds  frames/s     clock  main CPU      main  all threads",
    }
    for _, lap in ipairs(laps) do
        lines[#lines + 1] = ("%-16s %7.2f %9.0f %9.0f %9.0f %9.1f %12.1f"):format(lap.name, lap.clock, lap.frames / lap.clock,
            lap.longest.clock * 1000, lap.longest.thread * 1000, lap.thread / lap.frames * 1000, lap.process / lap.frames * 1000)
    end
    play.tell(table.concat(lines, "\n"))
end

return stopwatch
