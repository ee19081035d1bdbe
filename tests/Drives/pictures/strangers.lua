-- options: --set BattleMatch.9.MaxCount=50 --set BattleModel.1001.PreBattleTime=2
-- The others who jump, as one sees them from the airship and from one's own wings: a picture a second.
local flight, lobby, play, players = require "lib/flight", require "lib/lobby", require "lib/play", require "lib/players"
local Battle = require "Battle"

local ON_BOARD_SECONDS, MIDDLE, GOAL_METRES = 8, 800, 330

lobby.wait_until_online()
Battle.host(Configs.BattleModel[Battle.SURVIVAL])
lobby.wait_for_battle()
flight.wait_until_on_board()

local due, taken = 0, 0
local function film()
    if Engine.Time.Now < due then return end
    due, taken = Engine.Time.Now + 1, taken + 1
    Drive.Shoot(("strangers-%02d"):format(taken))
end

play.wait_for("the island", function() return play.find "ControlPlayerView/Parachute/btnJump" end)
local till = Engine.Time.Now + ON_BOARD_SECONDS
play.wait_for("the others to jump", function() return Engine.Time.Now > till end, film)
flight.jump()
local from = players.me().Transform.Position
local angle = math.atan2(MIDDLE - from.X, MIDDLE - from.Z)
flight.glide_to(from.X + math.sin(angle) * GOAL_METRES, from.Z + math.cos(angle) * GOAL_METRES, film)
