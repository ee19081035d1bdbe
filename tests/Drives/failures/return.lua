-- A client that was killed in a battle reads at its next start where the report lies, is offered the way back, and finds its bag as it was.
local bag, lobby, play = require "lib/bag", require "lib/lobby", require "lib/play"

local RETURN_QUESTION = 6001

play.wait_for("word of where the report lies", function() return play.text("FlowMsgView/text"):find("crashes", 1, true) end)
lobby.confirm(RETURN_QUESTION)
lobby.wait_for_battle()
bag.wait_until_filled()
