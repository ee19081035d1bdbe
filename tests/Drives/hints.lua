-- options: --set BattleModel.1001.PreBattleTime=30 --set BattleMatch.9.MaxCount=4 --set ServerConfig.enableTestCommands=true
-- A new profile plays Training and four short battles on a server, and is led through the first three of these.
local flight, lobby, play, players = require "lib/flight", require "lib/lobby", require "lib/play", require "lib/players"
local hints = require "lib/hints"
local Battle, Profile = require "Battle", require "Profile"

local DEADLY = -1000

-- From the deck to his death on the ground, and back to the lobby. Gives the hints that he has seen.
local function play_battle()
    local seen = hints.watch()
    lobby.enter "Survival"
    play.hold "W"
    play.pass(0.5)
    play.release "W"
    hints.look_around()
    flight.jump()
    play.wait_for("the landing", flight.has_landed)
    play.pass(1)
    players.me().CharDataOwner:Cmd_testChangeHp(DEADLY)
    play.click "ResultView/box/back"
    return seen
end

local seen = hints.watch()
lobby.enter "Training"
play.pass(2)
Battle.quit()
assert(#seen == 0, "Training has shown a hint")

-- A drum or a tree in sight may take the place of the landing's hint, but hardly every time.
local was_told_to_explore = false
for battle = 1, 4 do
    seen = play_battle()
    local all = table.concat(seen, " ")
    play.tell("battle " .. battle .. ": " .. all)
    assert(Profile.get().Rounds == battle, "the battle has not counted")
    assert((seen.Move or false) == (battle == 1) and (seen.Rotate or false) == (battle == 1), all)
    assert((#seen > 0) == (battle <= 3), all)
    was_told_to_explore = was_told_to_explore or seen.Explore
end
assert(was_told_to_explore, "the landing has had no hint")
