-- The battle server is killed: the player is told that the battle is over, without having to ask for it back, and can play the next.
local lobby, play = require "lib/lobby", require "lib/play"

local BATTLE_OVER = 785

play.expect_errors "连接被断开了"
lobby.enter "Survival"
play.tell "in battle"
lobby.confirm(BATTLE_OVER)
lobby.enter "Survival"
