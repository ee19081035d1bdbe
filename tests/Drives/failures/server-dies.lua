-- The battle server is killed: the player is told that the battle is over, and can play the next.
local lobby, play = require "lib/lobby", require "lib/play"

local RECONNECT_QUESTION, BATTLE_OVER = 283, 785

play.expect_errors "连接被断开了"
lobby.enter "Survival"
play.tell "in battle"
lobby.confirm(RECONNECT_QUESTION)
lobby.confirm(BATTLE_OVER)
lobby.enter "Survival"
