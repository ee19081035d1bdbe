-- options: --set BattleModel.1001.PreBattleTime=60
-- The crowd on the deck before a Survival battle, all around and with the pointer freed: which one am I, and is there anybody twice? docs/deck.png is one of them.
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"

local PICTURES, FULL_SECONDS = 12, 25

lobby.enter "Survival"
play.pass(FULL_SECONDS)
for picture = 1, PICTURES do
    local way = math.rad(360 / PICTURES * picture)
    players.look_at(players.me().Actor.playerController.m_FpCamera.Transform.Position + Engine.Vector3(math.sin(way), -0.1, math.cos(way)) * 50)
    play.pass(0.5)
    play.shot(("deck-%d"):format(picture))
end
play.hold "LeftAlt"
play.pass(0.5)
play.shot "pointer"
play.tap "M"
play.pass(0.5)
play.shot "map"
