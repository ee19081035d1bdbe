-- Pictures of the maps, the marks and the team on the island, and the time that the big map takes to open.
local flight, lobby, play, players = require "lib/flight", require "lib/lobby", require "lib/play", require "lib/players"
local Battle, stopwatch = require "Battle", require "lib/stopwatch"

local SQUAD, BIG = 11, "ControlPlayerView/BattleMap/bigMap"
local TIME = "ControlPlayerView/BattleMap/littleMap/bgPoisonHint/time"
local Vector3 = Engine.Vector3

local function open_map()
    stopwatch.lap("before", function() play.frames(5) end)
    stopwatch.lap("opening the map", function() play.tap "M" end)
    play.widget(BIG)
end

lobby.wait_until_online()
Battle.play(Configs.BattleModel[Battle.SURVIVAL], SQUAD, "")
lobby.wait_for_battle()
flight.wait_until_on_board()
play.pass(4)
open_map()
play.click(BIG .. "/recBigMapMask/map")
play.shot "route"
play.tap "M"

flight.arrive_at(850, 6, 740)
play.pass(1)
players.look_at(players.me().Transform.Position + Vector3(-6, 0, 14))
play.tap "MouseMiddle"
play.tap "MouseMiddle"
play.pass(0.5)
players.look_at(players.me().Transform.Position + Vector3(6, 0, 20))
play.tap "MouseMiddle"
players.look_at(players.me().Transform.Position + Vector3(0, 2, 40))
play.shot "town"

play.wait_for_text(TIME, "00:29")
play.shot "warning"
open_map()
play.shot "circles"
for _ = 1, 3 do play.click(BIG .. "/img/btnIncrease") end
play.click(BIG .. "/img/btnAddress")
play.shot "zoomed"
stopwatch.report()
