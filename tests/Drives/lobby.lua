-- The lobby: the game comes online by itself, and a setting that is changed holds.
local lobby, play = require "lib/lobby", require "lib/play"

lobby.wait_until_online()
play.pass(1.5)
play.shot "lobby"

play.click "LobbyView/content/menu/settings"
for _, option in ipairs(play.children "SettingView/panel/rows/content/shown/options") do
    if option:Find("label"):Get(Engine.Text).Value == "简体中文" then
        play.click(option)
        break
    end
end
play.wait_for_text("LobbyView/content/menu/settings/label", "设置")
assert(Cache.GetString "quenLanguageSelect" == "简体中文")
play.shot "settings"
