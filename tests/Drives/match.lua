-- options: --set ServerConfig.enableParachuting=false --set BattleMatch.9.MaxCount=4 --set BattleModel.1001.PreBattleTime=16
-- The real road, twice on one server, with a Training between: lobby, match, dedicated server, backend, result, lobby.
local lobby, play = require "lib/lobby", require "lib/play"
local Battle = require "Battle"

local DATA = require("reflection").find("Tavrin.Engine.Folders").Data
local SERVER_LOG = "services/server1/logs/server.log"
local ROUND_BEGINS, READY_AGAIN = "GSE 激活加载战斗服", "GSE终止游戏会话成功"

local secrets = { LobbyAccess.Secret(), ":%d+/%x%x%x%x" } -- the second is any address with a key in it

local function count_in_log(path, pattern)
    return select(2, assert(Drive.ReadBeside(DATA .. "/" .. path)):gsub(pattern, ""))
end

local function play_survival()
    lobby.enter "Survival"
    -- On a busy machine the lobby may just have lost him.
    play.wait_for("his login", function() return CharacterDataManager.instance.HttpToken ~= "" end)
    secrets[#secrets + 1] = CharacterDataManager.instance.PlayerSessionID
    secrets[#secrets + 1] = CharacterDataManager.instance.HttpToken
    lobby.wait_for_end_of_warm_up()
    Battle.quit()
    play.wait_for_text("ResultView/box/title", "Place 4")
    assert(play.text "ResultView/box/figures/kills/value" == "0")
    play.shot "result"
    play.click "ResultView/box/back"
end

play_survival()
lobby.enter "Training"
Battle.quit()
play.wait_for("the server to be ready again", function() return count_in_log(SERVER_LOG, READY_AGAIN) == 1 end)
play_survival()
assert(count_in_log(SERVER_LOG, ROUND_BEGINS) == 2, "another server has played the second round")
assert(require("Profile").get().Rounds == 2)

for _, log in ipairs { "logs/client.log", "services/logs/lobby.log", SERVER_LOG } do
    for i, secret in ipairs(secrets) do assert(count_in_log(log, secret) == 0, log .. " shows secret " .. i) end
end
