-- Lobby and backend fall silent just after the match. The maps are in long before the server stops waiting for the player's data.
local lobby, play = require "lib/lobby", require "lib/play"
local Battle, Matching, Online = require "Battle", require "Matching", require "Online"
local Characters = require("reflection").find "Tavrin.Character.CharacterManager"

local OFFLINE, BATTLE_OVER = 2012, 2019

lobby.wait_until_online()
local battle = Matching.find { code = Battle.SURVIVAL .. "-9" }
play.tell "matched"
play.wait_for("a request without an answer", function() return not Online.ask "Heartbeat" end)
play.wait_for_text("LobbyView/content/player/state", Texts.get(OFFLINE))

Battle.join(battle)
lobby.wait_for_battle()
assert(Characters.GetLocalCharacter().CharData.curName ~= require("Profile").get().Name, "the character is no plain one")
lobby.wait_for_end_of_warm_up()
Battle.quit()
play.wait_for_text("ResultView/box/title", Texts.get(BATTLE_OVER))
assert(play.text "ResultView/box/figures/kills/value" == "—")
play.click "ResultView/box/back"
play.tell "has a result"
lobby.wait_until_online()
