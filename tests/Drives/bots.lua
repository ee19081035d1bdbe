-- options: --set BattleMatch.9.MaxCount=30 --set BattleModel.1001.PreBattleTime=14 --set AISpawnRules.1.Interval=3 --set AISpawnRules.1.EndingCondition=0|1
-- Survival's bots on a dedicated server: they play in the warm-up and vanish with it; after the landing one comes and fights.
local flight, lobby, play, players = require "lib/flight", require "lib/lobby", require "lib/play", require "lib/players"
require("reflection").find "Tavrin.Engine.AimIk"

local BELL_TOWN = { 850, 6.5, 760 }

local function watch(bot, name, pictures, seconds_between)
    for i = 1, pictures do
        local due = Engine.Time.Now + seconds_between
        play.wait_for("the next picture", function() return Engine.Time.Now > due end, function() players.steer(players.chest(bot)) end)
        Drive.Shoot(name .. "_" .. i)
    end
end

lobby.enter "Survival"
local me = players.me()
players.wait_for_bot("a bot to run about", function(bot) return bot.Actor.IsLocalAI and bot.Actor.Running end)
play.shot "warm_up"
-- Some are simulated by nobody yet.
local function aims(bot) return bot.Actor.aimIK.Weight > 0.1 end
assert(not players.find_bot(aims), "somebody aims with empty hands")
flight.wait_until_on_board()
play.wait_for("the bots to vanish", function() return not players.find_bot(function() return true end) end)

flight.arrive_at(unpack(BELL_TOWN))
local enemy = players.wait_for_bot("the first enemy", function(bot) return bot.Actor.IsLocalAI end)
local born = enemy.Transform.Position
assert(players.weapons(enemy):find "*", "the bot has nothing in its hands")
play.wait_for("it to walk", function() return (enemy.Transform.Position - born):Length() > 5 end)

-- He may have come down far from the town, so he goes to meet it.
local function is_hurt() return players.health(me) < 100 end
for _ = 1, 10 do
    if is_hurt() then break end
    players.go(born + Engine.Vector3(0, 0.3, 0))
    born = enemy.Transform.Position
    watch(enemy, "fight", 12, 0.5)
end
assert(is_hurt(), "the bot has not hit him")
