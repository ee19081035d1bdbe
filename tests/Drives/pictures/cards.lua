-- options: --set ServerConfig.enableTestCommands=true --set ServerConfig.enableParachuting=false --set ServerConfig.enableAI=false --set ServerConfig.aiPlayerCount=0 --set BattleModel.1001.PreBattleTime=1
-- The pictures of the lobby's cards for Survival and Training, as one plays them, without the HUD. Scaled to 416 × 234 they are mode_0.png and
-- mode_1.png in content/Assets/GameAssets/UI/Texture/GUI/mode. Team battle's is ./preview Maps/DryDock.map --from -40,6,14 --look 8,105.
local arms, lobby, play, players, range = require "lib/arms", require "lib/lobby", require "lib/play", require "lib/players", require "lib/range"

local Vector3 = Engine.Vector3
local RIFLE, SUMMIT, TOWN = 10101001, Vector3(634, 52.5, 955), Vector3(850, 14, 765)

local function shoot(name)
    play.widget("ControlPlayerView"):Get(Engine.CanvasGroup).Alpha = 0
    play.pass(1)
    play.shot(name)
end

lobby.practise_on_island()
players.go(SUMMIT)
arms.take(RIFLE)
play.pass(1.5)
players.look_at(TOWN)
shoot "mode_0"
lobby.leave()

range.enter()
arms.stand_at(99.2, 38)
arms.take(RIFLE)
play.pass(1.5)
players.look_at(range.middle_of(range.target "10m"))
shoot "mode_1"
