-- options: --set BattleMatch.9.MaxCount=4 --set BattleModel.1001.PreBattleTime=2
-- The first minute of Survival on a dedicated server: airship, jump, wings, and a landing where he has aimed.
local flight, lobby, play, players = require "lib/flight", require "lib/lobby", require "lib/play", require "lib/players"

local MIDDLE, ASIDE_METRES, MOST_MISS_METRES = 800, 150, 30

lobby.enter "Survival"
flight.wait_until_on_board()
local me = players.me()
for i = 1, 3 do
    play.pass(1.2)
    play.shot("take_off_" .. i)
end
flight.jump(MIDDLE, MIDDLE)

-- He aims at a point inland, well off the route.
local from = me.Transform.Position
local angle = math.atan2(MIDDLE - from.X, MIDDLE - from.Z)
local next_shot, shots = 0, 0
local miss = flight.glide_to(from.X + math.sin(angle) * ASIDE_METRES, from.Z + math.cos(angle) * ASIDE_METRES, function()
    if Engine.Time.Now < next_shot then return end
    next_shot, shots = Engine.Time.Now + 2, shots + 1
    Drive.Shoot("flight_" .. shots)
end)
play.shot "landing"
assert(miss < MOST_MISS_METRES, "he has missed his goal by " .. miss)

players.wait_for_state(me, "Alive")
play.wait_for("the glider to go", function() return not me.Transform:Find "Aerocraft" end)
play.shot "landed"
local landed = me.Transform.Position
play.hold "S"
play.wait_for("him to walk", function() return (me.Transform.Position - landed):Length() > 0.5 end)
play.release "S"
