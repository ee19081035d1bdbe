-- Ann, Bob and Cy are matched for a Team battle, each on a bad line that the test lays. Cy comes when it is long on. Bob's client is killed and
-- started again; it then runs this script anew. Each sees where the others are, and all read the same last scoreboard.
local arena, lobby, play, players, turns = require "lib/arena", require "lib/lobby", require "lib/play", require "lib/players", require "lib/turns"

local ann, bob, cy = turns.of "ann", turns.of "bob", turns.of "cy"
local RETURN_QUESTION, LATE_SECONDS = 6001, tonumber(Drive.Argument "late") or 60
local PLACES = { ann = Engine.Vector3(-4, 0.2, 0), bob = Engine.Vector3(0, 0.2, 0), cy = Engine.Vector3(4, 0.2, 0) }

lobby.play_through_test_line()
local let_in = Drive.Player == "cy" and lobby.hold_back()
if Drive.Player == "bob" and Drive.ReadNote "killed" then
    lobby.confirm(RETURN_QUESTION)
    lobby.wait_for_battle()
elseif let_in then
    lobby.wait_until_online()
    play.click "LobbyView/content/modes/Team battle/play"
else
    lobby.enter "Team battle"
end

local function score(kills)
    play.wait_for("the battle to begin", function() return arena.mode().battleHasBegin end)
    for _ = 1, kills do players.me().SyncNetComp:AddKillForClient() end
    play.wait_for_text("ControlPlayerView/AgainstBattleInfo/imgKill/txtKill", "x" .. kills)
end

bob(function() score(2) end)
bob(function()
    if not Drive.ReadNote "killed" then
        play.tell "may be killed"
        play.wait_for("the end", function() end)
    end
end)
cy(function()
    play.pass(LATE_SECONDS)
    let_in()
    lobby.wait_for_battle()
    score(3)
end)

-- Each walks, fires and steps forward, and the others see him there.
for _, name in ipairs { "ann", "bob", "cy" } do
    local id = turns.of(name)(function()
        players.step_back()
        local gun = players.me().Actor.m_WeaponsManger:GetActiveWeapon()
        local rounds = gun.CurAmmo
        play.hold "MouseLeft"
        play.wait_for("a shot", function() return gun.CurAmmo < rounds end)
        play.release "MouseLeft"
        players.go(PLACES[name])
        return players.me().NetId
    end)
    local seen = function() players.wait_for_place(players.get(id), PLACES[name]) end
    ann(seen)
    bob(seen)
    cy(seen)
end

-- The last kills decide it.
ann(function()
    play.wait_for("the end", function() return arena.mode().battleHasEnd end, function()
        players.me().SyncNetComp:AddKillForClient()
        play.pass(1)
    end)
end)
local function read_board()
    local lines = {}
    for _, side in ipairs { "blue", "red" } do
        for _, row in ipairs(play.children("AgainstResultView/board/" .. side .. "/rows")) do
            local cells = {}
            for i, cell in ipairs { "txtName", "txtkill", "txtAssistNum", "txtKd", "txtRank" } do
                cells[i] = row:Find(cell):Get(Engine.Text).Value:gsub("<.->", "")
            end
            lines[#lines + 1] = table.concat(cells, " ")
        end
    end
    table.sort(lines)
    return table.concat(lines, "\n")
end
local board = ann(read_board)
play.tell("reads\n" .. board)
assert(bob(read_board) == board and cy(read_board) == board, "they read different scoreboards")
assert(select(2, board:gsub("\n", "")) == 9, "it has not ten rows")
