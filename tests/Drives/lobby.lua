-- The lobby: the game comes online by itself, and a setting that is changed holds.
local lobby, play, settings = require "lib/lobby", require "lib/play", require "lib/settings"

lobby.wait_until_online()
play.pass(1.5)
play.shot "lobby"

settings.open()
settings.choose(settings.row "Language", "简体中文")
play.wait_for_text("LobbyView/content/menu/settings/label", "设置")
assert(Cache.GetString "quenLanguageSelect" == "简体中文")
play.shot "settings"

-- The next drive in this data folder looks for English titles.
settings.choose(settings.row "语言", "English")
play.wait_for_text("LobbyView/content/menu/settings/label", "Settings")
