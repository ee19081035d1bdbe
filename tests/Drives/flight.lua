-- options: --set BattleMatch.9.MaxCount=4 --set BattleModel.1001.PreBattleTime=2
-- The first minute of Survival: airship, jump, wings, and a landing where he has aimed. In a window it prints what the frames took.
-- He is the host, unless DRIVE_DEDICATED is set.
local flight, lobby, play, players = require "lib/flight", require "lib/lobby", require "lib/play", require "lib/players"
local Battle, stopwatch = require "Battle", require "lib/stopwatch"

local MIDDLE, FLAG_METRES, MOST_MISS_METRES = 800, 300, 15

if Drive.Argument "dedicated" then
    lobby.enter "Survival"
else
    lobby.wait_until_online()
    Battle.host(Configs.BattleModel[Battle.SURVIVAL])
    lobby.wait_for_battle()
end
flight.wait_until_on_board()
local me = players.me()
for i = 1, 3 do
    play.pass(1.2)
    play.shot("take_off_" .. i)
end
stopwatch.lap("on board", function() flight.jump(MIDDLE, MIDDLE) end)

-- He looks at a flag inland, and holds W.
local from = me.Transform.Position
local angle = math.atan2(MIDDLE - from.X, MIDDLE - from.Z)
local next_shot, shots, miss = 0, 0, nil
local function take_pictures()
    if Engine.Time.Now < next_shot then return end
    next_shot, shots = Engine.Time.Now + 2, shots + 1
    Drive.Shoot("flight_" .. shots)
end
stopwatch.lap("in the air", function()
    miss = flight.glide_to(from.X + math.sin(angle) * FLAG_METRES, from.Z + math.cos(angle) * FLAG_METRES, take_pictures)
end)
play.shot "landing"
assert(miss < MOST_MISS_METRES, "he has missed his goal by " .. miss)

players.wait_for_state(me, "Alive")
play.wait_for("the glider to go", function() return not me.Transform:Find "Aerocraft" end)
play.shot "landed"
players.step_back()
stopwatch.report()
