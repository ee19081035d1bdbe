-- options: --set ServerConfig.enableParachuting=false --set ServerConfig.enableTestCommands=true --set ServerConfig.aiPlayerCount=12 --set BattleModel.1001.PreBattleTime=1 --set PoisonCircleConfig.1.PoisonSafeTime=900
-- How a Survival bot fights, as the player sees it from three distances: four pictures a second, and when it fired.
local arms, gm, lobby, play, players = require "lib/arms", require "lib/gm", require "lib/lobby", require "lib/play", require "lib/players"
local find = require("reflection").find

for _, name in ipairs { "Ai.AIDataManager", "Net.ServerConfig" } do find("Tavrin." .. name) end
local Bot, ServerConst = find "Tavrin.Ai.AIController", find "Tavrin.Net.ServerConst"

local SQUARE, SKYLARK, LEVEL, HEALTH = Engine.Vector3(850, 6.2, 745), 10101001, 1, 2000
local DISTANCES, FIGHT_SECONDS, PICTURE_SECONDS = { 4, 8, 14 }, 10, 0.25

lobby.wait_until_online()
GmTools.Allow()
play.click "LobbyView/content/modes/Survival/practice"
gm.wait_for_battle()
ServerConst.Settings.enableGM = true
Drive.FindComponents(find "Tavrin.Ai.SurvivalAIManager", false):get_Item(0).Enabled = false
players.go(SQUARE)
arms.take(SKYLARK)
players.me().CharDataOwner:Cmd_testChangeHpMax()

for _, metres in ipairs(DISTANCES) do
    players.go(SQUARE)
    GMPlayerInteraction.Local:CmdGenerateAI(10, 60, 0, 360, 0, LEVEL, HEALTH)
    local bot = players.wait_for_bot("a bot", function(bot) return bot.Actor.IsLocalAI and not bot.Actor.Died end)
    bot.Transform.Position = SQUARE + Engine.Vector3(metres, 0, 0)
    local began, due, taken, was_firing, shots = Engine.Time.Now, 0, 0, false, {}
    play.wait_for("the end of the fight", function()
        local now, mind = Engine.Time.Now - began, bot.SceneObject:Get(Bot)
        if mind.IsFiring and not was_firing then shots[#shots + 1] = ("%.1f"):format(now) end
        was_firing = mind.IsFiring
        if now >= due then
            taken, due = taken + 1, now + PICTURE_SECONDS
            Drive.Shoot(("duel-%02d-%02d"):format(metres, taken))
        end
        return now > FIGHT_SECONDS
    end, function() players.steer(players.chest(bot)) end)
    play.tell(("from %d m it fired after %s s"):format(metres, table.concat(shots, " ")))
    bot.CharDataOwner:Suicide()
    play.pass(2)
end
