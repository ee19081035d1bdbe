-- A client that was killed in a battle is offered the way back at its next start, and finds its bag as it was.
local bag, lobby, play = require "lib/bag", require "lib/lobby", require "lib/play"

local RETURN_QUESTION = 6001

lobby.confirm(RETURN_QUESTION)
lobby.wait_for_battle()
bag.wait_until_filled()
