-- Work that waits: a function that goes on some time later, written from top to bottom.
local frame, log = require "frame", require "log"

Task = {}

local is_over = setmetatable({}, { __mode = "k" }) -- by task

-- Goes on with a task that waits. What follows is what its yield returns.
function Task.resume(task, ...)
    if is_over[task] and is_over[task]() then return end
    local works, why = coroutine.resume(task, ...)
    if not works then log.error(debug.traceback(task, tostring(why))) end
end

-- `ends` says whether nobody needs the work any more. It is asked after each wait, and then the task simply ends there.
function Task.run(work, ends)
    local task = coroutine.create(work)
    is_over[task] = ends
    Task.resume(task)
end

-- Lets the running task wait.
function Task.wait(seconds)
    local task, count = coroutine.running(), nil
    function count(delta)
        seconds = seconds - delta
        if seconds > 0 then return end
        frame.stop(count)
        Task.resume(task)
    end
    frame.each(count)
    coroutine.yield()
end
