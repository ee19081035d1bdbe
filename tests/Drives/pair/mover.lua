-- Goes through every move, again and again, until somebody ends the client.
local lobby, play = require "lib/lobby", require "lib/play"

local function walk(seconds, ...)
    for _, key in ipairs { ... } do play.hold(key) end
    play.pass(seconds)
    for _, key in ipairs { ... } do play.release(key) end
end

local function tap(key, seconds)
    play.tap(key)
    play.pass(seconds)
end

lobby.enter "Survival"
while true do
    play.pass(1)
    walk(1, "S")
    walk(1, "W", "D", "LeftShift")
    walk(1, "A")
    tap("Space", 0.35)
    tap("Space", 1.5)
    tap("C", 1)
    tap("Z", 1)
    walk(1, "S")
    tap("Z", 0.5)
    walk(0.1, "S")
end
