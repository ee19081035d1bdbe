-- A client that was killed in a battle is offered the way back at its next start.
local lobby = require "lib/lobby"

local RETURN_QUESTION = 6001

lobby.confirm(RETURN_QUESTION)
lobby.wait_for_battle()
