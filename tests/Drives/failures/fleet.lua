-- Plays on a server that a fleet has given a round, until the server has to go: the player gets his result.
local lobby, play = require "lib/lobby", require "lib/play"
local Battle = require "Battle"

local BATTLE_OVER = 2019

lobby.wait_until_online()
local port = play.wait_for("the way to the battle", function() return Drive.ReadNote "battle" end)
Battle.join { PlayerId = "ann", PlayerSessionId = "session", IpAddress = "127.0.0.1", Port = tonumber(port), RoundId = "r1", TeamId = "team1", Status = "1001-9" }
lobby.wait_for_battle()
lobby.wait_for_end_of_warm_up()
play.tell "in battle"
play.wait_for_text("ResultView/box/title", Texts.get(BATTLE_OVER))
play.click "ResultView/box/back"
lobby.wait_until_online()
