-- For a script that several clients play together. Each runs all of it, and does the turns that are his.
local play, json = require "lib/play", require "cjson"

local turns = {}

local count = 0

-- Gives a function that takes a turn: this player does it, the others wait for him, and all get what it gives.
-- They do `meanwhile` in each frame that they wait.
function turns.of(player)
    return function(action, meanwhile)
        count = count + 1
        local note = "turn" .. count
        -- A client that was killed and started again does not take a turn twice.
        if Drive.Player == player and not Drive.ReadNote(note) then
            local works, result = xpcall(action, debug.traceback)
            Drive.WriteNote(note, json.encode { failed = not works, result = result })
            if not works then error(result, 0) end
        end
        local text = play.wait_for(player .. "'s turn", function() return Drive.ReadNote(note) end, meanwhile)
        local outcome = json.decode(text)
        if outcome.failed then error(player .. " has failed", 2) end
        return outcome.result
    end
end

return turns
