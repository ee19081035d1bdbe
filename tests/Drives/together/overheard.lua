-- Eve sits at the same address as Ann, and has overheard her session. She takes Ann's place in the battle, and Ann takes it back.
local lobby, play, players, turns = require "lib/lobby", require "lib/play", require "lib/players", require "lib/turns"
local Battle = require "Battle"

local ann, eve = turns.of "ann", turns.of "eve"
local TAKEN_OVER, RETURN_QUESTION = 6040, 6001

-- Whoever loses a battle so has an error in his log.
play.expect_errors "PlayedElsewhere"
local join, way = Battle.join, nil
function Battle.join(battle)
    way = battle
    join(battle)
end

lobby.enter "Survival"
local anns_way = ann(function() return way end)
eve(function()
    Battle.leave()
    play.widget "LobbyView"
    join(anns_way)
    lobby.wait_for_battle()
end)
ann(function()
    lobby.confirm(TAKEN_OVER)
    lobby.confirm(RETURN_QUESTION)
    lobby.wait_for_battle()
    players.step_back()
end)
eve(function() lobby.confirm(TAKEN_OVER) end)
