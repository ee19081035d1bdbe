-- options: --set ServerConfig.enableParachuting=false --set BattleMatch.9.MaxCount=4 --set BattleModel.1001.PreBattleTime=2
-- The real road, twice, with a Training between: lobby, match, dedicated server, backend, result, lobby.
local lobby, play = require "lib/lobby", require "lib/play"
local Battle = require "Battle"
local BattleRules = require("reflection").find "Tavrin.Battle.GameModeBase"

local function play_survival()
    lobby.enter "Survival"
    play.wait_for("the battle to begin", function()
        local mode = Engine.Scenes.FindObject "GameModeSurvival"
        return mode and mode:Get(BattleRules).battleHasBegin
    end)
    Battle.quit()
    play.wait_for_text("ResultView/box/title", "Place 4")
    assert(play.text "ResultView/box/figures/kills/value" == "0")
    play.shot "result"
    play.click "ResultView/box/back"
end

play_survival()
lobby.enter "Training"
Battle.quit()
play.widget "LobbyView"
play_survival()
assert(require("Profile").get().Rounds == 2)
