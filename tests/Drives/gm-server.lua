-- options: --gm --set ServerConfig.enableParachuting=false --set BattleModel.1001.PreBattleTime=1 --set PoisonCircleConfig.1.PoisonSafeTime=900 --set BattleConfig.16.Para=900|60|15|30|80|6|12|4|240|240|240|1|5
-- With --gm, the panel commands the dedicated server that the game's own lobby starts.
local gm, lobby, play, players = require "lib/gm", require "lib/lobby", require "lib/play", require "lib/players"

local ODD_HEALTH = 77

lobby.wait_until_online()
play.click "LobbyView/content/modes/Survival/play"
gm.wait_for_battle()
assert(not players.me().IsServer, "This is a host.")
GMPlayerInteraction.Local:ChangeCanAIDamage(false)
play.widget "ControlPlayerView/InfoBox/FpsTxt"
gm.open_in_yard()

GMPlayerInteraction.Local:CmdGenerateAI(10, 40, 0, 360, 0, 1, ODD_HEALTH)
players.wait_for_bot("the bot that he asked for", function(bot) return bot.CharData.maxHealth == ODD_HEALTH end)
gm.see_work(gm.SEEN)
gm.wait_for_landing()
