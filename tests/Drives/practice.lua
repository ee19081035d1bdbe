-- options: --set BattleModel.1001.PreBattleTime=4 --set BattleModel.1003.PreBattleTime=4 --set SpawnerCreateRules.1.TriggerType=0 --set SpawnerCreateRules.3.TriggerType=0 --set AISpawnRules.2.Interval=1 --set AISpawnRules.2.EndingCondition=1|92
-- "Alone against bots" plays both modes in the player's own process, after he has thought better of it once. In Survival the bots die quickly, and he takes the early result.
local arena, flight, lobby, play = require "lib/arena", require "lib/flight", require "lib/lobby", require "lib/play"
local players, survivor = require "lib/players", require "lib/survivor"

local function practise(mode)
    play.click("LobbyView/content/modes/" .. mode .. "/practice")
    lobby.wait_for_battle()
    assert(players.me().IsServer, "somebody else runs the battle")
end

lobby.wait_until_online()
-- A player's very first battle on a host would bring him one more enemy.
require("Profile").set("Fights", { ["1001"] = 5, ["1003"] = 5 })

play.click "LobbyView/content/modes/Survival/practice"
play.click "LoadingView/cancel"
play.widget "LobbyView"
play.gone "LoadingView"

practise "Survival"
flight.land_at(850, 760)
survivor.play_until("the offer", function()
    local agree = play.find "EarlyResultView/btnAgree"
    return agree and Drive.IsInReach(agree)
end)
play.shot "offer"
local living = survivor.mode().survivalCount
play.tap "Y"
play.wait_for("his place", function() return play.text "ResultView/box/title" == "Place " .. living end)
play.click "ResultView/box/back"

practise "Team battle"
local mode = arena.mode()
play.wait_for("the battle to begin", function() return mode.battleHasBegin end)
arena.fight_until("the first kill", function() return math.max(arena.score()) > 0 end)
require("Battle").quit()
play.widget "LobbyView"
