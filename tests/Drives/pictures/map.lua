-- options: --set ServerConfig.enableTestCommands=true --set BattleConfig.16.Para=20|300|15|30|80|6|12|45|1500|2500|4000|1|5
-- Pictures of the maps, the marks and the team on the island, and the time that the big map takes to open.
local flight, lobby, play, players = require "lib/flight", require "lib/lobby", require "lib/play", require "lib/players"
local Battle, stopwatch, windows = require "Battle", require "lib/stopwatch", require "lib/windows"

local SQUAD, BIG = 11, "ControlPlayerView/BattleMap/bigMap"
local CORNER = "ControlPlayerView/BattleMap/littleMap"
local Vector3 = Engine.Vector3

local function open_map()
    stopwatch.lap("before", function() play.frames(5) end)
    stopwatch.lap("opening the map", function() play.tap "M" end)
    play.widget(BIG)
end

lobby.wait_until_online()
windows.choose_language()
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
windows.shoot "town"

play.widget(CORNER .. "/recLittleMap/map/bombArea")
play.widget(CORNER .. "/bgPoisonHint")
open_map()
windows.shoot "circles"
for _ = 1, 3 do play.click(BIG .. "/img/btnIncrease") end
play.click(BIG .. "/img/btnAddress")
play.shot "zoomed"
stopwatch.report()
