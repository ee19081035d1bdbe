-- Times every frame, under the name of what the player is doing. What the drive's own script costs between frames is left out.
local play = require "lib/play"

local LONG_SECONDS = 0.06

local stopwatch = {}

local laps, long_frames = {}, {}

local function time_frame(lap)
    local clock, process, drawing, thread, bytes = Meters.Clock, Meters.Process, Meters.Drawing, Meters.Thread, Meters.AllocatedBytes
    Task.wait(0)
    lap.bytes = lap.bytes + Meters.AllocatedBytes - bytes
    local busy, drawn, seconds = Meters.Thread - thread, Meters.Drawing - drawing, Meters.Clock - clock
    lap.frames = lap.frames + 1
    lap.game = lap.game + busy - drawn
    lap.drawing = lap.drawing + drawn
    lap.process = lap.process + Meters.Process - process
    lap.longest = math.max(lap.longest, seconds)
    lap.busiest = math.max(lap.busiest, busy)
    if busy < LONG_SECONDS or lap.is_loading then return end
    long_frames[#long_frames + 1] = ("%-16s %4.0f ms, %4.0f of them drawing, from %.3f to %.3f"):format(lap.name, busy * 1000, drawn * 1000, clock, clock + seconds)
end

local function run(name, act, is_loading)
    local lap = { name = name, is_loading = is_loading, frames = 0, longest = 0, busiest = 0, game = 0, drawing = 0, process = 0, bytes = 0 }
    local began, next_frame = Meters.Clock, play.next_frame
    function play.next_frame() time_frame(lap) end
    act()
    play.next_frame = next_frame
    lap.seconds = Meters.Clock - began
    if lap.frames > 0 then laps[#laps + 1] = lap end
end

-- Runs `act`, and keeps how long it took and what its frames cost.
function stopwatch.lap(name, act)
    run(name, act, false)
end

-- The same behind a loading screen, where long frames are no fault.
function stopwatch.loading(name, act)
    run(name, act, true)
end

function stopwatch.report()
    local lines = {
        "figures",
        "                                     longest frame, ms             CPU a frame, ms      garbage",
        "                 seconds  frames/s     clock  main CPU    game  drawing  all threads  KB a frame",
    }
    for _, lap in ipairs(laps) do
        local to_mean = 1000 / lap.frames
        lines[#lines + 1] = ("%-16s %7.2f %9.0f %9.0f %9.0f %7.1f %8.1f %12.1f %11.1f"):format(lap.name, lap.seconds, lap.frames / lap.seconds,
            lap.longest * 1000, lap.busiest * 1000, lap.game * to_mean, lap.drawing * to_mean, lap.process * to_mean, lap.bytes / lap.frames / 1024)
    end
    if #long_frames > 0 then lines[#lines + 1] = "long frames, by the main thread's CPU:\n" .. table.concat(long_frames, "\n") end
    play.tell(table.concat(lines, "\n"))
end

return stopwatch
