-- The heaviest moments of Survival and Team battle, for a window. It prints what their frames took.
-- Start it with --set ServerConfig.enableTestCommands=true.
local arena, fight, flight = require "lib/arena", require "lib/fight", require "lib/flight"
local lobby, play, players = require "lib/lobby", require "lib/play", require "lib/players"
local stopwatch, survivor = require "lib/stopwatch", require "lib/survivor"
local Battle = require "Battle"

local BELL_TOWN, FIELD = Engine.Vector3(850, 6.2, 752), 50
local SKYLARK, RIFLE_AMMO = 10101001, 40100001

local function after(seconds)
    local over = Engine.Time.Now + seconds
    return function() return Engine.Time.Now > over end
end

local function look_around(seconds)
    play.wait_for("a look around", after(seconds), function() Engine.Input.FeedLook(Engine.Vector2(4500 * Engine.Time.Delta / seconds, 0)) end)
end

lobby.wait_until_online()
play.pass(3) -- nobody clicks in the lobby's first frame

stopwatch.lap("to the deck", function() lobby.enter "Survival" end)
local me, mode = players.me(), survivor.mode()
stopwatch.lap("bots arrive", function()
    play.wait_for("the bots", function() return mode.numPlayers == FIELD end)
    play.pass(3)
end)
stopwatch.lap("deck", function() look_around(6) end)
play.shot "deck"
stopwatch.lap("boarding", flight.wait_until_on_board)
stopwatch.lap("airship", function() flight.jump(BELL_TOWN.X, BELL_TOWN.Z) end)
stopwatch.lap("in the air", function() flight.glide_to(BELL_TOWN.X, BELL_TOWN.Z) end)
players.wait_for_state(me, "Alive")
me.CharDataOwner:Cmd_testChangeHpMax()
players.go(BELL_TOWN)
play.pass(1)
stopwatch.lap("Bell Town", function() look_around(6) end)
play.shot "Bell Town"
for _, id in ipairs { SKYLARK, RIFLE_AMMO, RIFLE_AMMO } do me.SyncNetComp:TestCreateItem(id) end
stopwatch.lap("first enemy", function() play.wait_for("an enemy", function() return fight.nearest(survivor.enemies(), fight.is_alive) end) end)
stopwatch.lap("fight", function() survivor.play_until("a kill", function() return me.CharDataOwner.KillNum > 0 end) end)
play.shot "fight"
Battle.quit()
play.click "ResultView/box/back"

stopwatch.lap("to the arena", function() lobby.enter "Team battle" end)
mode = arena.mode()
stopwatch.lap("warm-up", function() play.wait_for("the battle to begin", function() return mode.battleHasBegin end) end)
for round = 1, 3 do
    stopwatch.lap("team fight " .. round, function() arena.fight_until("some time", after(15)) end)
    play.shot("arena " .. round)
end
stopwatch.report()
