-- Plays a short round whenever the bench asks for the next, until it ends him.
local crowd, play, survivor = require "lib/crowd", require "lib/play", require "lib/survivor"

local ISLAND_SECONDS = 15

for round = 1, math.huge do
    play.wait_for("round " .. round, function() return Drive.ReadNote("round" .. round) end)
    crowd.arrive()
    local mode, over = survivor.mode(), Engine.Time.Now + ISLAND_SECONDS
    crowd.play_until("the end of his visit", function() return mode.battleHasEnd or Engine.Time.Now > over end)
    if not mode.battleHasEnd then require("Battle").quit() end
    play.click "ResultView/box/back"
end
