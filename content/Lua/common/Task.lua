-- Work that waits: a function that goes on some time later, written from top to bottom.
local frame, log = require "frame", require "log"

Task = {}

-- Goes on with a task that waits. What follows is what its yield returns.
function Task.resume(task, ...)
    local works, why = coroutine.resume(task, ...)
    if not works then log.error(debug.traceback(task, tostring(why))) end
end

function Task.run(work)
    Task.resume(coroutine.create(work))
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
