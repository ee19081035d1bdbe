-- Ann and Bob are on opposite sides. He scores and quits; she finds his kills on a bot, and plays on until the time is up.
local arena, lobby, play, players, turns = require "lib/arena", require "lib/lobby", require "lib/play", require "lib/players", require "lib/turns"

local ann, bob = turns.of "ann", turns.of "bob"
local KILLS, DEFEAT, BEST_ENEMY = 20, 7187, "AgainstResultView/board/red/rows/PlayerRow/"

lobby.enter "Team battle"
local mode = arena.mode()
play.wait_for("the battle to begin", function() return mode.battleHasBegin end)

local leaver = bob(function()
    for _ = 1, KILLS do players.me().SyncNetComp:AddKillForClient() end
    play.wait_for("his kills to count", function() return arena.score() >= KILLS end)
    local name = players.me().CharData.curName
    require("Battle").quit()
    play.widget "LobbyView"
    return name
end)

ann(function()
    play.wait_for("five enemy bots that her client simulates", function()
        local enemies = arena.enemies()
        for _, enemy in ipairs(enemies) do
            if enemy.CharData.IsRealPlayer or not enemy.HasAuthority then return false end
        end
        return #enemies == 5
    end)
    play.wait_for_text("AgainstResultView/board/txtBattleState", Texts.get(DEFEAT))
    assert(mode.remainTime == 0)
    assert(tonumber(play.text(BEST_ENEMY .. "txtkill")) >= KILLS and play.text(BEST_ENEMY .. "txtName") ~= leaver)
end)
