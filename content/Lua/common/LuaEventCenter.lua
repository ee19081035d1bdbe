-- Events that the program passes on to the scripts.
local log = require "log"

LuaEventCenter = {}

local listeners = {}

function LuaEventCenter.on(name, listener)
    listeners[name] = listeners[name] or {}
    table.insert(listeners[name], listener)
end

function LuaEventCenter.off(name, listener)
    for i, known in ipairs(listeners[name] or {}) do
        if known == listener then return table.remove(listeners[name], i) end
    end
end

-- The program calls this. A failing listener stops no other.
function LuaEventCenter.fire(name, ...)
    for _, listener in ipairs { unpack(listeners[name] or {}) } do
        local works, why = xpcall(listener, debug.traceback, ...)
        if not works then log.error(why) end
    end
end
