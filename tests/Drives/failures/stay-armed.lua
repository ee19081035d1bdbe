-- Picks things up in a battle, and stands there until somebody kills the client.
local bag, lobby, play = require "lib/bag", require "lib/lobby", require "lib/play"

local AUTO_PICKUP = 601

lobby.wait_until_online()
require("Settings").set(AUTO_PICKUP, 0)
lobby.enter "Survival"
-- Out of the others' reach, and long enough for the server to know where he is.
play.hold "W"
play.pass(1.5)
play.release "W"
play.pass(2)
bag.fill()
play.tell "in battle"
play.wait_for("the end", function() end)
