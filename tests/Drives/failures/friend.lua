-- Stands in a battle of two, and says when the other is there, and when the server has given his connection up.
local lobby, play = require "lib/lobby", require "lib/play"

lobby.enter "Survival"
local other = lobby.other_player()
-- Until his client has loaded the map he counts as offline too.
play.wait_for("the other to be online", function() return not other.CharData.isOffline end)
play.tell "the other is online"
play.wait_for("the other to be offline", function() return other.CharData.isOffline end)
play.tell "the other is offline"
play.wait_for("the end", function() end)
