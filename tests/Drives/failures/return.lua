-- A client that was killed in a battle is offered the way back at its next start, and finds its bag as it was.
local bag, lobby, play = require "lib/bag", require "lib/lobby", require "lib/play"

local RETURN_QUESTION = 6001

-- In a full round his old connection keeps his place until it has been silent for three seconds.
local place_is_free = Engine.Time.Wall + 3.5
play.wait_for("his place to be free", function() return Engine.Time.Wall > place_is_free end)
lobby.confirm(RETURN_QUESTION)
lobby.wait_for_battle()
bag.wait_until_filled()
