-- Runs functions each frame, after each frame's animation, or each fixed step, until they are stopped.
local log = require "log"

local frame = {}
local frames, late_frames, steps = {}, {}, {}

local function add(list)
    return function(f)
        list[#list + 1] = f
        return f
    end
end

frame.each = add(frames) -- f(seconds, unscaled seconds)
frame.late = add(late_frames) -- f()
frame.step = add(steps) -- f(seconds)

function frame.stop(f)
    for _, list in ipairs { frames, late_frames, steps } do
        for i = 1, #list do
            if list[i] == f then list[i] = false end
        end
    end
end

-- A failing function is logged and stops no other. What is added meanwhile begins with the next run.
local function run(list)
    return function(...)
        local kept, count = 0, #list
        for i = 1, count do
            local f = list[i]
            if f then
                local works, why = xpcall(f, debug.traceback, ...)
                if not works then log.error(why) end
            end
        end
        for i = 1, #list do
            local f = list[i]
            list[i] = nil
            if f then
                kept = kept + 1
                list[kept] = f
            end
        end
    end
end

-- The program calls these.
frame.run_frame, frame.run_late_frame, frame.run_step = run(frames), run(late_frames), run(steps)

return frame
