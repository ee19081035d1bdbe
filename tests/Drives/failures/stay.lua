-- Stands in a battle until somebody kills the client.
local lobby, play = require "lib/lobby", require "lib/play"

lobby.enter "Survival"
play.tell "in battle"
play.wait_for("the end", function() end)
