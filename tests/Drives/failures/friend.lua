-- Stands in a battle of two, and says when the server has given the other's connection up.
local lobby, play = require "lib/lobby", require "lib/play"

lobby.enter "Survival"
local other = lobby.other_player()
play.wait_for("the other to be offline", function() return other.CharData.isOffline end)
play.tell "the other is offline"
play.wait_for("the end", function() end)
