-- options: --set BattleModel.1001.PreBattleTime=60
-- The crowd on the deck before a Survival battle, all around and with the pointer freed: which one am I, and is there anybody twice? docs/deck.png is one of them.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"

local PICTURES, FULL_SECONDS = 8, 25

lobby.enter "Survival"
play.pass(FULL_SECONDS)
for picture = 1, PICTURES do
    players.turn(360 / PICTURES, 0)
    play.pass(0.5)
    play.shot(("deck-%d"):format(picture))
end
play.hold "LeftAlt"
play.pass(0.5)
play.shot "pointer"
play.tap "M"
play.pass(0.5)
play.shot "map"
