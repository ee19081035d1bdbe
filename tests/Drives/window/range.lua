-- The short form of Training, for a window: the first time of everything that could stall a frame. It prints what the frames took.
local hands, lobby, play, players = require "lib/hands", require "lib/lobby", require "lib/play", require "lib/players"
local range, stopwatch = require "lib/range", require "lib/stopwatch"


local SKYLARK, RED_DOT, HELMET, FRAG, SMOKE = 10101001, 20102001, 30200002, 10401001, 10402001

-- What an act sets off comes a moment later.
local function lap(name, act)
    stopwatch.lap(name, function()
        act()
        play.pass(0.5)
    end)
end

local function throw(id, effect)
    players.look_at(Engine.Vector3(96, 0, 40))
    hands.throw(id)
    range.wait_for_effect(effect)
    play.pass(1)
end

lobby.wait_until_online()
play.pass(2) -- nobody clicks in the lobby's first frame
stopwatch.loading("to the range", range.enter)
lap("standing", function() play.pass(2) end)
lap("first gun", function()
    range.fetch(SKYLARK)
    range.fetch(hands.wait_for_weapon(SKYLARK):GetAmmoId())
end)
lap("other goods", function() range.fetch(HELMET, RED_DOT, FRAG, SMOKE) end)
lap("running", range.go_to_line)
lap("first shot", function() range.hit "10m" end)
lap("sights", function()
    hands.aim(true)
    range.hit "35m"
    hands.aim(false)
end)
lap("reload", hands.reload)
lap("explosion", function() throw(FRAG, "fx_bomb_1") end)
lap("smoke", function() throw(SMOKE, "fx_smoke_bomb") end)
play.shot "range"
range.leave()
stopwatch.report()
